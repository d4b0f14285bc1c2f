#pragma once
#include <QFuture>
#include <QPromise>
#include <thread>

// For a call of the system that may hang: in Qt's pool it would hold up other work, and the program's end.
template <typename Work>
auto onOwnThread(Work work)
{
    QPromise<decltype(work())> promise;
    const auto future = promise.future();
    promise.start();
    std::thread([promise = std::move(promise), work = std::move(work)]() mutable {
        promise.addResult(work());
        promise.finish();
    }).detach();
    return future;
}
