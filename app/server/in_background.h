#pragma once
#include <QCoroFuture>
#include <qtconcurrenttask.h>

// Reads on another thread what would make the screen stutter, ahead of what else waits there. The work
// touches only what it has captured by value; whoever awaits it looks afterwards whether it is still wanted.
template <typename Work>
auto inBackground(Work work)
{
    return QtConcurrent::task(std::move(work)).withPriority(1).spawn();
}
