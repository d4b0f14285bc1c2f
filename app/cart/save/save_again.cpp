#include "cart/save/save_again.h"
#include "core/translation_service.h"
#include "dialogs/dialogs.h"
#include "dialogs/troubles.h"

using namespace Qt::StringLiterals;

static QString goodsOf(const BillDraft &draft)
{
    QStringList goods;
    for (const DraftLine &line : draft.billItems())
        for (const int batchId : line.places()) {
            const QString unit = batchId ? line.batch(batchId)->selectedUnit : line.unitName();
            goods += u"%1 %2 × %3"_s.arg(QString::number(draft.quantityAt({line.stockId, batchId})), unit,
                                         line.record().fullName());
        }
    return goods.join(u", "_s);
}

QCoro::Task<bool> asksToSaveAgain(QPointer<BillDraft> draft, QString why, bool byF9)
{
    const QString goods = goodsOf(*draft),
                  next = goods.isEmpty() ? QString() : qsTr("nextbill"); // none: a return
    const QVariant answer = co_await dialogs::answerTo({.title = qsTr("saveagainquestion"),
                                                        .message = why,
                                                        .iconName = u"warning"_s,
                                                        .confirm = qsTr("saveagain"),
                                                        .alternative = next,
                                                        .comesByItself = true,
                                                        .isSave = byF9,
                                                        .about = draft});
    if (draft && !goods.isEmpty() && answer == next) {
        troubles->remind(qsTr("goodsnotsaved", {{u"goods"_s, goods}}));
        draft->clear();
    }
    co_return answer == true && !draft.isNull();
}
