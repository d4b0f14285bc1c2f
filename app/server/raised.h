#pragma once
#include <QPointer>

// A flag of a state object that is up while something is under way, whatever way that ends. It is a number,
// for it stays up until the last of several has ended:
//
//     const Raised sending(this, &AuthProvider::m_isSendingOtp, &AuthProvider::changed);
template <typename State>
class Raised {
public:
    Raised(State *state, int State::*flag, void (State::*changed)())
        : m_state(state),
          m_flag(flag),
          m_changed(changed)
    {
        add(1);
    }
    ~Raised() { add(-1); }
    Q_DISABLE_COPY_MOVE(Raised)

private:
    void add(int by)
    {
        if (!m_state) return;
        m_state->*m_flag += by;
        (m_state->*m_changed)();
    }

    const QPointer<State> m_state;
    int State::*const m_flag;
    void (State::*const m_changed)();
};
