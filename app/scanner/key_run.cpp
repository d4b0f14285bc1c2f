#include "scanner/key_run.h"

constexpr int whatAPersonPresses = 3;
constexpr int fasterThanHands = 20, longestHoldUp = 250, longestDoubt = 1000; // ms

// By the time at which it was pressed: a busy program gets slow keys all at once, and fast ones late.
bool KeyRun::goesOnWith(const QInputEvent &event) const
{
    return m_length && event.timestamp() - m_lastPress <= longestGap;
}

bool KeyRun::isHeldUpBefore(const QKeyEvent &key) const
{
    return m_characters >= whatAPersonPresses && m_slowest <= fasterThanHands && !key.isAutoRepeat() &&
           key.timestamp() - m_lastPress <= longestHoldUp;
}

bool KeyRun::mayBelongWith(const QKeyEvent &next) const
{
    return m_length && !m_commands && !next.isAutoRepeat() && next.timestamp() - m_lastPress <= longestDoubt;
}

bool KeyRun::isScannersWith(const QKeyEvent &press) const
{
    return goesOnWith(press) && m_commands && m_length >= whatAPersonPresses;
}

void KeyRun::add(const QKeyEvent &press, bool isCharacter)
{
    m_isScanners = isScannersWith(press);
    goOnAt(press.timestamp());
    if (!m_length && press.isAutoRepeat()) return; // a held key begins none
    ++m_length;
    m_commands += !isCharacter;
    m_characters = isCharacter ? m_characters + 1 : 0;
}

void KeyRun::prolong(const QKeyEvent &announced)
{
    if (goesOnWith(announced)) goOnAt(announced.timestamp());
}

void KeyRun::goOnAt(quint64 time)
{
    m_slowest = m_characters ? std::max(m_slowest, time - m_lastPress) : 0;
    m_lastPress = time;
}
