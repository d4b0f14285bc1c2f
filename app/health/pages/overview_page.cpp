/*
 * Builds the overview page, which gathers the main figures of the other areas. Each helper takes
 * either the whole snapshot or just the branch it needs, and returns one card or a grid of cards.
 * buildOverviewPage puts them in order under section labels. buildUsageRing is shared with the
 * memory page, and the service table comes from the services page's code.
 */
#include "core/translation_service.h"
#include "health/pages/health_pages.h"
#include "health/pages/thresholds.h"

using namespace Qt::StringLiterals;
using namespace healthBlocks;
using namespace healthLimits;
using namespace healthNumbers;
using enum HealthTone;

// A missing figure gets the muted tone, so that "—" doesn't appear in a colour that suggests a
// good value. The figure's size plays no part.
static HealthTone toneIfKnown(const Reported &figure, HealthTone tone)
{
    return figure.number() ? tone : Secondary;
}

static HealthBlock buildKpiGrid(const Reported &health)
{
    // Looking up a key that isn't there gives an empty Reported, so these chains need no checks on
    // the way down.
    const Reported usage = health["cpu"]["usage"], memory = health["memory"], os = health["os"];
    const Reported score = health["availability"]["health_score"];
    const Reported celsius = health["cpu_temperature"]["main"];
    // Percentages are rounded to one decimal: 12.34 reads "12.3%".
    const auto share = [&](const char *key) { return usage[key].figure(oneDecimal, "%"); };
    // 16384 megabytes read "16.0 GB". Each half of "used / total" falls back by itself, so a
    // missing first half gives "— / 16.0 GB".
    const auto gigabytes = [&](const char *key) { return memory[key].gigabytes().figure(oneDecimal, " GB"); };
    const QString none = qsTr("healthnotavailable");

    // The GPU, chipset and socket cards read nothing from the snapshot and always show the text
    // for "not available". The temperature card shows the decimals that the thermal page cuts off.
    const HealthBlocks cards{
        kpiCard(u"⚡"_s, usage["total_percent"].figure(oneDecimal, "%"), qsTr("healthcpuusage"),
                qsTr("healthusersys", {{"user", share("user")}, {"system", share("system")}}), Blue),
        kpiCard(u"🧠"_s, memory["usage_percent"].figure(oneDecimal, "%"), qsTr("healthmemory"),
                gigabytes("used_mb") + u" / "_s + gigabytes("total_mb"),
                toneIfKnown(memory["usage_percent"], Green)),
        kpiCard(u"💚"_s, score.figure(integerPart), qsTr("healthscore"),
                health["availability"]["status"].asSent(), toneIfKnown(score, Green)),
        kpiCard(u"🕐"_s, os["uptime_days"].asSent(), qsTr("healthuptime"),
                qsTr("healthsince", {{"date", os["boot_time"].asSent().left(10)}}), Blue),
        kpiCard(u"🌡\uFE0F"_s, celsius.figure(realText, u"°C"_s), qsTr("healthcputemp"),
                qsTr("healthmainsensor"), tempColor(celsius.number())),
        kpiCard(u"🎮"_s, none, qsTr("healthgputemp"), qsTr("healthnogpu"), Secondary),
        kpiCard(u"💠"_s, none, qsTr("healthchipsettemp"), qsTr("healthchipset"), Secondary),
        kpiCard(u"🔌"_s, none, qsTr("healthsockettemp"), qsTr("healthsocket"), Secondary),
    };
    return grid(2, cards);
}

// Joins the parts that are there: distro "X", release "12" and codename "y" give "X 12 (y)".
static QString systemName(const Reported &os)
{
    // Absent parts must be empty here, not "—", or the test for an empty name at the end would
    // never hold.
    QString name = os["distro"].asSent({}) + u' ' + os["release"].asSent({});
    if (const QString codename = os["codename"].asSent({}); !codename.isEmpty())
        name += u" (%1)"_s.arg(codename);
    // Removes the space that a missing part leaves at either end. With no part at all, just that
    // space was there, and the name becomes "—".
    name = name.simplified();
    return name.isEmpty() ? Reported::unknown : name;
}

static HealthBlock buildOverviewSystemCard(const Reported &system, const Reported &os)
{
    const HealthBlocks rows{
        infoRow(qsTr("healthhost"), system["hostname"].asSent()),
        infoRow(qsTr("healthmodel"), system["model"].asSent()),
        infoRow(qsTr("healthos"), systemName(os)),
        infoRow(qsTr("healthkernel"), os["kernel"].asSent()),
        infoRow(qsTr("healtharch"), os["arch"].asSent()),
        infoRow(qsTr("healthip"), system["ip_address"].asSent()),
    };
    return infoCard(qsTr("healthsystem"), rows);
}

// The centre text and the ring come from the same figure: 47.26 reads "47.3%" and fills by 47.26.
// Without a number it is "—" in an empty ring.
HealthBlock healthPages::buildUsageRing(const QString &label, const Reported &percent)
{
    return ringGaugeCard(label, percent.figure(oneDecimal, "%"), toneIfKnown(percent, Blue), percent.real());
}

static HealthBlock buildOverviewGaugeRow(const Reported &health)
{
    const Reported score = health["availability"]["health_score"];
    const HealthBlocks cards{
        healthPages::buildUsageRing(qsTr("healthcpu"), health["cpu"]["usage"]["total_percent"]),
        healthPages::buildUsageRing(qsTr("healthmemory"), health["memory"]["usage_percent"]),
        ringGaugeCard(qsTr("healthhealth"), score.figure(integerPart), toneIfKnown(score, Green),
                      score.real()),
    };
    return grid(3, cards);
}

// Shows the percentage as sent, unlike the swap card of the memory page, which cuts it to an
// integer.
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
        infoRow(qsTr("healthtotal"), processes["total"].asSent()),
        infoRow(qsTr("healthrunning"), processes["running"].asSent()),
        infoRow(qsTr("healthsleeping"), processes["sleeping"].asSent()),
        infoRow(qsTr("healthblocked"), processes["blocked"].asSent()),
    };
    return infoCard(qsTr("healthprocesses"), rows);
}

// Counters can grow long, so they get thousands separators: 1234567 reads "1,234,567".
static HealthBlock buildDiskIOCard(const Reported &counters)
{
    const HealthBlocks rows{
        infoRow(qsTr("healthreadops"), counters["read_ops"].figure(formatNum)),
        infoRow(qsTr("healthwriteops"), counters["write_ops"].figure(formatNum)),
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

// Each card gets just its own branch of the snapshot. A branch that is missing still gives a card,
// with "—" in its rows.
static HealthBlock buildResourcesRow(const Reported &health)
{
    return grid(2, {buildSwapCard(health["swap"]), buildProcessSummaryCard(health["processes"]),
                    buildDiskIOCard(health["disk_io"]), buildUsersCard()});
}

// Labels and blocks alternate, and a label belongs to the block after it. Keep the pairs together
// when adding a section.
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
