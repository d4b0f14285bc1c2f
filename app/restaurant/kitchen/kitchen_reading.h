#pragma once
#include <QObject>
#include <QTimer>
#include <QtQml/qqmlregistration.h>

// Reads the kitchen display once a minute while it is shown: nobody announces the ticket of a device that has
// died while it sent it. A Timer in QML would count as motion all day.
class KitchenReading : public QObject {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(bool isShown READ isShown WRITE setShown NOTIFY isShownChanged)
public:
    explicit KitchenReading(QObject *parent = nullptr);

    bool isShown() const { return m_minute.isActive(); }
    void setShown(bool isShown);

Q_SIGNALS:
    void isShownChanged();

private:
    QTimer m_minute{this};
};
