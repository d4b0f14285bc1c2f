#include "parties/picker/party_choice.h"
#include "navigation/panel_navigation_provider.h"
#include "navigation/responsive.h"
#include "navigation/root_navigator.h"

using namespace Qt::StringLiterals;

QCoro::Task<void> PartyChoice::pick(bool inPane)
{
    const QPointer self = this;
    const QString page = u"PartyListScreen"_s;
    const QVariantMap properties{{u"selectMode"_s, true},
                                 {u"showBackButton"_s, true},
                                 {u"showContactsTab"_s, true},
                                 {u"choice"_s, QVariant::fromValue(this)}};
    const Answer answer = inPane && !responsive->isMobile() ? panelNavProvider->push(page, properties)
                                                            : rootNavigator->push(page, properties);
    const QVariant party = co_await answer;
    if (self && party.isValid()) Q_EMIT chosen(party.value<PartyListDatum>());
}
