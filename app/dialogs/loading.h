#pragma once
#include "core/clock.h"
#include <QObject>
#include <QtQml/qqmlregistration.h>
#include <chrono>
#include <functional>
#include <memory>
#include <utility>

// A wait during which the window takes no input. It ends with close(), or when the last copy of this goes
// away. It can be closed twice, and closes no other wait.
class Loading {
    Q_GADGET
    QML_VALUE_TYPE(loading)
public:
    Loading() = default;
    explicit Loading(std::function<void()> end) : m_wait(std::make_shared<Wait>(std::move(end))) {}
    Q_INVOKABLE void close() const
    {
        if (m_wait) m_wait->close();
    }
    void closeAfter(std::chrono::milliseconds time) const // at the latest
    {
        const auto closeIfOpen = [wait = std::weak_ptr(m_wait)] {
            if (const auto open = wait.lock()) open->close();
        };
        Clock::after(time.count(), closeIfOpen);
    }

private:
    struct Wait {
        explicit Wait(std::function<void()> end) : end(std::move(end)) {}
        ~Wait() { close(); }
        void close()
        {
            if (const auto last = std::exchange(end, {})) last();
        }
        std::function<void()> end;
    };
    std::shared_ptr<Wait> m_wait;
};
