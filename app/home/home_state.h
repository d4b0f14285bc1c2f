#pragma once
#include <QCoroTask>
#include <QObject>
#include <QtQml/qqmlregistration.h>

// What can be shown of the selected business. It loads nothing unless the user asks: the main screen has.
class HomeState : public QObject {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(Body body READ body NOTIFY changed)
    Q_PROPERTY(bool refreshing READ refreshing NOTIFY changed)
    Q_PROPERTY(bool isOnlyWayOut READ isOnlyWayOut NOTIFY changed) // no page that it offers has the logout
public:
    enum Body {
        Waiting, // for the businesses, or for this device's rights
        NoBusiness,
        NoRights,    // they could not be read
        UnderReview, // or suspended
        NothingGranted,
        Content,
    };
    Q_ENUM(Body)

    explicit HomeState(QObject *parent = nullptr);

    Body body() const;
    bool refreshing() const { return m_refreshing; }
    bool isOnlyWayOut() const;
    Q_INVOKABLE void refresh() { reload(); } // businesses, catalogue, dues, bills, figures, missing rights

Q_SIGNALS:
    void changed();

private:
    QCoro::Task<void> reload();

    int m_refreshing = 0;
};
