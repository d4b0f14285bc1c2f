#pragma once
#include <QObject>
#include <QtQml/qqmlregistration.h>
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
