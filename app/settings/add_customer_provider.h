#pragma once
#include "core/provider.h"
#include <QCoroTask>
#include <QQuickItem>

class AddCustomerProvider;
inline constexpr Provider<AddCustomerProvider> ownCard;

// Passes on the card with the user's own QR code.
class AddCustomerProvider : public QObject {
    Q_OBJECT
    QML_NAMED_ELEMENT(OwnCard)
    QML_SINGLETON
    Q_PROPERTY(QQuickItem *shareCard READ shareCard WRITE setShareCard NOTIFY changed) // the card on screen
    Q_PROPERTY(bool isSharing READ isSharing NOTIFY changed)
public:
    QUORVAN_PROVIDED(AddCustomerProvider, ownCard)

    // The card is saved as a picture where the user wants it, and an invitation lies in the clipboard to go
    // with it.
    QCoro::Task<bool> captureAndShare();
    Q_INVOKABLE void share() { captureAndShare(); }

    QQuickItem *shareCard() const { return m_shareCard; }
    void setShareCard(QQuickItem *card);
    bool isSharing() const { return m_isSharing; }

Q_SIGNALS:
    void changed();

private:
    AddCustomerProvider() = default;

    QPointer<QQuickItem> m_shareCard;
    int m_isSharing = 0;
};
