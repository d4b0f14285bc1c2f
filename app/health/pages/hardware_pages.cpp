/*
 * Builds the CPU, memory, storage, network and thermal pages from a snapshot. Each page function
 * picks its part of the JSON through Reported and returns a list of blocks, with static helpers
 * for the larger cards. Nothing is kept between calls, and a value that is absent from the
 * snapshot becomes "—" in the block's text instead of an error. Where a colour depends on a
 * figure, the functions of healthLimits choose it.
 */
#include "core/translation_service.h"
#include "health/pages/health_pages.h"
#include "health/pages/thresholds.h"
#include <cmath>

using namespace Qt::StringLiterals;
using namespace healthBlocks;
using namespace healthLimits;
using namespace healthNumbers;
using enum HealthTone;

// asSent() and amount() keep what the server sent, be it text or number, so a speed of "3.2" and
// one of 3.2 both read "3.2 GHz".
static HealthBlock buildCpuInfoCard(const Reported &cpu)
{
    const HealthBlocks rows{
        infoRow(qsTr("healthmodel"), cpu["model"].asSent()),
        infoRow(qsTr("healthlogicalcores"), cpu["cores"].asSent()),
        infoRow(qsTr("healthphysicalcores"), cpu["physicalCores"].asSent()),
        infoRow(qsTr("healthspeed"), cpu["speed_ghz"].amount(" GHz")),
    };
    return infoCard(qsTr("healthcpuinfo"), rows);
}

// One tile for each core. Without a list there are no tiles, but the card with its title remains.
static HealthBlock buildCoreGrid(const Reported &perCore)
{
    HealthBlocks tiles;
    for (const Reported &core : perCore.list()) {
        const Reported load = core["load"];
        // A core without a number of its own is named by its place, counted from 0: the tile isn't
        // in the list yet, so the first one gets "C0".
        tiles.push_back({.label = u'C' + core["core"].asSent(QString::number(tiles.size())),
                         .value = load.figure(integerPart, "%"),
                         .tone = loadColor(load.number()),
                         .percent = load.real()});
    }
    return card(HealthBlock::TileGrid, qsTr("healthallcores"), tiles);
}

// The tones tell the rows apart and don't depend on the load.
static HealthBlock buildCpuLoadDetails(const Reported &usage)
{
    const HealthBlocks rows{
        infoRow(qsTr("healthtotal"), usage["total_percent"].amount("%"), Blue),
        infoRow(qsTr("healthuser"), usage["user"].amount("%"), Blue),
        infoRow(qsTr("healthsystem"), usage["system"].amount("%"), Purple),
        infoRow(qsTr("healthidle"), usage["idle"].amount("%"), Secondary),
    };
    return infoCard(qsTr("healthloaddetails"), rows);
}

HealthBlocks healthPages::buildCpuPage(const Reported &health)
{
    const Reported cpu = health["cpu"];
    return {sectionLabel(qsTr("healthcpudetail")), buildCpuInfoCard(cpu), buildCoreGrid(cpu["per_core"]),
            buildCpuLoadDetails(cpu["usage"])};
}

// The cells of a row must stay in the order of the header below, as nothing but their position
// ties them to a column.
static HealthBlock buildRamLayout(const Reported &ramLayout)
{
    HealthBlocks rows;
    for (const Reported &slot : ramLayout.list())
        rows.push_back(tableRow({cell(slot["bank"].asSent()), cell(slot["type"].asSent()),
                                 cell(slot["size_gb"].amount(" GB")), cell(slot["speed_mhz"].amount(" MHz")),
                                 cell(slot["manufacturer"].asSent())}));
    return table(qsTr("healthmemorylayout"),
                 {qsTr("healthbank"), qsTr("healthtype"), qsTr("healthsize"), qsTr("healthspeed"),
                  qsTr("healthmanufacturer")},
                 rows);
}

HealthBlocks healthPages::buildMemoryPage(const Reported &health)
{
    const Reported memory = health["memory"], swap = health["swap"];
    // The server sends megabytes: 1536 reads "1.5 GB". Swap below stays in megabytes, as sent.
    const HealthBlocks ramRows{
        infoRow(qsTr("healthtotal"), memory["total_mb"].gigabytes().figure(realText, " GB")),
        infoRow(qsTr("healthused"), memory["used_mb"].gigabytes().figure(realText, " GB")),
    };
    const HealthBlock ramCard = infoCard(qsTr("healthramusage"), ramRows);
    const HealthBlocks swapRows{
        infoRow(qsTr("healthtotal"), swap["total_mb"].amount(" MB")),
        infoRow(qsTr("healthused"), swap["used_mb"].amount(" MB")),
        infoRow(qsTr("healthusagepercent"), swap["usage_percent"].figure(integerPart, "%")),
    };
    const HealthBlock swapCard = infoCard(qsTr("healthswap"), swapRows);
    const HealthBlock ring = buildUsageRing(qsTr("healthmemoryused"), memory["usage_percent"]);
    // The inner grid of one column puts the ring and the swap card together, so that they count as
    // a single part beside the RAM card.
    return {sectionLabel(qsTr("healthmemoryoverview")), grid(2, {ramCard, grid(1, {ring, swapCard})}),
            sectionLabel(qsTr("healthramslots")), buildRamLayout(memory["layout"])};
}

HealthBlocks healthPages::buildStoragePage(const Reported &health)
{
    HealthBlocks bars;
    for (const Reported &disk : health["disk"].list()) {
        const Reported percent = disk["usage_percent"];
        // Truncated once, so that text, tone and bar agree: 80.6 reads "80%" and is Yellow, as Red
        // starts above 80.
        const double used = std::trunc(percent.real());
        const QString size = disk["used_gb"].asSent() + u" / "_s + disk["total_gb"].amount(" GB");
        bars.push_back({.label = disk["mount"].asSent(),
                        .value = percent.number() ? integerPart(used) + u"% — "_s + size : size,
                        .tone = percent.number() ? loadColor(used) : Secondary,
                        .percent = used});
    }
    return {sectionLabel(qsTr("healthdiskusage")),
            card(HealthBlock::DiskBars, qsTr("healthfilesystems"), bars)};
}

HealthBlocks healthPages::buildNetworkPage(const Reported &health)
{
    HealthBlocks entries;
    for (const Reported &link : health["network_interfaces"].list()) {
        // Just the exact text "up" counts as up. Any other state reads as down, and a missing one
        // as "—".
        const bool isUp = link["operstate"].is("up");
        HealthBlock entry =
            buildStateBadge(link["operstate"], isUp ? qsTr("healthup") : qsTr("healthdown"), isUp);
        // The badge itself becomes the entry: it already holds the state's text and tone, and now
        // gets the interface's name and its address rows.
        entry.label = link["name"].asSent();
        entry.parts = {infoRow(qsTr("healthip"), link["ip4"].asSent()),
                       infoRow(qsTr("healthmac"), link["mac"].asSent())};
        entries.push_back(entry);
    }
    return {sectionLabel(qsTr("healthinterfaces")),
            card(HealthBlock::InterfacesCard, qsTr("healthnetworkinterfaces"), entries)};
}

HealthBlocks healthPages::buildThermalPage(const Reported &health)
{
    HealthBlocks tiles;
    // list() returns its entries by value, so the loop doesn't depend on the temporaries of this
    // chain.
    for (const Reported &core : health["thermal"]["cpu"]["cores"].list()) {
        const Reported celsius = core["temp"];
        // Unnamed cores are numbered from 0 by their place in the list.
        tiles.push_back({.label = core["label"].asSent(qsTr("healthcore", {{"number", int(tiles.size())}})),
                         .value = celsius.figure(integerPart, u"°C"_s),
                         .tone = tempColor(celsius.number()),
                         .percent = celsius.real()});
    }
    return {sectionLabel(qsTr("healththermaloverview")),
            card(HealthBlock::TileGrid, qsTr("healthcoretemperatures"), tiles)};
}
