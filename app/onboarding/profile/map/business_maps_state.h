#pragma once
#include "onboarding/profile/map/lat_lng.h"
#include <QCoroTask>
#include <QObject>

// Where a business lies: at first where the device is, then as the map is dragged or the numbers are typed.
class BusinessMapsState : public QObject {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(bool isLoading MEMBER m_isLoading NOTIFY searchChanged) // the first position is not there yet
    Q_PROPERTY(bool isSearching MEMBER m_isSearching NOTIFY searchChanged)
    Q_PROPERTY(bool hasOwnPosition READ hasOwnPosition NOTIFY searchChanged)
    Q_PROPERTY(LatLng ownPosition READ ownPosition NOTIFY searchChanged)
    Q_PROPERTY(QString latitude MEMBER m_latitude NOTIFY changed) // as typed
    Q_PROPERTY(QString longitude MEMBER m_longitude NOTIFY changed)
public:
    using QObject::QObject;

    bool hasOwnPosition() const { return m_ownPosition.has_value(); }
    LatLng ownPosition() const { return m_ownPosition.value_or(LatLng()); }

    Q_INVOKABLE void determinePosition() { locate(); } // a later one that fails leaves the map where it is
    Q_INVOKABLE void updatePosition(LatLng position);
    Q_INVOKABLE void moveToEnteredLocation(); // what is no position is ignored

Q_SIGNALS:
    void changed();
    void searchChanged();
    void animateCamera(LatLng position);

private:
    QCoro::Task<void> locate();
    void moveTo(LatLng position);

    bool m_isLoading = true;
    bool m_isSearching = false;
    std::optional<LatLng> m_ownPosition;
    QString m_latitude;
    QString m_longitude;
};
