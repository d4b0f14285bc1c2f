#include "catalogue/form/stock_question.h"
#include "core/translation_service.h"
#include "dialogs/dialogs.h"

using namespace Qt::StringLiterals;

QCoro::Task<bool> isAgreed(QString title, QString message)
{
    const QVariant agreed = co_await dialogs::childPopup(u"ConfirmSheet"_s, {{u"title"_s, title},
                                                                             {u"message"_s, message},
                                                                             {u"iconName"_s, u"warning"_s},
                                                                             {u"confirm"_s, qsTr("save")},
                                                                             {u"suggestsCancel"_s, true}});
    co_return agreed.toBool();
}
