#pragma once
#include <QPointer>

// A flag of a state object that is up while something is under way, whatever way that ends:
//
//     const Raised sending(this, &AuthProvider::m_isSendingOtp, &AuthProvider::changed);
template <typename State>
class Raised {
public:
    Raised(State *state, bool State::*flag, void (State::*changed)())
        : m_state(state),
          m_flag(flag),
          m_changed(changed)
    {
        set(true);
    }
    ~Raised() { set(false); }
    Q_DISABLE_COPY_MOVE(Raised)

private:
    void set(bool up)
    {
        if (!m_state) return;
        m_state->*m_flag = up;
        (m_state->*m_changed)();
    }

    const QPointer<State> m_state;
    bool State::*const m_flag;
    void (State::*const m_changed)();
};
