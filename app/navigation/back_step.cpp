#include "navigation/back_step.h"
#include "core/pref_utils.h"
#include "dialogs/sheet.h"
#include "navigation/panel_navigation_provider.h"

static std::function<void()> offerToLeave = [] {};
static std::function<bool()> noBusiness = [] { return false; };

static bool isLockedIntro(const OpenPage *page)
{
    return page->name() == QStringLiteral("InvoiceIntroScreen") && !PrefUtils::getType() && noBusiness();
}

// Null: there is no step to take.
static OpenPage *pageToClose(OpenPage *from)
{
    if (const auto *page = qobject_cast<PanelPage *>(from)) {
        if (page->layer() == PanelPage::Base) return nullptr;
        if (page->layer() == PanelPage::Home) from = panelNavProvider->top();
    }
    return from && !isLockedIntro(from) ? from : nullptr;
}

void BackStep::go(OpenPage *from)
{
    if (OpenPage *page = pageToClose(from))
        page->close();
    else
        offerToLeave();
}

// Closes a page the way it would be closed by hand, if it may be.
static void dismiss(OpenPage *page)
{
    const auto *sheet = qobject_cast<Sheet *>(page);
    if (QObject *cancel = page->cancelButton) {
        if (cancel->property("enabled").toBool()) QMetaObject::invokeMethod(cancel, "clicked");
    } else if (!sheet || sheet->barrierDismissible) {
        page->close();
    }
}

void BackStep::take(QObject *keyEvent, OpenPage *from)
{
    const int key = keyEvent->property("key").toInt();
    const bool isEscape = key == Qt::Key_Escape;
    const bool isAltLeft = key == Qt::Key_Left && keyEvent->property("modifiers").toInt() == Qt::AltModifier;
    if (!isEscape && !isAltLeft && key != Qt::Key_Back) return;
    keyEvent->setProperty("accepted", true);
    if (keyEvent->property("isAutoRepeat").toBool()) return;

    if (OpenPage *page = pageToClose(from)) {
        if (!isEscape || !page->holdsUnsavedInput()) dismiss(page);
    } else if (!isEscape) {
        offerToLeave();
    }
}

void BackStep::onLeave(std::function<void()> offer)
{
    offerToLeave = std::move(offer);
}

void BackStep::hasNoBusiness(std::function<bool()> answer)
{
    noBusiness = std::move(answer);
}
