/*
 * Keeps the coordinates as text and moves the map to them. locate() waits for the platform's
 * answer and moveToEnteredLocation() reads what was typed; both end in moveTo(), which writes the
 * fields and then sends the camera. updatePosition() by itself writes the fields and leaves the
 * camera alone.
 */
#include "onboarding/profile/map/business_maps_state.h"
#include "core/translation_service.h"
#include "dialogs/messages.h"
#include "platform/platform_services.h"
#include <QPointer>

using namespace std::chrono_literals;

static QString reasonOf(Geolocation::Failure failure)
{
    switch (failure) {
    case Geolocation::ServiceOff:
        return qsTr("locationoff");
    case Geolocation::Denied:
        return qsTr("locationdenied");
    case Geolocation::DeniedForever:
        return qsTr("locationdeniedforever");
    case Geolocation::NoAnswer:
        break;
    }
    return qsTr("locationnoanswer");
}

QCoro::Task<void> BusinessMapsState::locate()
{
    // Tests and sets the flag in one step, so a second call during a search returns at once.
    if (std::exchange(m_isSearching, true)) co_return;
    Q_EMIT searchChanged();
    const QPointer self = this;
    // Compared as text after the wait, so even a half-typed number counts as a change and the map
    // is not pulled away from it.
    const std::pair before(m_latitude, m_longitude);
    // This stays the outcome when the platform has no geolocation service at all.
    Geolocation::Outcome outcome = Geolocation::ServiceOff;
    if (Geolocation *service = platformServices().geolocation.get())
        outcome = co_await service->currentPosition(Geolocation::High, 15s);
    // The state may have been destroyed during the wait; no member may be touched then.
    if (!self) co_return;

    if (const auto *found = std::get_if<Geolocation::Position>(&outcome)) {
        // Stored even if the map is not moved, since it is the device's place and not the chosen
        // one.
        m_ownPosition.emplace(found->latitude, found->longitude);
        const bool isOvertaken = before != std::pair(m_latitude, m_longitude); // dragged or typed meanwhile
        if (!isOvertaken) moveTo(*m_ownPosition);
    } else {
        const QString reason = reasonOf(std::get<Geolocation::Failure>(outcome));
        qDebug("Location error: %s", qPrintable(reason));
        Util::showSnackBar(qsTr("nocurrentlocation", {{"reason", reason}}));
        // Only while the first search is under way does a failure move the map, to a fixed
        // starting point.
        if (m_isLoading) moveTo({25.6866, -100.3161});
    }
    m_isLoading = m_isSearching = false;
    Q_EMIT searchChanged();
}

void BusinessMapsState::updatePosition(LatLng position)
{
    // Six decimals are about 11 cm of latitude. number() writes a decimal point in every locale,
    // which LatLng::parse() can read back.
    m_latitude = QString::number(position.latitude(), 'f', 6);
    m_longitude = QString::number(position.longitude(), 'f', 6);
    Q_EMIT changed();
}

void BusinessMapsState::moveToEnteredLocation()
{
    if (const std::optional<LatLng> entered = LatLng::parse(m_latitude, m_longitude)) moveTo(*entered);
}

void BusinessMapsState::moveTo(LatLng position)
{
    updatePosition(position);
    Q_EMIT animateCamera(position);
}
