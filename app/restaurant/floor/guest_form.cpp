#include "restaurant/floor/guest_form.h"
#include "core/pages/this_page.h"
#include "restaurant/floor/floor_changes.h"

QCoro::Task<void> GuestForm::seat(int tableId, int seats, QString label)
{
    const QPointer self = this;
    const ChangeOutcome outcome = co_await RestroAddGuest(tableId, seats, label);
    // Without an answer, too: the floor shows whether he sits, and one more Enter could seat him twice.
    if (self && outcome.kind != ChangeOutcome::NotDone)
        ThisPage::close(this, reading::value<int>(outcome.data[u"id"]));
}
