#include "account/state_list.h"
#include "dialogs/messages.h"

using namespace Qt::StringLiterals;

StateList::StateList()
    : ServerList({.label = u"Statelistlist Api"_s,
                  .path = u"common/statelistlist"_s,
                  .parameters = {{u"country_id"_s, u"101"_s}},
                  .asForm = true,
                  .rows = "results"})
{
    connect(this, &ListLoader::answered, [this] { Util::showSnackBar(failure()); });
}
