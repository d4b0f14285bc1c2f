/*
 * Gets one position from Qt's default source and tells either where it is or which kind of failure
 * came. currentPosition() sends search() to a thread of its own and awaits the result no longer
 * than the limit. There search() turns the source's signals into a single outcome with a local
 * event loop. makeGeolocation() has C linkage, so that it can be found by its plain name.
 */
#include "platform/geolocation.h"
#include "platform/qt/own_thread.h"
#include <QCoroSignal>
#include <QEventLoop>
#include <QFutureWatcher>
#include <QGeoPositionInfoSource>
#include <QTimer>
#ifdef Q_OS_LINUX
#include <QDBusConnection>
#include <QDBusConnectionInterface>
#endif

using namespace Qt::StringLiterals;
using Source = QGeoPositionInfoSource;

// Qt offers this source also where nobody stands behind it, and then says nothing until the time is up.
static bool isWithoutItsService([[maybe_unused]] const Source &source)
{
#ifdef Q_OS_LINUX
    if (source.sourceName() != "geoclue2"_L1) return false;
    const QString service = u"org.freedesktop.GeoClue2"_s;
    const QDBusConnectionInterface *bus = QDBusConnection::systemBus().interface();
    // A service that isn't running still counts if the bus can start it on demand. Without a
    // system bus there is nobody to ask.
    return !bus || !(bus->isServiceRegistered(service).value() ||
                     bus->activatableServiceNames().value().contains(service));
#else
    return false;
#endif
}

static Geolocation::Failure failureOf(Source::Error error)
{
    if (error == Source::AccessError) return Geolocation::Denied;
    return error == Source::UpdateTimeoutError ? Geolocation::NoAnswer : Geolocation::ServiceOff;
}

static Geolocation::Outcome search(Geolocation::Accuracy accuracy, std::chrono::milliseconds limit)
{
    QEventLoop waiting;
    std::optional<Geolocation::Outcome> outcome;
    const std::unique_ptr<Source> source(Source::createDefaultSource(nullptr));
    if (!source || isWithoutItsService(*source)) return Geolocation::ServiceOff;

    // The first answer stays, later ones only quit again.
    const auto answer = [&](Geolocation::Outcome said) {
        if (!outcome) outcome = said;
        waiting.quit();
    };
    QObject::connect(source.get(), &Source::positionUpdated, &waiting, [&](const QGeoPositionInfo &found) {
        // An invalid position is passed over and the wait goes on.
        if (found.isValid())
            answer(Geolocation::Position{found.coordinate().latitude(), found.coordinate().longitude()});
    });
    QObject::connect(source.get(), &Source::errorOccurred, &waiting,
                     [&](Source::Error error) { answer(failureOf(error)); });
    QTimer::singleShot(limit, &waiting, &QEventLoop::quit);
    source->setPreferredPositioningMethods(accuracy == Geolocation::High
                                               ? Source::AllPositioningMethods
                                               : Source::NonSatellitePositioningMethods);
    // A time below the source's minimum would end at once in a timeout error. With a limit of 500
    // ms and a minimum of 1000, the source is given 1000, while the timer above still ends the
    // wait after 500.
    source->requestUpdate(std::max(int(limit.count()), source->minimumUpdateInterval()));
    // requestUpdate() may already have emitted an error. A quit() before exec() is lost, so the
    // loop would then run until the timer.
    if (!outcome) waiting.exec();
    // The slots use answer, which is destroyed before the source is.
    source->disconnect(&waiting);
    return outcome.value_or(Geolocation::NoAnswer);
}

class QtGeolocation : public Geolocation {
public:
    QCoro::Task<Outcome> currentPosition(Accuracy accuracy, std::chrono::milliseconds limit) override
    {
        // Qt waits for some of GeoClue's answers, up to 25 s, and would hold the window still.
        QFutureWatcher<Outcome> found;
        found.setFuture(onOwnThread([=] { return search(accuracy, limit); }));
        co_await qCoro(&found, &QFutureWatcherBase::finished, limit);
        // result() would block on a search that is still running.
        co_return found.isFinished() ? found.result() : NoAnswer;
    }
};

extern "C" Q_DECL_EXPORT Geolocation *makeGeolocation()
{
    return new QtGeolocation;
}
