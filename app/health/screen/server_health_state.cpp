/*
 * Keeps the pages of the health screen in step with the server's snapshot and asks for a new one
 * at intervals. The constructor starts the first request; followRequest then hears of each change
 * of the loader's state, rebuilds the pages and starts the countdown, whose end leads to the next
 * request.
 */
#include "health/screen/server_health_state.h"
#include "core/translation_provider.h"
#include "core/translation_service.h"
#include "health/pages/health_pages.h"
#include "health/server_health_provider.h"
#include <QLocale>

static constexpr int secondsBetweenRefreshes = 60;

ServerHealthState::ServerHealthState(QObject *parent) : QObject(parent)
{
    serverHealthProvider->getserverhealth();
    connect(&appContainer.read(serverHealthProvider), &ListLoader::stateChanged, this,
            &ServerHealthState::followRequest);
    // The blocks hold finished texts, so a change of language means building them anew.
    connect(&appContainer.read(translationProvider), &TranslationProvider::changed, this,
            &ServerHealthState::buildPages);
    connect(&m_countdown, &Countdown::changed, this, [this] {
        if (m_countdown.secondsLeft() == 0) refreshServerHealth();
    });
}

QString ServerHealthState::staleNotice() const
{
    const HealthSnapshot *snapshot = serverHealthProvider->serverHealthData();
    // The notice needs both an old snapshot to show and a failed last request.
    if (!snapshot || !serverHealthProvider->lastFailed()) return {};
    return qsTr("healthstale", {{"time", QLocale::c().toString(snapshot->time, u"dd MMM yyyy, h:mm AP")}});
}

void ServerHealthState::refreshServerHealth()
{
    // Does nothing while a request is running.
    if (!serverHealthProvider->loading()) serverHealthProvider->getserverhealth();
}

void ServerHealthState::followRequest()
{
    // The countdown runs only between requests, and starts again after a failed one too.
    m_countdown.stop();
    if (serverHealthProvider->loading()) return;
    buildPages();
    const bool sessionHasEnded = serverHealthProvider->state() == ListLoader::State::NotLoaded;
    if (!sessionHasEnded) m_countdown.start(secondsBetweenRefreshes);
}

void ServerHealthState::buildPages()
{
    m_pages.clear();
    if (const HealthSnapshot *snapshot = serverHealthProvider->serverHealthData()) {
        for (const auto build : healthPages::inTabOrder) {
            // A single block around the page lets one fade() reach everything in it.
            HealthBlock page = healthBlocks::grid(1, build(Reported(snapshot->figures)));
            if (serverHealthProvider->lastFailed()) page.fade();
            m_pages.append(QVariant::fromValue(page));
        }
    }
    Q_EMIT pagesChanged();
}
