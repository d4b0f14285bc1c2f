#include "core/turn.h"

static QHash<QString, QList<Answer>> lines; // the ends of their turns, the oldest first

Turn::Turn(const QString &name) : m_line(name)
{
    QList<Answer> &line = lines[m_line];
    if (line.isEmpty())
        m_before.give();
    else
        m_before = line.last();
    line += m_over;
}

Turn::~Turn()
{
    m_over.give();
    lines[m_line].removeIf([](const Answer &end) { return end.isGiven(); });
    if (lines[m_line].isEmpty()) lines.remove(m_line);
}
