#include "restaurant/kitchen/kitchen_reading.h"
#include "restaurant/restaurant_provider.h"

using namespace std::chrono_literals;

KitchenReading::KitchenReading(QObject *parent) : QObject(parent)
{
    m_minute.setInterval(60s);
    m_minute.callOnTimeout([] { restaurantProvider->kitchenDisplay()->refresh(); });
}

void KitchenReading::setShown(bool isShown)
{
    if (isShown == m_minute.isActive()) return;
    isShown ? m_minute.start() : m_minute.stop();
    Q_EMIT isShownChanged();
}
