#include "navigation/back_step.h"
#include "dialogs/sheet.h"
#include "dialogs/top_sheet.h"
#include "navigation/discard_question.h"
#include "navigation/kept_keys.h"
#include "navigation/panel_navigation_provider.h"

static std::function<void()> offerToLeave = [] {};
static QHash<QString, std::function<bool()>> locks;

static bool isLocked(const OpenPage *page)
{
    const auto lock = locks.value(page->name());
    return lock && lock();
}

// Null: there is no step to take.
static OpenPage *pageToClose(OpenPage *from)
{
    if (const auto *page = qobject_cast<PanelPage *>(from)) {
        if (page->layer() == PanelPage::Base) return nullptr;
        if (page->layer() == PanelPage::Home || page->layer() == PanelPage::Companion)
            from = panelNavProvider->top();
    }
    return from && !isLocked(from) ? from : nullptr;
}

// Its companion is part of a page, and a root takes the pages over it along.
static bool holdsInput(const OpenPage *page)
{
    const auto *inPanel = qobject_cast<const PanelPage *>(page);
    return page->holdsUnsavedInput() ||
           (inPanel && inPanel->masterCompanion && inPanel->masterCompanion->holdsUnsavedInput()) ||
           (page == panelNavProvider->moduleRoot() &&
            std::ranges::any_of(panelNavProvider->stack(), holdsInput));
}

static QCoro::Task<void> closeIfAgreed(QPointer<OpenPage> page)
{
    if (co_await agreesToDiscard(page) && page) page->close();
}

static void leave(OpenPage *page)
{
    if (qobject_cast<Sheet *>(page) || !holdsInput(page))
        page->close();
    else
        closeIfAgreed(page);
}

void BackStep::go(OpenPage *from)
{
    if (OpenPage *page = pageToClose(from))
        leave(page);
    else
        offerToLeave();
}

// Leaves a page the way it would be left by hand, if it may be.
static void dismiss(OpenPage *page)
{
    const auto *sheet = qobject_cast<Sheet *>(page);
    if (QObject *cancel = page->cancelButton) {
        if (cancel->property("enabled").toBool()) QMetaObject::invokeMethod(cancel, "clicked");
    } else if (!sheet || sheet->barrierDismissible) {
        leave(page);
    }
}

// At once: the next customer's code may have come already.
void BackStep::pressBeneath(int key)
{
    pressAgain(QKeyEvent(QEvent::KeyPress, key, {}));
}

void BackStep::take(QObject *keyEvent, OpenPage *from)
{
    const int key = keyEvent->property("key").toInt();
    const bool isForBill = key == Qt::Key_F9 || (key == Qt::Key_F2 && qobject_cast<Sheet *>(from));
    if (isForBill && from && !keyEvent->property("isAutoRepeat").toBool() && endFirst(from))
        return pressBeneath(key);
    const bool isEscape = key == Qt::Key_Escape;
    const bool isAltLeft = key == Qt::Key_Left && keyEvent->property("modifiers").toInt() == Qt::AltModifier;
    if (!isEscape && !isAltLeft && key != Qt::Key_Back) return;
    keyEvent->setProperty("accepted", true);
    if (keyEvent->property("isAutoRepeat").toBool()) return;

    if (OpenPage *page = pageToClose(from)) {
        const bool keepsSheet = isEscape && qobject_cast<Sheet *>(page) && page->holdsUnsavedInput();
        if (!keepsSheet) dismiss(page);
    } else if (!isEscape) {
        offerToLeave();
    }
}

void BackStep::onLeave(std::function<void()> offer)
{
    offerToLeave = std::move(offer);
}

void BackStep::lock(const QString &page, std::function<bool()> isLocked)
{
    locks.insert(page, std::move(isLocked));
}
