#pragma once
#include <QJSValue>
#include <QVariant>
#include <QtQml/qqmlregistration.h>
#include <coroutine>
#include <memory>
#include <vector>

// What comes back from a page or a sheet that the user has open. It comes once. A page or sheet that goes
// away without an answer gives nothing: an invalid QVariant, undefined in QML.
//
//     const QVariant party = co_await panelNavProvider->push(u"PartyListScreen"_s);      // C++
//     PanelNavigationProvider.push("PartyListScreen").then(party => ...)                 // QML
class Answer {
    Q_GADGET
    QML_VALUE_TYPE(answer)
public:
    Answer() : m_state(std::make_shared<State>()) {}

    void give(const QVariant &value = {}) const; // only the first one counts
    bool isGiven() const { return m_state->given; }
    Q_INVOKABLE void then(const QJSValue &callback) const;

    // Who waits goes on with the next turn of the event loop, never inside give().
    bool await_ready() const { return m_state->given; }
    void await_suspend(std::coroutine_handle<> waiting) const { m_state->waiting.push_back(waiting); }
    QVariant await_resume() const { return m_state->value; }

private:
    struct State {
        bool given = false;
        QVariant value;
        std::vector<std::coroutine_handle<>> waiting;
    };
    std::shared_ptr<State> m_state;
};
