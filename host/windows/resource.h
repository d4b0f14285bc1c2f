/*
 * Gives resource identifier 101 a name that code can share.
 */
#pragma once

#define IDI_QUORVAN 101
