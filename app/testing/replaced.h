#pragma once
#include <memory>
#include <utility>

// Another service of the system, for as long as this lives.
template <typename Service, typename Other>
class Replaced {
public:
    Replaced(std::unique_ptr<Service> &place, std::unique_ptr<Other> other)
        : m_place(place),
          m_usual(std::exchange(place, std::move(other)))
    {
    }
    ~Replaced() { m_place = std::move(m_usual); }

private:
    std::unique_ptr<Service> &m_place;
    std::unique_ptr<Service> m_usual;
};
