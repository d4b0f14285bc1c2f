#include "stock/menu_labels/menu_label_changes.h"
#include "core/translation_service.h"
#include "server/api_end_points.h"
#include "stock/menu_labels/menu_labels.h"
#include "stock/stock_list.h"

using namespace Qt::StringLiterals;

static void reloadLabels()
{
    menuLabels->refresh();
}

static void reloadLabelsAndStock()
{
    reloadLabels();
    stock->refresh();
}

QCoro::Task<ChangeOutcome> saveMenuLabel(const MenuLabelInput &label)
{
    QJsonObject body{{u"label_name"_s, label.labelName.trimmed()}};
    if (label.productIds) body.insert(u"product_ids"_s, reading::written(*label.productIds));
    const bool touchesProducts = label.id || (label.productIds && !label.productIds->isEmpty());
    return changeBusiness({.label = u"saveMenuLabel Api"_s,
                           .method = label.id ? HttpMethod::put : HttpMethod::post,
                           .path = label.id ? ApiEndPoints::MenulablesUpdate(label.id) : u"menu_labels"_s,
                           .body = body,
                           .failure = qsTr("menulabelnotsaved"),
                           .reload = touchesProducts ? reloadLabelsAndStock : reloadLabels});
}

QCoro::Task<ChangeOutcome> deleteMenuLabel(int labelId)
{
    return changeBusiness({.label = u"deleteMenuLabel Api"_s,
                           .method = HttpMethod::delete_,
                           .path = ApiEndPoints::MenulablesUpdate(labelId),
                           .failure = qsTr("menulabelnotdeleted"),
                           .apply = [labelId](const QJsonObject &) { menuLabels->model()->remove(labelId); },
                           .reload = reloadLabelsAndStock});
}
