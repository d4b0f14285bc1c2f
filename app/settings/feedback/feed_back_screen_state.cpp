/*
 * Sends the typed words with the stars, one sending at a time and never without words, and closes
 * the page once they are taken.
 */
#include "settings/feedback/feed_back_screen_state.h"
#include "account/auth_provider.h"
#include "core/pages/this_page.h"
#include "core/translation_service.h"
#include "dialogs/messages.h"
#include <QPointer>

QCoro::Task<void> FeedBackScreenState::send()
{
    Feedback *feedback = authProvider->feedback();
    if (feedback->isSubmittingFeedback()) co_return;
    if (m_text.isEmpty()) co_return Util::showSnackBar(qsTr("enterfeedback"));

    // The page may be gone before the answer comes.
    const QPointer self = this;
    const bool isTaken = co_await feedback->Submitreview(m_text, QString::number(m_rating, 'f', 1));
    if (isTaken && self) ThisPage::close(this);
}
