#pragma once
#include "cart/scanning/bill_scanner.h"

// The state of ScannerArea: what its button switches on, and how long the camera stays on.
class ScannerActivation : public QObject {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(BillScanner *scanner READ scanner WRITE setScanner NOTIFY changed)
    Q_PROPERTY(bool scannerActive READ scannerActive NOTIFY changed) // this device's camera
public:
    using QObject::QObject;

    BillScanner *scanner() const { return m_scanner; }
    void setScanner(BillScanner *scanner);
    bool scannerActive() const { return m_active; }

    Q_INVOKABLE void activateScanner(); // for a sale in a wide window, the linked phone
    Q_INVOKABLE void switchOff();
    Q_INVOKABLE void detect(const QString &code);

Q_SIGNALS:
    void changed();

private:
    void startScannerInactivityTimer();

    QPointer<BillScanner> m_scanner;
    bool m_active = false;
    qint64 m_activeUntil = 0;
};
