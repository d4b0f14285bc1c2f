#include "components/fields/search_pause.h"
#include "core/clock.h"

SearchPause::SearchPause(QObject *parent) : QObject(parent)
{
    m_timer.setSingleShot(true);
    connect(&m_timer, &QTimer::timeout, this, &SearchPause::look);
}

void SearchPause::typed(const QString &text)
{
    m_text = text.trimmed();
    m_due = Clock::now() + m_debounceMs;
    setWaiting(m_text.size() >= m_minChars);
    if (m_waiting)
        m_timer.start(m_debounceMs);
    else
        m_timer.stop();
}

void SearchPause::look()
{
    if (!m_waiting) return;
    const qint64 left = m_due - Clock::now();
    if (left > 0) return m_timer.start(int(left));
    setWaiting(false);
    Q_EMIT search(m_text);
}

void SearchPause::setWaiting(bool waiting)
{
    if (m_waiting == waiting) return;
    m_waiting = waiting;
    Q_EMIT waitingChanged();
}
