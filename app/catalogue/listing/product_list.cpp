/*
 * Describes the request for the whole catalogue of a business and shows a toast when a reply
 * carries a message.
 */
#include "catalogue/listing/product_list.h"
#include "dialogs/messages.h"

using namespace Qt::StringLiterals;

static ListSource catalogueOf(int business)
{
    return {.label = u"product_list Api"_s,
            .path = u"bussiness/product/list"_s,
            .parameters = {{u"limit"_s, u"all"_s}, {u"business_id"_s, business}, {u"type"_s, u"product"_s}},
            .flag = "success"};
}

ProductList::ProductList() : BusinessList(catalogueOf, WhenAsked)
{
    // The message only decides whether a toast is shown; its words come from failure().
    connect(this, &ListLoader::answered, this, [this](const Reply &reply) {
        if (!reply.message().isEmpty()) utils::showToast(failure());
    });
}
