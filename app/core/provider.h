#pragma once
#include <QObject>
#include <QQmlEngine>
#include <memory>
#include <vector>

// Declares a state object that the whole application shares, next to its class:
//
//     inline constexpr Provider<AuthProvider> authProvider;
template <typename State>
struct Provider {
    using Type = State;
    constexpr Provider() = default;
    State *operator->() const;
};

// Makes each shared state object when it is first asked for and keeps it for the run.
class ProviderContainer {
public:
    ~ProviderContainer() { clear(); }

    template <typename State>
    State &read(const Provider<State> &declaration)
    {
        for (const Entry &entry : m_entries)
            if (entry.declaration == &declaration) return static_cast<State &>(*entry.state);
        std::unique_ptr<State> made(new State);
        State &state = *made;
        QQmlEngine::setObjectOwnership(&state, QQmlEngine::CppOwnership);
        m_entries.push_back({&declaration, std::move(made)});
        return state;
    }

    // For tests that begin afresh. Newer objects may use older ones, so they go first.
    void clear()
    {
        while (!m_entries.empty()) {
            const std::unique_ptr<QObject> last = std::move(m_entries.back().state);
            m_entries.pop_back();
        }
    }

private:
    struct Entry {
        const void *declaration;
        std::unique_ptr<QObject> state;
    };
    std::vector<Entry> m_entries;
};

inline ProviderContainer appContainer;

template <typename State>
State *Provider<State>::operator->() const
{
    return &appContainer.read(*this);
}

// Inside a QML_SINGLETON class: screens get the same object as the rest of the program.
#define QUORVAN_PROVIDED(Class, declaration)                                                                 \
    friend class ProviderContainer;                                                                          \
    static Class *create(QQmlEngine *, QJSEngine *)                                                          \
    {                                                                                                        \
        static_assert(!std::is_default_constructible_v<Class>,                                               \
                      "Make the constructor private, or QML makes an object of its own");                    \
        return &appContainer.read(declaration);                                                              \
    }
