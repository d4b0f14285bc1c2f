#pragma once
#include "testing/test_window.h"
#include "testing/testing.h"
#include <QQuickItem>

// The form in which an owner registers a business.
inline void awaitRegistration(TestWindow &window)
{
    QTRY_VERIFY(window.find("Shop Details") &&
                window.activeFocusItem()->property("cursorPosition").isValid());
}

// From the introduction to a form that can be saved.
inline void fillRegistration(TestWindow &window)
{
    QVERIFY(window.click("Start Now"));
    awaitRegistration(window);
    for (const char *text : {"27abcps1234f1z5", "Chai point", "MG road", "", ""}) {
        window.type(text);
        window.press(Qt::Key_Return);
    }
    window.press(Qt::Key_Down);
    QVERIFY(window.click("Dairy"));
    if (!window.find("Done") || !window.click("Done")) window.press(Qt::Key_Escape);
    QTRY_VERIFY(!window.find("Supermarket") && window.find("Dairy"));
}
