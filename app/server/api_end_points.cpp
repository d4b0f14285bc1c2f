#include "server/api_end_points.h"
#include <QUrl>

using namespace Qt::StringLiterals;

PathId::PathId(const QString &id) : text(QString::fromLatin1(QUrl::toPercentEncoding(id))) {}

static QString report(const QString &path, const PathId &business, const PathId &year, const QString &period)
{
    return path + u"?business_id="_s + business.text + u"&year="_s + year.text + u'&' + period;
}

// clang-format off
QString ApiEndPoints::KitchenDisplayList(PathId business) { return u"pos/kot/kitchen-display?business_id="_s + business.text; }
QString ApiEndPoints::RestroTableList(PathId business) { return u"pos/tablelist?business_id="_s + business.text; }
QString ApiEndPoints::posdashborad(PathId business) { return u"bussiness/billing_analytics/"_s + business.text; }
QString ApiEndPoints::Foodmenu_labels(PathId business) { return u"menu_labels?business_id="_s + business.text; }
QString ApiEndPoints::Singlepermission(PathId device) { return u"permission/"_s + device.text; }
QString ApiEndPoints::possetting(PathId business) { return u"pos_settings?business_id="_s + business.text; }
QString ApiEndPoints::Kitchensettlebill(PathId session) { return u"pos/kot/session/"_s + session.text + u"/finalize"_s; }
QString ApiEndPoints::SettleBill(PathId order) { return u"bills/settle/"_s + order.text; }
QString ApiEndPoints::UPIList(PathId business) { return u"upi_ids?business_id="_s + business.text; }
QString ApiEndPoints::DeleteUPI(PathId upi) { return u"upi_ids/"_s + upi.text; }
QString ApiEndPoints::SetUPIDefault(PathId upi) { return u"upi_ids/"_s + upi.text + u"/default"_s; }
QString ApiEndPoints::MenulablesUpdate(PathId label) { return u"menu_labels/"_s + label.text; }
QString ApiEndPoints::DeleteGuest(PathId guest) { return u"pos/guestdelete/"_s + guest.text; }
QString ApiEndPoints::DeleteTable(PathId table) { return u"pos/table/"_s + table.text; }
// clang-format on

QString ApiEndPoints::sale_report(PathId business, PathId year, const QString &period)
{
    return report(u"bills/salereport"_s, business, year, period);
}

QString ApiEndPoints::purchase_report(PathId business, PathId year, const QString &period)
{
    return report(u"bills/purchase/report"_s, business, year, period);
}

QString ApiEndPoints::salereturn_report(PathId business, PathId year, const QString &period)
{
    return report(u"bills/salereturn/report"_s, business, year, period);
}

QString ApiEndPoints::purchasereturn_report(PathId business, PathId year, const QString &period)
{
    return report(u"bills/purchasereturn/report"_s, business, year, period);
}
