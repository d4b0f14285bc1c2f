#include "core/pages/answer.h"
#include <QCoreApplication>
#include <QCoroQmlTask>

void Answer::give(const QVariant &value) const
{
    if (m_state->given) return;
    m_state->given = true;
    m_state->value = value;
    for (const std::coroutine_handle<> waiting : std::exchange(m_state->waiting, {}))
        QMetaObject::invokeMethod(qApp, [waiting] { waiting.resume(); }, Qt::QueuedConnection);
}

static QCoro::Task<QVariant> valueOf(Answer answer)
{
    co_return co_await answer;
}

static QCoro::Task<void> callWhenGiven(Answer answer, QJSValue callback)
{
    co_await answer;
    // A window that closes answers its pages, and by then its engine has taken the callback with it.
    if (callback.isCallable()) QCoro::QmlTask(valueOf(answer)).then(callback);
}

void Answer::then(const QJSValue &callback) const
{
    callWhenGiven(*this, callback);
}
