#pragma once
#include <QCoreApplication>
#include <QLibrary>
#include <memory>

// A service that lies in a library beside the program, which is loaded when the service is first needed.
template <typename Service>
class OnFirstUse {
public:
    OnFirstUse(const char *library, const char *maker) : m_library(library), m_maker(maker) {}

    Service *get() // null: it can't be loaded
    {
        if (!std::exchange(m_asked, true)) {
            QLibrary library(QCoreApplication::applicationDirPath() + u'/' + QLatin1String(m_library));
            if (const auto make = reinterpret_cast<Service *(*)()>(library.resolve(m_maker)))
                m_service.reset(make());
            else
                qWarning("going on without %s: %s", m_library, qPrintable(library.errorString()));
        }
        return m_service.get();
    }

private:
    const char *m_library;
    const char *m_maker;
    bool m_asked = false;
    std::unique_ptr<Service> m_service;
};
