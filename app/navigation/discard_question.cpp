#include "navigation/discard_question.h"
#include "core/pages/open_page.h"
#include "core/translation_service.h"
#include "core/unfinished_work.h"
#include "dialogs/dialogs.h"

using namespace Qt::StringLiterals;

QCoro::Task<bool> agreesToDiscard(OpenPage *page)
{
    const QVariant answer =
        co_await dialogs::childPopup(u"ConfirmSheet"_s, {{u"title"_s, qsTr("discardinput")},
                                                         {u"message"_s, page ? page->discardNote : QString()},
                                                         {u"suggestsCancel"_s, true},
                                                         {u"about"_s, QVariant::fromValue<QObject *>(page)}});
    co_return answer.toBool();
}

QString wordsOfLoss()
{
    QStringList words;
    if (UnfinishedWork::isUnderWay()) words += qsTr("stillunderway");
    if (UnfinishedWork::isUnsaved()) words += qsTr("unsavedislost");
    return words.join(u'\n');
}

QVariantMap warningOfLoss(QVariantMap question)
{
    if (!UnfinishedWork::exists()) return question;
    QStringList message{question[u"message"_s].toString(), wordsOfLoss()};
    message.removeAll(QString());
    question[u"message"_s] = message.join(u'\n');
    question[u"suggestsCancel"_s] = true;
    return question;
}
