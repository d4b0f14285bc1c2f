#pragma once
#include "core/provider.h"
#include <QObject>

class SessionEvents;
inline constexpr Provider<SessionEvents> sessionEvents;

// Session::onEnd() for what is written in QML and outlives the pages.
class SessionEvents : public QObject {
    Q_OBJECT
    QML_ELEMENT
    QML_SINGLETON
public:
    QUORVAN_PROVIDED(SessionEvents, sessionEvents)

Q_SIGNALS:
    void ended();

private:
    SessionEvents() = default;
};
