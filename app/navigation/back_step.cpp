#include "navigation/back_step.h"
#include "core/translation_service.h"
#include "dialogs/dialogs.h"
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

// Its companion is part of a page.
static bool holdsInput(const OpenPage *page)
{
    const auto *inPanel = qobject_cast<const PanelPage *>(page);
    return page->holdsUnsavedInput() ||
           (inPanel && inPanel->masterCompanion && inPanel->masterCompanion->holdsUnsavedInput());
}

// The arrow of a root lies in the other pane, and closes pages that the user may not have meant.
static bool costsInputOfOthers(const OpenPage *from, const OpenPage *page)
{
    if (page != from) return holdsInput(page);
    return page == panelNavProvider->moduleRoot() &&
           std::ranges::any_of(panelNavProvider->stack(), holdsInput);
}

static QCoro::Task<void> closeIfAgreed(QPointer<OpenPage> page)
{
    const QVariantMap question{{QStringLiteral("title"), qsTr("discardinput")}};
    if ((co_await dialogs::childPopup(QStringLiteral("ConfirmSheet"), question)).toBool() && page)
        page->close();
}

void BackStep::go(OpenPage *from)
{
    OpenPage *page = pageToClose(from);
    if (!page)
        offerToLeave();
    else if (costsInputOfOthers(from, page))
        closeIfAgreed(page);
    else
        page->close();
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
        if (!isEscape || !holdsInput(page)) dismiss(page);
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
