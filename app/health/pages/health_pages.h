/*
 * Declares the functions that turn a snapshot into the blocks of a page, their order as tabs, and
 * the pieces that pages share.
 */
#pragma once
#include "health/blocks/health_block.h"
#include "health/pages/reported.h"

// What each tab shows of a snapshot, from top to bottom.
namespace healthPages {
HealthBlocks buildOverviewPage(const Reported &health);
HealthBlocks buildCpuPage(const Reported &health);
HealthBlocks buildMemoryPage(const Reported &health);
HealthBlocks buildStoragePage(const Reported &health);
HealthBlocks buildNetworkPage(const Reported &health);
HealthBlocks buildThermalPage(const Reported &health);
HealthBlocks buildServicesPage(const Reported &health);
HealthBlocks buildProcessesPage(const Reported &health);

// ServerHealthState walks this array, so a function's place here is its page's index there. All of
// them need the same signature.
inline constexpr std::array inTabOrder{buildOverviewPage, buildCpuPage,      buildMemoryPage,
                                       buildStoragePage,  buildNetworkPage,  buildThermalPage,
                                       buildServicesPage, buildProcessesPage};

// On two pages each.
HealthBlock buildServiceTable(const Reported &services);
// The state only decides whether the text is shown; text and good are worked out by the caller.
HealthBlock buildStateBadge(const Reported &state, const QString &text, bool good); // "—" without a state
HealthBlock buildUsageRing(const QString &label, const Reported &percent);
} // namespace healthPages
