/*
 * Turns the card on screen into a picture file and puts an invitation on the clipboard. The card
 * is grabbed first and the user asked for a place after that; the clipboard comes last, so
 * cancelling or a failed write leaves it as it was. The result is true only when the file was
 * saved.
 */
#include "settings/add_customer_provider.h"
#include "core/deployment.h"
#include "core/translation_service.h"
#include "dialogs/messages.h"
#include "platform/platform_services.h"
#include "server/raised.h"
#include <QClipboard>
#include <QCoroSignal>
#include <QGuiApplication>
#include <QQuickItemGrabResult>

using namespace Qt::StringLiterals;

static constexpr auto invitation =
    u8R"(Scan my Pellora Profile QR and connect with me instantly! Whether you want to chat, call, explore what I do, or check my business/services — everything is just one scan away. Just scan it and connect with me instantly on India’s all-in-one smart app.

With Pellora, you get the power of:
💬 Messaging made simple
📞 HD Audio & Video Calls
📒 Tessam Book for payments & tracking
🏪 Business Listing & Product Showcase
🛠 Services & Local Solutions
📈 Smart business growth tools
🔔 Quick updates, statuses & more

I’m using Pellora to manage both personal connections and business communication, and it has made life easier, faster, and smarter.

Scan the QR & let’s connect on %1 — Your all-in-one Indian app, made with ❤️)";

void AddCustomerProvider::setShareCard(QQuickItem *card)
{
    m_shareCard = card;
    Q_EMIT changed();
}

QCoro::Task<bool> AddCustomerProvider::captureAndShare()
{
    const auto &dialogs = platformServices().fileDialogs;
    if (m_isSharing || !m_shareCard || !dialogs) co_return false;

    // Lasts until the coroutine ends, across both waits, so a second call meanwhile is turned away
    // above.
    const Raised sharing(this, &AddCustomerProvider::m_isSharing, &AddCustomerProvider::changed);
    // Three times the card's size on screen: 300 by 400 becomes 900 by 1200.
    const auto picture = m_shareCard->grabToImage((m_shareCard->size() * 3).toSize());
    if (!picture) co_return false;
    // The grab is finished later, when the scene is rendered; there is no image before ready.
    co_await qCoro(picture.get(), &QQuickItemGrabResult::ready);

    const QString file = co_await dialogs->saveFile(qsTr("saveqrcode"), u"Quorvan QR.png"_s);
    if (file.isEmpty()) co_return false;
    if (!picture->image().save(file)) {
        utils::showWarning(qsTr("notsaved"));
        co_return false;
    }
    QGuiApplication::clipboard()->setText(
        QString::fromUtf8(invitation).arg(Deployment::text(u"downloadPage"_s)));
    utils::showsuccess(qsTr("qrcodesaved"));
    co_return true;
}
