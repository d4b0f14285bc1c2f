#pragma once
#include <QColor>
#include <QObject>
#include <QQmlEngine>

// The two texts that need styling. Their parts come from anywhere, so nothing in them is interpreted.
class Markup : public QObject {
    Q_OBJECT
    QML_ELEMENT
    QML_SINGLETON
public:
    Q_INVOKABLE static QString withBoldTail(const QString &lead, const QString &tail,
                                            const QColor &tailColour);
    // Marks where the query occurs first, whatever its case.
    Q_INVOKABLE static QString highlighted(const QString &text, const QString &query, const QColor &colour);
};
