#include "components/fields/decimal_input_formatter.h"
#include "components/fields/digit_input_formatter.h"
#include "components/fields/search_pause.h"
#include "components/pickers/matching_rows.h"
#include "core/clock.h"
#include "dialogs/messages.h"
#include "testing/gnome_keys.h"
#include "testing/screen.h"
#include "testing/testing.h"
#include <QClipboard>
#include <QSignalSpy>
#include <QStandardItemModel>

using namespace Qt::StringLiterals;

class FieldsTest : public QObject {
    Q_OBJECT
private Q_SLOTS:
    void cleanup() { Clock::run(); }

    void decimals_data()
    {
        QTest::addColumn<bool>("accepted");
        for (const char *text : {"", "12", "12.", ".5", ".", "12.34", "007", "१२.५"})
            QTest::newRow(text) << true;
        for (const char *text : {"12.345", "1.2.3", "-5", "1e3", "1,5", " 1", "1\n"})
            QTest::newRow(text) << false;
    }

    void decimals()
    {
        QString text = QString::fromUtf8(QTest::currentDataTag());
        int position = 0;
        const bool accepted = DecimalInputFormatter().validate(text, position) == QValidator::Acceptable;
        QTEST(accepted, "accepted");
        QCOMPARE(QString::fromLatin1(text.toLatin1()), text); // no Hindi digit is left
    }

    void quantitiesAreWhole_data()
    {
        QTest::addColumn<int>("quantity"); // of 3
        QTest::addColumn<int>("warnings");
        QTest::addColumn<bool>("accepted"); // by an Enter at the end
        // "v" pastes 1.5, "<" is Backspace, "a" selects all.
        for (const char *typed : {"1.5", "0.5", "2,5", "0.250", "1.5.5", ".5", "v"})
            QTest::newRow(typed) << 3 << 1 << false;
        QTest::newRow("5") << 5 << 0 << true;
        QTest::newRow("05") << 5 << 0 << true;
        QTest::newRow("1.5<5") << 5 << 1 << true;
        QTest::newRow("1.5a7") << 7 << 1 << true;
        QTest::newRow("0") << 0 << 0 << true;
        QTest::newRow("1.5+") << 4 << 1 << true;
        QTest::newRow("roti") << 3 << 0 << true; // meant for the search field
        QTest::newRow("50+") << 50 << 1 << true; // there is no more
        QTest::newRow("510") << 3 << 1 << false; // and its last digit is no 0
        QTest::newRow("51<7") << 7 << 1 << true;
    }

    // Without its point, 1.5 would sell 15.
    void quantitiesAreWhole()
    {
        Screen screen(R"(
            QuantityStepper {
                property int times: 0
                quantity: 3
                hasMore: quantity < 50
                onTyped: typed => quantity = Math.min(typed, 50)
                onStepped: step => quantity += step
                onAccepted: times++
            })");
        QQuickItem *field = screen.rootObject();
        const QSignalSpy warnings(messages.operator->(), &Messages::toast);
        QGuiApplication::clipboard()->setText(u"1.5"_s);
        field->forceActiveFocus(Qt::TabFocusReason);
        QCoreApplication::processEvents();
        for (const QChar key : QString::fromUtf8(QTest::currentDataTag())) {
            if (key == u'v')
                QTest::keySequence(&screen, QKeySequence::Paste);
            else if (key == u'a')
                QTest::keySequence(&screen, QKeySequence::SelectAll);
            else
                QTest::keyClick(&screen, key == u'<' ? '\b' : key.toLatin1());
            QVERIFY(field->property("quantity").toInt() > 0); // a 0 is only the beginning of something
        }
        QTest::keyClick(&screen, Qt::Key_Return);
        QTEST(field->property("quantity").toInt(), "quantity");
        QTEST(int(warnings.size()), "warnings");
        QTEST(field->property("times").toInt() == 1, "accepted");
    }

    void aPastedCodeIsNoQuantity()
    {
        Screen screen("QuantityStepper { quantity: 3; onTyped: typed => quantity = typed }");
        const QSignalSpy warnings(messages.operator->(), &Messages::toast);
        screen.rootObject()->forceActiveFocus(Qt::TabFocusReason);
        for (const auto &code : {u"KIR-020"_s, u"890100000006"_s}) {
            QGuiApplication::clipboard()->setText(code);
            QTest::keySequence(&screen, QKeySequence::Paste);
            QCOMPARE(screen.rootObject()->property("quantity").toInt(), 3);
            QTest::keyClick(&screen, Qt::Key_Return);
        }
        QCOMPARE(warnings.size(), 2);
    }

    void aQuantityIsTypedOverAfterAClick()
    {
        Screen screen(R"(
            Item {
                QuantityStepper {
                    objectName: "stepper"
                    property int times: 0
                    width: 124
                    quantity: 3
                    whenEmpty: 1
                    hasMore: quantity < 20
                    onTyped: typed => quantity = Math.min(typed, 20)
                    onStepped: step => quantity += step
                    onAccepted: times++
                }
            })");
        QQuickItem *stepper = screen.item(u"stepper"_s);
        const auto quantity = [&] { return stepper->property("quantity").toInt(); };
        const QSignalSpy warnings(messages.operator->(), &Messages::toast);
        screen.click(stepper);
        screen.type(u"12"_s);
        QCOMPARE(quantity(), 12);
        QCOMPARE(warnings.size(), 0);
        screen.type(u"5"_s);
        QCOMPARE(quantity(), 3); // before all that
        QCOMPARE(warnings.size(), 1);
        screen.type(u".5"_s);
        QCOMPARE(quantity(), 3);
        screen.type(u"++-"_s);
        QCOMPARE(quantity(), 4);
        QTest::keyClick(&screen, Qt::Key_Backspace);
        QCOMPARE(quantity(), 1);

        QTest::keyPress(&screen, Qt::Key_Return);
        for (const bool isPress : {false, true, false, true})
            QTest::simulateEvent(&screen, isPress, Qt::Key_Return, {}, {}, true);
        QCOMPARE(stepper->property("times").toInt(), 1);
    }

    void anAmountIsTypedOverAfterAClick_data()
    {
        QTest::addColumn<QString>("text"); // of 266.75
        // "|" is a click behind it, "!" a tap there, "*" a double click on it, "<" a drag over its end.
        for (const auto &[hand, text] :
             {std::pair("|200", "200"), std::pair("!200", "200"), std::pair("||200", "200"),
              std::pair("<9", "266.79"), std::pair("*5", "5"), std::pair("|200.50|3", "3")})
            QTest::newRow(hand) << QString::fromLatin1(text);
    }

    void anAmountIsTypedOverAfterAClick()
    {
        Screen screen(R"(
            Item {
                HeadingTextFormField {
                    objectName: "due"
                    width: 300
                    leftPadding: 0
                    text: "266.75"
                    validator: DecimalInputFormatter {}
                }
            })");
        QQuickItem *due = screen.item(u"due"_s);
        due->forceActiveFocus();
        QMetaObject::invokeMethod(due, "selectAll"); // as a sheet does that asks for it
        const auto placeOf = [&](int digit) {
            QRectF place;
            QMetaObject::invokeMethod(due, "positionToRectangle", Q_RETURN_ARG(QRectF, place),
                                      Q_ARG(int, digit));
            return place.center().toPoint();
        };
        const QPoint behind = placeOf(6) + QPoint(100, 0);
        const auto send = [&](QEvent::Type type, Qt::MouseButtons held) {
            QMouseEvent event(type, behind, screen.mapToGlobal(behind), Qt::LeftButton, held, {});
            QCoreApplication::sendEvent(&screen, &event);
        };
        QPointingDevice *finger = QTest::createTouchDevice();
        for (const QChar step : QString::fromUtf8(QTest::currentDataTag())) {
            if (step == u'|') { // a busy machine tells it together with the next key
                send(QEvent::MouseButtonPress, Qt::LeftButton);
                send(QEvent::MouseButtonRelease, {});
            } else if (step == u'!') {
                QTest::touchEvent(&screen, finger).press(0, behind);
                QTest::touchEvent(&screen, finger).release(0, behind);
            } else if (step == u'*') {
                QTest::mouseDClick(&screen, Qt::LeftButton, {}, placeOf(0));
            } else if (step == u'<') {
                QTest::mousePress(&screen, Qt::LeftButton, {}, behind);
                QTest::mouseMove(&screen, placeOf(5));
                QTest::mouseRelease(&screen, Qt::LeftButton, {}, placeOf(5));
            } else {
                screen.type(step);
            }
        }
        QTEST(due->property("text").toString(), "text");
    }

    void aPriceTakesMoreDecimals()
    {
        DecimalInputFormatter price;
        price.setProperty("decimals", 6);
        int position = 0;
        for (const auto &[text, state] : {std::pair(u"0.000032"_s, QValidator::Acceptable),
                                          std::pair(u"0.0000321"_s, QValidator::Invalid)}) {
            QString typed = text;
            QCOMPARE(price.validate(typed, position), state);
        }
    }

    void phoneNumbersArePastedInAnyForm_data()
    {
        QTest::addColumn<QString>("kept"); // "": refused
        for (const char *text : {"9198765432", "+91 91987 65432", "091987-65432", "(0091) 9198765432",
                                 "919198765432", "९१९८७६५४३२"})
            QTest::newRow(text) << u"9198765432"_s;
        for (const char *text : {"91987654321", "+44 9198765432"})
            QTest::newRow(text) << u""_s;
        QTest::newRow("+91 919") << u"91919"_s;
    }

    void phoneNumbersArePastedInAnyForm()
    {
        DigitInputFormatter phone;
        phone.setProperty("dialCode", u"91"_s);
        QString text = QString::fromUtf8(QTest::currentDataTag());
        int position = int(text.size());
        const bool accepted = phone.validate(text, position) == QValidator::Acceptable;
        QTEST(accepted ? text : QString(u""_s), "kept");
        if (accepted) QCOMPARE(position, text.size());
    }

    void searchWaitsForAPause()
    {
        Clock::stopAt(0);
        SearchPause pause;
        QSignalSpy searches(&pause, &SearchPause::search);
        const auto lookAt = [&](qint64 time) {
            Clock::stopAt(time);
            pause.look();
        };

        pause.typed(u" pa "_s);
        QVERIFY(!pause.waiting());
        lookAt(500);
        QCOMPARE(searches.size(), 0);

        pause.typed(u"pan"_s);
        lookAt(899);
        QCOMPARE(searches.size(), 0);
        pause.typed(u" pane "_s);
        lookAt(1298);
        QCOMPARE(searches.size(), 0);
        QVERIFY(pause.waiting());
        lookAt(1299);
        QCOMPARE(searches.size(), 1);
        QCOMPARE(searches[0][0].toString(), u"pane"_s);
        QVERIFY(!pause.waiting());

        pause.typed(u"panee"_s);
        pause.typed(u"pa"_s);
        lookAt(5000);
        QCOMPARE(searches.size(), 1);
    }

    void matchesWhatIsTyped()
    {
        QStandardItemModel parties;
        for (const char *name : {"Asha 9826", "Ravi 7000", "asha 5098"})
            parties.appendRow(new QStandardItem(QString::fromUtf8(name)));
        MatchingRows matches;
        matches.setSourceModel(&parties);
        matches.setSearchRole(u"display"_s);
        const auto found = [&](const QString &query) {
            matches.setQuery(query);
            QStringList names;
            for (int row = 0; row < matches.rowCount(); ++row)
                names += matches.valueAt(row, u"display"_s).toString();
            return names;
        };
        QCOMPARE(found({}), QStringList());
        QCOMPARE(found(u"  "_s), QStringList());
        QCOMPARE(found(u" ASHA"_s), QStringList({u"Asha 9826"_s, u"asha 5098"_s}));
        QCOMPARE(found(u"98"_s), QStringList({u"Asha 9826"_s, u"asha 5098"_s}));
        QCOMPARE(found(u"x"_s), QStringList());
    }

    void keyboardGoesThroughAForm_data()
    {
        QTest::addColumn<bool>("onGnome");
        QTest::newRow("anywhere") << false;
        QTest::newRow("on GNOME") << true;
    }

    void keyboardGoesThroughAForm()
    {
        QFETCH(bool, onGnome);
        const auto gnome = onGnome ? std::make_unique<GnomeKeys>() : nullptr;
        Screen screen(R"(
            Form {
                property int times: 0
                onSubmitted: times++
                HeadingTextFormField {
                    objectName: "name"
                    function rule(text) { return text ? "" : "Enter a name" }
                }
                HeadingTextFormField { objectName: "price"; validator: DecimalInputFormatter {} }
                CustomeCheckbox { objectName: "tax"; label: "With tax"; onChanged: on => value = on }
                HeadingTextFormField { objectName: "note" }
                MyButton { objectName: "save"; text: "Save"; onClicked: parent.submit() }
            })");
        QQuickItem *name = screen.item(u"name"_s);
        const auto submitted = [&] { return screen.rootObject()->property("times").toInt(); };

        screen.click(screen.item(u"save"_s));
        QCOMPARE(submitted(), 0);
        QVERIFY(name->hasActiveFocus());
        QCOMPARE(name->property("error").toString(), u"Enter a name"_s);

        screen.type(u"Asha"_s);
        QCOMPARE(name->property("error").toString(), QString());
        QTest::keyClick(&screen, Qt::Key_Return);
        QVERIFY(screen.item(u"price"_s)->hasActiveFocus());
        screen.type(u"12.345x"_s);
        QCOMPARE(screen.item(u"price"_s)->property("text").toString(), u"12.34"_s);

        QTest::keyClick(&screen, Qt::Key_Tab);
        QTest::keyClick(&screen, Qt::Key_Space);
        QCOMPARE(screen.item(u"tax"_s)->property("value").toBool(), true);
        QTest::keyClick(&screen, Qt::Key_Backtab);
        screen.type(u"5"_s); // in place of what was there
        QCOMPARE(screen.item(u"price"_s)->property("text").toString(), u"5"_s);
        QTest::keyClick(&screen, Qt::Key_Tab);
        QTest::keyClick(&screen, Qt::Key_Return);
        QVERIFY(screen.item(u"note"_s)->hasActiveFocus());
        QTest::keyClick(&screen, Qt::Key_Return);
        QCOMPARE(submitted(), 1);

        QTest::keyClick(&screen, Qt::Key_Tab);
        QTest::keyClick(&screen, Qt::Key_Enter);
        QCOMPARE(submitted(), 2);
    }

    void aHeldKeyPressesOnce()
    {
        Screen screen(R"(
            Column {
                id: column
                property int pressed: 0
                CustomToggleSwitch { objectName: "switch"; onChanged: column.pressed++ }
                CustomeCheckbox { objectName: "box"; label: "With tax"; onChanged: column.pressed++ }
                MyButton { objectName: "button"; text: "Save"; onClicked: column.pressed++ }
            })");
        int presses = 0;
        for (const QString &name : {u"switch"_s, u"box"_s, u"button"_s})
            for (const Qt::Key key : {Qt::Key_Space, Qt::Key_Return}) {
                screen.item(name)->forceActiveFocus();
                QTest::keyPress(&screen, key);
                for (const bool isPress : {false, true, false, true})
                    QTest::simulateEvent(&screen, isPress, key, {}, {}, true);
                QTest::keyRelease(&screen, key);
                QCOMPARE(screen.rootObject()->property("pressed").toInt(), ++presses);
            }
    }

    void escapeClosesTheEditMenuFirst()
    {
        Screen screen(R"(Item { SearchFieldWidget { objectName: "search"; width: 300; text: "tea" } })");
        const QQuickItem *search = screen.item(u"search"_s);
        const auto menu = [&] { return search->findChild<QObject *>(u"editMenu"_s); };
        QTest::mouseClick(&screen, Qt::RightButton, {}, {150, 20});
        QTRY_VERIFY(menu() && menu()->property("opened").toBool());
        QTest::keyClick(&screen, Qt::Key_Escape);
        QTRY_VERIFY(!menu()->property("visible").toBool());
        QCOMPARE(search->property("text").toString(), u"tea"_s);
        QTest::keyClick(&screen, Qt::Key_Escape);
        QCOMPARE(search->property("text").toString(), QString());
    }

    void theEditMenuGoesWithTheKeyboard()
    {
        Screen screen(R"(
            Row {
                SearchFieldWidget { objectName: "search"; width: 300 }
                MyButton { objectName: "other"; text: "Save" }
            })");
        const QQuickItem *search = screen.item(u"search"_s);
        const auto isOpen = [&] {
            const auto *menu = search->findChild<QObject *>(u"editMenu"_s);
            return menu && menu->property("visible").toBool();
        };
        QTest::mouseClick(&screen, Qt::RightButton, {}, {150, 20});
        QTRY_VERIFY(isOpen());
        screen.item(u"other"_s)->forceActiveFocus();
        QTRY_VERIFY(!isOpen());
    }

    void pastedLineBreaksDontStayInOneLine()
    {
        Screen screen(R"(
            Column {
                id: form
                property string name
                HeadingTextFormField { objectName: "name"; text: form.name; onTextEdited: form.name = text }
            })");
        screen.click(screen.item(u"name"_s));
        screen.type(u"The "_s);
        QGuiApplication::clipboard()->setText(u"Corner \r\nShop\n"_s); // as from a spreadsheet
        QTest::keySequence(&screen, QKeySequence::Paste);
        QCOMPARE(screen.rootObject()->property("name").toString(), u"The Corner Shop"_s);
    }

    void aLongTextHasRulesAndFiveLines()
    {
        Screen screen(R"(
            Form {
                id: form
                property string address: "a"
                Inputtextwithlabeltext {
                    objectName: "address"
                    validator: RegularExpressionValidator { regularExpression: /[^#]*/ }
                    text: form.address
                    onTextEdited: form.address = text
                }
                HeadingTextFormField { objectName: "next" }
            })");
        QQuickItem *field = screen.item(u"address"_s);
        const auto address = [&] { return screen.rootObject()->property("address").toString(); };
        const auto addLines = [&](int lines) {
            while (lines--)
                QTest::keyClick(&screen, Qt::Key_Return, Qt::ShiftModifier);
            return field->implicitHeight();
        };

        screen.click(field);
        QTest::keyClick(&screen, Qt::Key_Home);
        screen.type(u"1#2#"_s);
        QCOMPARE(address(), u"12a"_s);
        QTest::keyClick(&screen, Qt::Key_Z, Qt::ControlModifier);
        QCOMPARE(address(), u"12a"_s);

        QTest::keyClick(&screen, Qt::Key_End);
        QTest::keyClick(&screen, Qt::Key_Left);
        const qreal four = addLines(3);
        const qreal five = addLines(1);
        QVERIFY(five > four);
        QCOMPARE(qRound(addLines(4)), qRound(five));
        const QRectF cursor = screen.activeFocusItem()->property("cursorRectangle").toRectF();
        QTRY_VERIFY(screen.activeFocusItem()->mapRectToItem(field, cursor).bottom() <= field->height());

        QTest::keyClick(&screen, Qt::Key_Return);
        QVERIFY(screen.item(u"next"_s)->hasActiveFocus());
        QCOMPARE(address(), u"12\n\n\n\n\n\n\n\na"_s);
        screen.rootObject()->setProperty("address", u"still bound"_s);
        QCOMPARE(field->property("text").toString(), u"still bound"_s);
    }

    void offersAreTakenWithKeysAndMouse()
    {
        Screen screen(R"(
            Column {
                property int chosen: -1
                AutoCompleteField {
                    objectName: "product"
                    width: 300
                    debounceMs: 0
                    onSearch: text => suggestions = [text + " Tikka", text + " Masala"]
                    onSelected: index => parent.chosen = index
                }
                HeadingTextFormField { objectName: "next" }
            })");
        QQuickItem *product = screen.item(u"product"_s);
        const auto text = [&] { return product->property("text").toString(); };
        const auto shown = [&] {
            return product->findChild<QObject *>(u"offers"_s)->property("opened").toBool();
        };

        screen.click(product);
        screen.type(u"Paneer"_s);
        QTRY_VERIFY(shown());
        QTest::keyClick(&screen, Qt::Key_Down);
        QTest::keyClick(&screen, Qt::Key_Down);
        QTest::keyClick(&screen, Qt::Key_Return);
        QCOMPARE(text(), u"Paneer Masala"_s);
        QCOMPARE(screen.rootObject()->property("chosen").toInt(), 1);
        QTRY_VERIFY(!shown());

        screen.type(u"x"_s);
        QTRY_VERIFY(shown());
        QTest::mouseClick(&screen, Qt::LeftButton, {},
                          product->mapToScene({50, product->height() + 20}).toPoint());
        QCOMPARE(text(), u"Paneer Masalax Tikka"_s);

        screen.type(u"y"_s);
        QTRY_VERIFY(shown());
        screen.resize(500, 600); // the field may be elsewhere then
        QTRY_VERIFY(!shown());

        screen.type(u"z"_s);
        QTRY_VERIFY(shown());
        QTest::keyClick(&screen, Qt::Key_Tab);
        QTRY_VERIFY(!shown());
        QVERIFY(screen.item(u"next"_s)->hasActiveFocus());
    }
};

QUORVAN_TEST(FieldsTest)
#include "tst_fields.moc"
