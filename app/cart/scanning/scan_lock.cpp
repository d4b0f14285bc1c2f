#include "cart/scanning/scan_lock.h"
#include "core/clock.h"

bool ScanLock::admits(const QString &code)
{
    const qint64 now = Clock::now();
    m_lockedUntil.removeIf([now](const auto &lock) { return lock.value() <= now; });
    if (m_lockedUntil.contains(code)) return false;
    m_lockedUntil.insert(code, now + 1200);
    return true;
}
