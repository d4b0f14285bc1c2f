#include "catalogue/form/stock_question.h"
#include "core/translation_service.h"
#include "dialogs/dialogs.h"

using namespace Qt::StringLiterals;

QCoro::Task<bool> isAgreed(QString title, QString message)
{
    co_return co_await dialogs::ask({.title = title,
                                     .message = message,
                                     .iconName = u"warning"_s,
                                     .confirm = qsTr("save"),
                                     .suggestsCancel = true});
}
