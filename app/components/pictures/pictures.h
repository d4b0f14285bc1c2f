#pragma once
#include "core/provider.h"
#include <QColor>
#include <QObject>

class Pictures;
inline constexpr Provider<Pictures> pictures;

// Where the component Picture gets what it shows: scaled, cut and coloured apart from the screen, kept on
// disk when it comes from the network.
class Pictures : public QObject {
    Q_OBJECT
    QML_ELEMENT
    QML_SINGLETON
public:
    // An engine gets its pictures with the first one asked for.
    static Pictures *create(QQmlEngine *engine, QJSEngine *);

    // A file of ours ("assets/..."), a web address, or a path on the server; empty: none. Records say what
    // they like, so nothing leads to another file of this computer or its network.
    static QUrl address(const QString &image);

    // corner: radius as a share of the shorter side. cover: fills its place, cut where it does not fit.
    Q_INVOKABLE static QUrl source(const QString &image, const QString &file, qreal corner, bool cover,
                                   const QColor &tint);

    static void forget(); // those kept on disk

private:
    friend class ProviderContainer;
    Pictures() = default;
};
