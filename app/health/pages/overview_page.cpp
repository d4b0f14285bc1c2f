#include "core/translation_service.h"
#include "health/pages/health_pages.h"
#include "health/pages/thresholds.h"

using namespace Qt::StringLiterals;
using namespace healthBlocks;
using namespace healthLimits;
using namespace healthNumbers;
using enum HealthTone;

static QString scoreText(const Reported &score)
{
    return score.number() ? integerPart(score.real()) : Reported::unknown;
}

static HealthTone scoreTone(const Reported &score)
{
    return score.number() ? Green : Secondary;
}

static HealthBlock buildKpiGrid(const Reported &health)
{
    const Reported usage = health["cpu"]["usage"], memory = health["memory"], os = health["os"];
    const Reported score = health["availability"]["health_score"];
    const std::optional<double> celsius = health["cpu_temperature"]["main"].number();
    const auto share = [&](const char *key) {
        return usage[key].number() ? oneDecimal(usage[key].real()) : u"0"_s;
    };
    const auto gigabytes = [&](const char *key) { return oneDecimal(memory[key].real() / 1024) + u" GB"_s; };
    const QString none = qsTr("healthnotavailable");

    const HealthBlocks cards{
        kpiCard(u"⚡"_s, oneDecimal(usage["total_percent"].real()) + u'%', qsTr("healthcpuusage"),
                qsTr("healthusersys", {{"user", share("user")}, {"system", share("system")}}), Blue),
        kpiCard(u"🧠"_s, oneDecimal(memory["usage_percent"].real()) + u'%', qsTr("healthmemory"),
                gigabytes("used_mb") + u" / "_s + gigabytes("total_mb"), Green),
        kpiCard(u"💚"_s, scoreText(score), qsTr("healthscore"), health["availability"]["status"].asSent(),
                scoreTone(score)),
        kpiCard(u"🕐"_s, os["uptime_days"].amount(), qsTr("healthuptime"),
                qsTr("healthsince", {{"date", os["boot_time"].asSent({}).left(10)}}), Blue),
        kpiCard(u"🌡\uFE0F"_s, celsius ? realText(*celsius) + u"°C"_s : Reported::unknown,
                qsTr("healthcputemp"), qsTr("healthmainsensor"), tempColor(celsius)),
        kpiCard(u"🎮"_s, none, qsTr("healthgputemp"), qsTr("healthnogpu"), Secondary),
        kpiCard(u"💠"_s, none, qsTr("healthchipsettemp"), qsTr("healthchipset"), Secondary),
        kpiCard(u"🔌"_s, none, qsTr("healthsockettemp"), qsTr("healthsocket"), Secondary),
    };
    return grid(2, cards);
}

static HealthBlock buildOverviewSystemCard(const Reported &system, const Reported &os)
{
    const QString name =
        u"%1 %2 (%3)"_s.arg(os["distro"].asSent({}), os["release"].asSent({}), os["codename"].asSent({}));
    const HealthBlocks rows{
        infoRow(qsTr("healthhost"), system["hostname"].asSent()),
        infoRow(qsTr("healthmodel"), system["model"].asSent()),
        infoRow(qsTr("healthos"), name),
        infoRow(qsTr("healthkernel"), os["kernel"].asSent()),
        infoRow(qsTr("healtharch"), os["arch"].asSent()),
        infoRow(qsTr("healthip"), system["ip_address"].asSent()),
    };
    return infoCard(qsTr("healthsystem"), rows);
}

HealthBlock healthPages::buildUsageRing(const QString &label, const Reported &percent)
{
    return ringGaugeCard(label, oneDecimal(percent.real()) + u'%', Blue, percent.real());
}

static HealthBlock buildOverviewGaugeRow(const Reported &health)
{
    const Reported score = health["availability"]["health_score"];
    const HealthBlocks cards{
        healthPages::buildUsageRing(qsTr("healthcpu"), health["cpu"]["usage"]["total_percent"]),
        healthPages::buildUsageRing(qsTr("healthmemory"), health["memory"]["usage_percent"]),
        ringGaugeCard(qsTr("healthhealth"), scoreText(score), scoreTone(score), score.real()),
    };
    return grid(3, cards);
}

static HealthBlock buildSwapCard(const Reported &swap)
{
    const HealthBlocks rows{
        infoRow(qsTr("healthused"), swap["used_mb"].amount(" MB")),
        infoRow(qsTr("healthfree"), swap["free_mb"].amount(" MB")),
        infoRow(qsTr("healthtotal"), swap["total_mb"].amount(" MB")),
        infoRow(qsTr("healthusage"), swap["usage_percent"].amount("%")),
    };
    return infoCard(qsTr("healthswap"), rows);
}

static HealthBlock buildProcessSummaryCard(const Reported &processes)
{
    const HealthBlocks rows{
        infoRow(qsTr("healthtotal"), processes["total"].amount()),
        infoRow(qsTr("healthrunning"), processes["running"].amount()),
        infoRow(qsTr("healthsleeping"), processes["sleeping"].amount()),
        infoRow(qsTr("healthblocked"), processes["blocked"].amount()),
    };
    return infoCard(qsTr("healthprocesses"), rows);
}

static HealthBlock buildDiskIOCard(const Reported &counters)
{
    const HealthBlocks rows{
        infoRow(qsTr("healthreadops"), formatNum(counters["read_ops"].integer())),
        infoRow(qsTr("healthwriteops"), formatNum(counters["write_ops"].integer())),
    };
    return infoCard(qsTr("healthdiskio"), rows);
}

// The snapshot has no field for either.
static HealthBlock buildUsersCard()
{
    const HealthBlocks rows{
        infoRow(qsTr("healthbattery"), qsTr("healthnobattery")),
        infoRow(qsTr("healthloggedin"), Reported::unknown),
    };
    return infoCard(qsTr("healthbatteryusers"), rows);
}

static HealthBlock buildResourcesRow(const Reported &health)
{
    return grid(2, {buildSwapCard(health["swap"]), buildProcessSummaryCard(health["processes"]),
                    buildDiskIOCard(health["disk_io"]), buildUsersCard()});
}

HealthBlocks healthPages::buildOverviewPage(const Reported &health)
{
    return {
        sectionLabel(qsTr("healthoverview")),       buildKpiGrid(health),
        sectionLabel(qsTr("healthsystemoverview")), buildOverviewSystemCard(health["system"], health["os"]),
        sectionLabel(qsTr("healthgauges")),         buildOverviewGaugeRow(health),
        sectionLabel(qsTr("healthservices")),       buildServiceTable(health["services"]),
        sectionLabel(qsTr("healthresources")),      buildResourcesRow(health),
    };
}
