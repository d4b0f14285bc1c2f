/*
 * Creates the one set of services on the first call.
 */
#include "platform/platform_services.h"

PlatformServices &platformServices()
{
    static PlatformServices services;
    return services;
}
