#include "shell/main_screen/dynamic_link_handler.h"
#include "core/provider.h"
#include "dialogs/messages.h"
#include "platform/platform_services.h"
#include "server/live/chat_user_list_provider.h"
#include "server/session.h"
#include <QRegularExpression>
#include <QUrlQuery>

using namespace Qt::StringLiterals;

static constexpr Provider<DynamicLinkHandler> dynamicLinkHandler;

void DynamicLinkHandler::initialize()
{
    appContainer.read(dynamicLinkHandler);
}

DynamicLinkHandler::DynamicLinkHandler()
{
    const DeepLinks *links = platformServices().deepLinks.get();
    if (!links) return;
    connect(links, &DeepLinks::linkReceived, this, &DynamicLinkHandler::handleLinkData);
    handleLinkData(links->initialLink());
}

static bool isPhoneNumber(const QString &text)
{
    static const QRegularExpression number(QRegularExpression::anchoredPattern(u"\\+?[0-9]{7,15}"_s));
    return number.match(text).hasMatch();
}

// https://quorvan.example/chat?phone=9876543210 or quorvan://chat?phone=9876543210
void DynamicLinkHandler::handleLinkData(const QUrl &link)
{
    const bool isWebAddress = link.scheme() == "https"_L1 || link.scheme() == "http"_L1;
    const QString target = isWebAddress ? link.path().section(u'/', 1, 1) : link.host();
    const QString phone = QUrlQuery(link).queryItemValue(u"phone"_s, QUrl::FullyDecoded);
    if (target != "chat"_L1 || !isPhoneNumber(phone) || !Session::isOpen()) return;

    m_next = phone;
    if (!m_isLookingUp) lookUp();
}

// One at a time, and of those that come meanwhile only the last: a web page can send any number of links.
QCoro::Task<void> DynamicLinkHandler::lookUp()
{
    const QPointer self = this;
    m_isLookingUp = true;
    while (self && !m_next.isEmpty()) {
        const QString phone = std::exchange(m_next, {});
        utils::showsuccess(u"open chat "_s + phone);
        co_await liveChannel->checkUserExist(phone, ChatUserListProvider::Check::Quiet);
    }
    if (self) m_isLookingUp = false;
}
