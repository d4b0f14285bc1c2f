#include "bills/tell_news.h"
#include "core/pages/open_page.h"
#include "core/translation_service.h"
#include "dialogs/dialogs.h"
#include "dialogs/top_sheet.h"
#include <QCoroTimer>

using namespace Qt::StringLiterals;
using namespace std::chrono_literals;

static bool isSomebodyAtWork()
{
    return OpenPage::anyHoldsUnsavedInput() || topSheet();
}

QCoro::Task<QVariant> tellNews(dialogs::Question news, std::function<bool()> isWanted)
{
    while (isWanted() && isSomebodyAtWork())
        co_await QCoro::sleepFor(500ms);
    if (!isWanted()) co_return QVariant();
    news.iconName = u"receipt_long"_s;
    news.confirm = qsTr("ok");
    news.isNews = true;
    co_return co_await dialogs::answerTo(news);
}
