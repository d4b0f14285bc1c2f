#include "stock/unit_master_list.h"
#include "core/translation_service.h"
#include "dialogs/dialogs.h"
#include "dialogs/messages.h"

using namespace Qt::StringLiterals;

static ListSource unitsOf(int business)
{
    return {.label = u"unit_list Api"_s,
            .path = u"bussiness/product/unit_list"_s,
            .parameters = {{u"business_id"_s, QString::number(business)}},
            .flag = "success"};
}

UnitMasterList::UnitMasterList() : BusinessList(unitsOf, WhenAsked)
{
    connect(this, &ListLoader::stateChanged, this, &UnitMasterList::pickOwnUnits);
}

void UnitMasterList::pickOwnUnits()
{
    QList<UniListDatum> own = rows();
    own.removeIf([](const UniListDatum &unit) { return !unit.isMapped(); });
    m_unitList.replaceRows(own);
}

static QString failureOf(const Reply &reply)
{
    if (reply.outcome() == Reply::NoAnswer) return qsTr("unitsnotsaved");
    return reply.failure(qsTr("unitsnotsaved"));
}

QCoro::Task<bool> UnitMasterList::setUnitMap(QList<int> unitIds)
{
    const QJsonObject choice{{u"business_id"_s, QString::number(selectedBusiness())},
                             {u"unit_ids"_s, reading::written(unitIds)}};
    const Loading loading = dialogs::showLoading();
    const Reply reply = co_await Api::request(u"bussiness_unit_mapp Api"_s, HttpMethod::post,
                                              u"bussiness_unit_mapp/upsert"_s, choice);
    if (reply.outcome() == Reply::Dropped) co_return false;

    const bool saved = reply.succeeded("success");
    Util::showSnackBar(saved ? qsTr("unitssaved") : failureOf(reply));
    if (saved || reply.outcome() == Reply::Uncertain) load();
    co_return saved;
}
