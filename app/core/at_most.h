#pragma once
#include "core/clock.h"
#include "core/pages/answer.h"
#include <QCoroTask>
#include <chrono>

template <typename Result>
QCoro::Task<void> tellEnd(QCoro::Task<Result> task, Answer end)
{
    if constexpr (std::is_void_v<Result>) {
        co_await task;
        end.give();
    } else {
        end.give(co_await task);
    }
}

// Comes when the task has ended, with its result, or empty when it has taken too long to be waited for.
//
//     co_await atMost(5s, list.load());
template <typename Result>
Answer atMost(std::chrono::milliseconds limit, QCoro::Task<Result> task)
{
    const Answer end;
    tellEnd(std::move(task), end);
    Clock::after(limit.count(), [end] { end.give(); });
    return end;
}
