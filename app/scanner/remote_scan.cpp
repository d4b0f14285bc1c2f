#include "scanner/remote_scan.h"
#include "core/translation_service.h"
#include "dialogs/messages.h"
#include "server/live/chat_user_list_provider.h"
#include "server/record.h"

using namespace Qt::StringLiterals;
using namespace std::chrono_literals;

static void tellClosed(const QString &requestId)
{
    if (requestId.isEmpty()) return;
    liveChannel->socket()->send(u"prodoct_scan_close"_s, QJsonObject{{"request_id", requestId}});
}

QCoro::Task<RemoteScan::Outcome> RemoteScan::openProductScan(int business)
{
    const int asked = ++m_asked;
    const QJsonObject order{{"user_id", liveChannel->userId().toInt()}, {"business_id", business}};
    const QJsonValue answer = co_await liveChannel->socket()->ask(u"open_prodoct_scan"_s, order, 8s);
    const QString requestId = reading::value<QString>(answer["request_id"]);
    const QString words = reading::value<QString>(answer["message"]);
    if (answer.isUndefined()) co_return {false, qsTr("serversilent")};
    if (answer["status"] != true || requestId.isEmpty())
        co_return {false, words.isEmpty() ? qsTr("wentwrong") : words};

    // Whoever scans for a request that is no longer wanted is told so, instead of scanning for nobody.
    const bool isStillWanted = asked == m_asked;
    tellClosed(isStillWanted ? std::exchange(m_requestId, requestId) : requestId);
    co_return {true, words};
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
    tellClosed(std::exchange(m_requestId, {}));
}

void RemoteScan::receive(const QJsonObject &result)
{
    const QString barcode = reading::value<QString>(result["barcode"]);
    const bool isAwaited =
        !m_requestId.isEmpty() && reading::value<QString>(result["request_id"]) == m_requestId;
    if (isAwaited && !barcode.isEmpty()) Q_EMIT scanned(barcode);
}
