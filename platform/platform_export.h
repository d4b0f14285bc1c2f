/*
 * Exports marked symbols while the library itself is built, and imports them elsewhere.
 */
#pragma once
#include <QtGlobal>

#ifdef QUORVAN_PLATFORM_LIBRARY
#define PLATFORM_EXPORT Q_DECL_EXPORT
#else
#define PLATFORM_EXPORT Q_DECL_IMPORT
#endif
