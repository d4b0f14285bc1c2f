#pragma once
#include "dialogs/messages.h"
#include "testing/test_window.h"
#include <QClipboard>
#include <QGuiApplication>
#include <QSignalSpy>

// Types fractions into the quantity field that has the keyboard, and pastes one. Gives those that have
// changed what is `shown`, or that were not refused with one message.
inline QStringList takenFractions(TestWindow &window, const std::function<QString()> &shown)
{
    QGuiApplication::clipboard()->setText(QStringLiteral("1.5"));
    const QString before = shown();
    QStringList taken;
    for (const char *typed : {"1.5", "0.5", "2,5", "0.250", "pasted"}) {
        const QSignalSpy refusals(messages.operator->(), &Messages::toast);
        const QString text = QString::fromLatin1(typed);
        if (text == QLatin1StringView("pasted"))
            window.press(Qt::Key_V, Qt::ControlModifier);
        else
            window.type(text);
        if (shown() != before || refusals.size() != 1) taken += text + u' ' + shown();
        window.press(Qt::Key_Return); // then another quantity can be typed
    }
    return taken;
}
