#include "core/translation_service.h"
#include "health/pages/health_pages.h"
#include "health/pages/thresholds.h"

using namespace Qt::StringLiterals;
using namespace healthBlocks;
using namespace healthLimits;
using enum HealthTone;

static QString shareText(const Reported &percent)
{
    return percent.scalar() ? percent.amount("%") : Reported::unknown;
}

HealthBlock healthPages::buildServiceTable(const Reported &services)
{
    HealthBlocks rows;
    for (const Reported &service : services.list()) {
        const bool isRunning = service["running"].is(true);
        rows.push_back(tableRow({
            cell(service["name"].asSent()),
            statusBadge(isRunning ? qsTr("healthrunning") : qsTr("healthstopped"), isRunning),
            service["enabled"].is(true) ? miniChipColored(qsTr("yes"), Blue)
                                        : miniChipColored(qsTr("no"), Yellow),
            cell(service["pid"].asSent()),
            cell(shareText(service["cpu"])),
            cell(shareText(service["mem"])),
        }));
    }
    HealthBlock block = table(qsTr("healthmonitoredservices"),
                              {qsTr("healthservice"), qsTr("healthstate"), qsTr("healthenabled"),
                               qsTr("healthpid"), qsTr("healthcpushare"), qsTr("healthmemshare")},
                              rows);
    block.rightColumns = 2;
    return block;
}

HealthBlocks healthPages::buildServicesPage(const Reported &health)
{
    const QList<Reported> containers = health["docker"]["containers"].list();
    const auto running =
        std::ranges::count_if(containers, [](const Reported &one) { return one["state"].is("running"); });
    const HealthBlocks countersCards{
        kpiCard(u"🐳"_s, QString::number(containers.size()), qsTr("healthcontainers"), {}, Purple),
        kpiCard(u"▶"_s, QString::number(running), qsTr("healthrunning"), {}, Green),
        kpiCard(u"⏹"_s, QString::number(containers.size() - running), qsTr("healthstopped"), {}, Red),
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
            statusBadge(state.asSent(), state.is("S") || state.is("R")),
        }));
    }
    const QStringList header{qsTr("healthpid"),      qsTr("healthname"),     qsTr("healthuser"),
                             qsTr("healthcpushare"), qsTr("healthmemshare"), qsTr("healthstate")};
    return {sectionLabel(qsTr("healthtopprocesses")), table({}, header, rows)};
}
