#pragma once
#include "platform/platform_services.h"
#include <QCoroTimer>

// The location service, for as long as this lives. While `outcome` is none, it keeps those who ask waiting.
class FakeGeolocation {
public:
    explicit FakeGeolocation(std::optional<Geolocation::Outcome> outcome = {})
        : m_told(std::make_shared<Told>(Told{outcome, {}}))
    {
        platformServices().geolocation = std::make_unique<Service>(m_told);
    }
    ~FakeGeolocation()
    {
        answer(Geolocation::NoAnswer);
        platformServices().geolocation.reset();
    }

    void answer(std::optional<Geolocation::Outcome> outcome) { m_told->outcome = outcome; }
    QList<qint64> limits() const { return m_told->limits; } // in ms, of each question so far

private:
    struct Told {
        std::optional<Geolocation::Outcome> outcome;
        QList<qint64> limits;
    };
    struct Service : Geolocation {
        explicit Service(std::shared_ptr<Told> told) : m_told(std::move(told)) {}
        QCoro::Task<Outcome> currentPosition(Accuracy, std::chrono::milliseconds limit) override
        {
            const std::shared_ptr<Told> told = m_told;
            told->limits.append(limit.count());
            QTimer pause;
            for (pause.start(5); !told->outcome;)
                co_await pause;
            co_return Outcome(*told->outcome);
        }
        std::shared_ptr<Told> m_told;
    };

    std::shared_ptr<Told> m_told;
};
