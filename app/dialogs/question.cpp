#include "dialogs/question.h"
#include "dialogs/dialogs.h"

using namespace Qt::StringLiterals;

Answer dialogs::answerTo(const Question &question)
{
    QVariantMap properties{{u"title"_s, question.title},
                           {u"message"_s, question.message},
                           {u"iconName"_s, question.iconName},
                           {u"alternative"_s, question.alternative},
                           {u"prefersAlternative"_s, question.prefersAlternative},
                           {u"suggestsCancel"_s, question.suggestsCancel},
                           {u"comesByItself"_s, question.comesByItself}};
    if (question.about) properties[u"about"_s] = QVariant::fromValue(question.about);
    if (!question.confirm.isEmpty()) properties[u"confirm"_s] = question.confirm;
    if (question.confirmColor.isValid()) properties[u"confirmColor"_s] = question.confirmColor;
    if (question.isNews || !question.cancel.isEmpty()) properties[u"cancel"_s] = question.cancel;
    return question.mayBeDismissed ? openDialogs->showAdaptiveSheet(u"ConfirmSheet"_s, properties)
                                   : openDialogs->childPopup(u"ConfirmSheet"_s, properties);
}

QCoro::Task<bool> dialogs::ask(Question question)
{
    co_return co_await answerTo(question) == QVariant(true);
}
