#include "scanner/remote_scan.h"
#include "core/translation_service.h"
#include "dialogs/messages.h"
#include "server/live/chat_user_list_provider.h"

using namespace Qt::StringLiterals;
using namespace std::chrono_literals;

QCoro::Task<RemoteScan::Outcome> RemoteScan::openProductScan(int business)
{
    const int asked = ++m_asked;
    const QJsonObject order{{"user_id", chatUserListProvider->userId().toInt()}, {"business_id", business}};
    const QJsonValue answer = co_await chatUserListProvider->socket()->ask(u"open_prodoct_scan"_s, order, 8s);
    const QString requestId = answer["request_id"].toString();
    if (answer["status"] != true || requestId.isEmpty())
        co_return {false, answer["message"].toString(qsTr("serversilent"))};

    const bool isStillWanted = asked == m_asked;
    closeScan(); // whoever scans for an earlier request is told so, instead of scanning for nobody
    m_requestId = requestId;
    if (!isStillWanted) closeScan();
    co_return {true, answer["message"].toString()};
}

void RemoteScan::open(int business)
{
    openProductScan(business).then([](const Outcome &outcome) {
        if (!outcome.message.isEmpty()) Util::showSnackBar(outcome.message);
    });
}

void RemoteScan::closeScan()
{
    ++m_asked;
    if (m_requestId.isEmpty()) return;
    chatUserListProvider->socket()->send(u"prodoct_scan_close"_s, QJsonObject{{"request_id", m_requestId}});
    m_requestId.clear();
}

void RemoteScan::receive(const QJsonObject &result)
{
    const QString barcode = result["barcode"].toString();
    if (!m_requestId.isEmpty() && result["request_id"] == m_requestId && !barcode.isEmpty())
        Q_EMIT scanned(barcode);
}
