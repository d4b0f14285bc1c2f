#include "onboarding/support/ticket_form.h"
#include "business/add_busines_provider.h"
#include "core/pages/this_page.h"
#include "onboarding/support/support.h"

TicketForm::TicketForm(QObject *parent) : QObject(parent)
{
    connect(support->topics(), &ListLoader::stateChanged, this, &TicketForm::subjectsChanged);
    if (!support->topics()->count()) support->SupportTopicList();
}

QStringList TicketForm::subjects()
{
    QStringList subjects;
    for (const Topic &topic : support->topics()->rows())
        subjects += topic.subject;
    return subjects;
}

QCoro::Task<void> TicketForm::send()
{
    const qsizetype row = subjects().indexOf(subject);
    if (row < 0) co_return;
    const QPointer self = this;
    if (co_await support->SupportTicket(business->id(), support->topics()->rows()[row], description) && self)
        ThisPage::close(this, true);
}
