#include "navigation/discard_question.h"
#include "core/pages/open_page.h"
#include "core/translation_service.h"
#include "core/unfinished_work.h"
#include "dialogs/dialogs.h"

QCoro::Task<bool> agreesToDiscard(OpenPage *page)
{
    co_return co_await dialogs::ask({.title = qsTr("discardinput"),
                                     .message = page ? page->discardNote : UnfinishedWork::names(),
                                     .suggestsCancel = true,
                                     .about = page});
}

QString wordsOfLoss()
{
    QStringList words;
    if (UnfinishedWork::isUnderWay()) words += qsTr("stillunderway");
    if (UnfinishedWork::isUnsaved()) words += qsTr("unsavedislost");
    words += UnfinishedWork::names();
    words.removeAll(QString());
    return words.join(u'\n');
}

dialogs::Question warningOfLoss(dialogs::Question question)
{
    if (!UnfinishedWork::exists()) return question;
    QStringList message{question.message, wordsOfLoss()};
    message.removeAll(QString());
    question.message = message.join(u'\n');
    question.suggestsCancel = true;
    return question;
}
