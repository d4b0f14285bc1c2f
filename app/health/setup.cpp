/*
 * Empties the stored health snapshot when a session ends, so the next one starts without figures.
 */
#include "health/server_health_provider.h"
#include "server/session.h"

void setUpHealth()
{
    Session::onEnd([] { serverHealthProvider->clear(); });
}
