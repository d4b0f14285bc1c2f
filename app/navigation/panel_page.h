#pragma once
#include "core/answer.h"
#include <QObject>
#include <QUrl>
#include <functional>

// One open page: the screen it shows, the widths its user gave it, and who waits for its result.
class PanelPage : public QObject {
    Q_OBJECT
    QML_ELEMENT
    QML_UNCREATABLE("A page stack makes its pages.")
    Q_PROPERTY(QString name READ name CONSTANT)
    Q_PROPERTY(QUrl file READ file CONSTANT)
    Q_PROPERTY(QVariantMap properties READ properties CONSTANT)
    Q_PROPERTY(Layer layer READ layer CONSTANT)
    Q_PROPERTY(bool pushed READ pushed CONSTANT)
public:
    enum Layer { Root, Companion, Stacked };
    Q_ENUM(Layer)

    PanelPage(const QString &name, const QVariantMap &properties, Layer layer, QObject *parent);

    QString name() const { return m_name; }
    QUrl file() const;
    QVariantMap properties() const { return m_properties; }
    Layer layer() const { return m_layer; }
    bool pushed() const { return m_layer != Root; }

    // What a feature has to do whenever a page of this name goes away, by whichever road.
    static void onClosed(const QString &name, std::function<void()> work);
    void close(const QVariant &result);

    Answer answer;
    PanelPage *masterCompanion = nullptr; // takes the master pane while this page is open
    double detailWidth = 0;               // 0: the layout decides
    double masterWidth = 0;

private:
    QString m_name;
    QVariantMap m_properties;
    Layer m_layer;
};
