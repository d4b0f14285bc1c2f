#include "scanner/scan_sender.h"
#include "core/clock.h"
#include "core/translation_service.h"
#include "scanner/scan_requests.h"
#include "scanner/scan_sound.h"
#include "server/live/chat_user_list_provider.h"

using namespace Qt::StringLiterals;
using namespace std::chrono_literals;

static constexpr qint64 PauseAfterCode = 700, SameCodeAgain = 3000; // in ms

void ScanSender::detect(const QString &text)
{
    const QString code = text.trimmed();
    if (code.isEmpty()) return;
    const qint64 now = Clock::now();
    if (now < m_cooldownUntil || now < m_lastSentAt.value(code, -SameCodeAgain) + SameCodeAgain) return;
    m_lastSentAt.insert(code, now);
    m_cooldownUntil = now + PauseAfterCode;
    sendToOpener(code);
}

QCoro::Task<void> ScanSender::sendToOpener(QString code)
{
    if (code.isEmpty()) co_return;
    QString failure = qsTr("socketnotconnected");
    if (liveChannel->isConnected()) {
        tell(code, Sending, qsTr("sending"));
        playScanSound();
        const QPointer self = this;
        const QJsonObject scan{{"socket_id", QJsonValue::fromVariant(m_scanRequest["socket_id"])},
                               {"request_id", QJsonValue::fromVariant(m_scanRequest["request_id"])},
                               {"user_id", QJsonValue::fromVariant(m_scanRequest["user_id"])},
                               {"barcode", code}};
        const QJsonValue answer = co_await liveChannel->socket()->ask(u"prodoct_scan"_s, scan, 8s);
        if (!self) co_return;
        if (answer["status"] == true) {
            ++m_sentCount;
            co_return tell(code, Ok, qsTr("sent"));
        }
        if (answer.isObject()) scanRequests->end(QJsonObject::fromVariantMap(m_scanRequest)); // nobody waits
        failure =
            answer.isUndefined() ? qsTr("serversilent") : answer["message"].toString(qsTr("sendfailed"));
    }
    m_lastSentAt.remove(code); // it may come again at once
    tell(code, Failed, failure);
}

void ScanSender::tell(const QString &code, SendState state, const QString &text)
{
    m_lastBarcode = code;
    m_sendState = state;
    m_statusText = text;
    Q_EMIT changed();
}
