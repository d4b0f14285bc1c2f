/*
 * Allocates a console, reopens stdout and stderr on it and tells the engine; if none can be
 * allocated, nothing changes.
 */
#include "host/windows/debug_console.h"
#include "host/engine.h"
#include <cstdio>
#include <io.h>
#include <iostream>
#include <windows.h>

void AttachDebugConsole()
{
    if (!AllocConsole()) return;
    if (!std::freopen("CONOUT$", "w", stdout)) _dup2(_fileno(stdout), 1);
    if (!std::freopen("CONOUT$", "w", stderr)) _dup2(_fileno(stdout), 2);
    std::ios::sync_with_stdio();
    resyncOutputStreams();
}
