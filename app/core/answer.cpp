/*
 * Hands one value to all coroutines that wait for it; the first give() counts and later ones do
 * nothing.
 */
#include "core/answer.h"
#include <QCoreApplication>
#include <QCoroQmlTask>

void Answer::give(const QVariant &value) const
{
    if (m_state->given) return;
    m_state->given = true;
    m_state->value = value;
    // The waiting ones go on from the event loop, so none of them runs inside give().
    for (const std::coroutine_handle<> waiting : std::exchange(m_state->waiting, {}))
        QMetaObject::invokeMethod(
            qApp, [waiting] { waiting.resume(); }, Qt::QueuedConnection);
}

void Answer::then(const QJSValue &callback) const
{
    // The answer is a parameter, not a capture, so the coroutine keeps its own copy after the
    // lambda is gone.
    const auto wait = [](Answer answer) -> QCoro::Task<QVariant> { co_return co_await answer; };
    QCoro::QmlTask(wait(*this)).then(callback);
}
