#pragma once
#include "core/pages/answer.h"

// A place in the line of that name, for as long as this lives: for work that is done one after the other.
//
//     const Turn turn(u"kitchen tickets"_s);
//     co_await turn.come();
class Turn {
public:
    explicit Turn(const QString &name);
    ~Turn();
    Q_DISABLE_COPY_MOVE(Turn)

    Answer come() const { return m_before; }

private:
    QString m_line;
    Answer m_before;
    Answer m_over;
};
