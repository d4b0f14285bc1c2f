#include "navigation/dropped_typing.h"
#include "core/clock.h"
#include "core/translation_service.h"
#include "dialogs/messages.h"
#include <QGuiApplication>
#include <QPointer>
#include <QWindow>

static constexpr int timeToLook = 1000;    // ms
static constexpr int fromTapToKeys = 2000; // ms, which a hand may need

static QPointer<DroppedTyping> latest;

DroppedTyping::DroppedTyping(const KeptKeys &first, int time)
    : QObject(QGuiApplication::focusWindow()),
      m_keys(first),
      m_hasBegun(!first.isEmpty())
{
    if (latest) latest->end();
    latest = this;
    if (parent()) parent()->installEventFilter(this);
    awaitRest(time);
}

void DroppedTyping::begin(const KeptKeys &first)
{
    new DroppedTyping(first, timeToLook);
}

void DroppedTyping::beginBehindClick()
{
    (new DroppedTyping({}, fromTapToKeys))->m_isBehindClick = true;
}

void DroppedTyping::beginOnSheet(const QKeyEvent &key)
{
    const bool meansSale = key.key() == Qt::Key_F2, meansName = typesText(key) && key.key() != Qt::Key_Space;
    if (!meansSale && !meansName) return;
    KeptKeys first;
    first.keep(key);
    begin(first);
}

bool DroppedTyping::takes(const QKeyEvent &key)
{
    return latest && latest->drops(key);
}

bool DroppedTyping::isUnderWay()
{
    return latest;
}

void DroppedTyping::stop()
{
    if (latest) latest->end();
}

bool DroppedTyping::eventFilter(QObject *, QEvent *event)
{
    const bool isPress = event->type() == QEvent::MouseButtonPress || event->type() == QEvent::TouchBegin;
    if (isPress) end();
    return event->type() == QEvent::KeyPress && drops(static_cast<const QKeyEvent &>(*event));
}

bool DroppedTyping::drops(const QKeyEvent &key)
{
    if (!key.nativeScanCode()) return false; // a program's: it is meant as it is
    const bool isFirst = !std::exchange(m_hasBegun, true);
    const bool isMeant = isFirst && (m_isBehindClick ? key.key() == Qt::Key_F9 : !typesText(key));
    if (isMeant || Clock::now() > m_lastsUntil) return end(), false;
    if (isFirst && m_isBehindClick) utils::showWarning(qsTr("clickedtooearly"));
    m_keys.keep(key);
    if (key.key() != Qt::Key_Escape) awaitRest(timeToLook); // who wants to get out may press that often
    return true;
}

void DroppedTyping::awaitRest(int time)
{
    m_lastsUntil = Clock::now() + time;
    Clock::after(time + 1, [self = QPointer(this)] {
        if (self && Clock::now() > self->m_lastsUntil) self->end();
    });
}

void DroppedTyping::end()
{
    if (latest != this) return;
    latest.clear();
    if (parent()) parent()->removeEventFilter(this);
    deleteLater();
    const QString typed = m_keys.text();
    if (!typed.isEmpty()) utils::showWarning(qsTr("typeagain", {{"typed", typed}}));
}
