#pragma once
#include <malloc.h>

// Before there are threads. Else each of them keeps for itself what is freed in its part of the heap: some
// 30 MB after a few sales.
inline void shareFreedMemory()
{
#ifdef M_ARENA_MAX
    mallopt(M_ARENA_MAX, 2); // the UI thread's and the others', so that it waits for none
#endif
}
