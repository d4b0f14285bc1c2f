/*
 * Builds the pages for services and processes, along with the service table and the state badge
 * that other pages use too. Lists in the snapshot become table rows, and the Docker containers
 * become three counters. Throughout, a state that the server didn't send is kept apart from a
 * negative one: it shows "—" in a muted tone, not "stopped" or "no".
 */
#include "core/translation_service.h"
#include "health/pages/health_pages.h"
#include "health/pages/thresholds.h"

using namespace Qt::StringLiterals;
using namespace healthBlocks;
using namespace healthLimits;
using enum HealthTone;

HealthBlock healthPages::buildStateBadge(const Reported &state, const QString &text, bool good)
{
    HealthBlock badge = statusBadge(state.scalar() ? text : Reported::unknown, good);
    // With no state, good is normally false and the badge would be Red; fading makes it Secondary.
    if (!state.scalar()) badge.fade();
    return badge;
}

static HealthBlock buildEnabledChip(const Reported &enabled)
{
    if (!enabled.scalar()) return miniChipColored(Reported::unknown, Secondary);
    // Only the JSON value true counts as yes. Any other scalar, even the text "true", reads as no.
    return enabled.is(true) ? miniChipColored(qsTr("yes"), Blue) : miniChipColored(qsTr("no"), Yellow);
}

// The cells must follow the order of the header below. Without services the table has its header
// and no rows.
HealthBlock healthPages::buildServiceTable(const Reported &services)
{
    HealthBlocks rows;
    for (const Reported &service : services.list()) {
        const bool isRunning = service["running"].is(true);
        rows.push_back(tableRow({
            cell(service["name"].asSent()),
            buildStateBadge(service["running"], isRunning ? qsTr("healthrunning") : qsTr("healthstopped"),
                            isRunning),
            buildEnabledChip(service["enabled"]),
            cell(service["pid"].asSent()),
            cell(service["cpu"].amount("%")),
            cell(service["mem"].amount("%")),
        }));
    }
    HealthBlock block = table(qsTr("healthmonitoredservices"),
                              {qsTr("healthservice"), qsTr("healthstate"), qsTr("healthenabled"),
                               qsTr("healthpid"), qsTr("healthcpushare"), qsTr("healthmemshare")},
                              rows);
    // The last two columns are the CPU and memory shares. Adjust this when adding a column after
    // them.
    block.rightColumns = 2;
    return block;
}

HealthBlocks healthPages::buildServicesPage(const Reported &health)
{
    const Reported reported = health["docker"]["containers"];
    const QList<Reported> containers = reported.list();
    // Compares the exact text, so a container in any other state, or in none, counts as stopped
    // below: 5 containers with 3 running give 2.
    const auto running =
        std::ranges::count_if(containers, [](const Reported &one) { return one["state"].is("running"); });
    // An empty array is an answer and reads 0. If the array itself is missing, the counters read
    // "—" in Secondary.
    const auto counter = [&](const QString &icon, qsizetype count, const QString &label, HealthTone tone) {
        return reported.isList() ? kpiCard(icon, QString::number(count), label, {}, tone)
                                 : kpiCard(icon, Reported::unknown, label, {}, Secondary);
    };
    const HealthBlocks countersCards{
        counter(u"🐳"_s, containers.size(), qsTr("healthcontainers"), Purple),
        counter(u"▶"_s, running, qsTr("healthrunning"), Green),
        counter(u"⏹"_s, containers.size() - running, qsTr("healthstopped"), Red),
    };
    const HealthBlock counters = grid(3, countersCards);
    return {sectionLabel(qsTr("healthservicestatus")), buildServiceTable(health["services"]),
            sectionLabel(qsTr("healthdocker")), counters};
}

HealthBlocks healthPages::buildProcessesPage(const Reported &health)
{
    HealthBlocks rows;
    for (const Reported &process : health["processes"]["top_cpu"].list()) {
        const Reported state = process["state"];
        rows.push_back(tableRow({
            cell(process["pid"].asSent({}), Secondary),
            cell(process["name"].asSent(), Secondary),
            cell(process["user"].asSent(), Secondary),
            cell(process["cpu"].amount("%"), processColor(process["cpu"].real())),
            cell(process["mem"].amount("%"), Secondary),
            buildStateBadge(state, state.asSent(), state.is("S") || state.is("R")),
        }));
    }
    const QStringList header{qsTr("healthpid"),      qsTr("healthname"),     qsTr("healthuser"),
                             qsTr("healthcpushare"), qsTr("healthmemshare"), qsTr("healthstate")};
    return {sectionLabel(qsTr("healthtopprocesses")), table({}, header, rows)};
}
