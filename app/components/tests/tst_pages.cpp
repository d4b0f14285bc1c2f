/*
 * Tests how pages open, answer and close in three places: sheets, the window's own stack and the
 * panel stack beside the main screen. Small QML pages are registered once, and each test starts
 * from a fresh window with the main page holding the keyboard. Opening a page gives an Answer,
 * which is given when that page closes, so tests check it together with the names on the stack and
 * the item that has the focus. Other threads running through the tests are unsaved input, held or
 * surplus keys, and where the keyboard returns.
 */
#include "components/tests/test_page.h"
#include "core/clock.h"
#include "dialogs/dialogs.h"
#include "navigation/panel_navigation_provider.h"
#include "navigation/root_navigator.h"
#include "testing/test_window.h"
#include "testing/testing.h"
#include <QQuickItem>

using namespace Qt::StringLiterals;

// Stands in a page as its form's state and reaches the page only through itself: an emptied note
// takes the unsaved mark back, and a save closes the page it belongs to with the note as the
// answer, wherever that page lies by then.
class NoteState : public QObject {
    Q_OBJECT
public:
    Q_INVOKABLE void edit(const QString &note) { ThisPage::setUnsaved(this, !note.isEmpty()); }
    Q_INVOKABLE void save(const QString &note) { ThisPage::close(this, note); }
};

static const QString discardQuestion = u"Discard unsaved changes?"_s;

// Lists the pages from the bottom to the top, as in "Forward>Note"; an empty stack gives an empty
// string.
static QString names(const PageStack &pages)
{
    QStringList names;
    for (const PanelPage *page : pages.stack())
        names += page->name();
    return names.join(u'>');
}

static QString panel()
{
    return names(appContainer.read(panelNavProvider));
}

class PagesTest : public QObject {
    Q_OBJECT

    std::unique_ptr<TestWindow> window;

    // Tells pages apart by the object names given in their QML. Without a focused item the result
    // is empty, so a comparison fails instead of crashing.
    QString focused() const
    {
        return window->activeFocusItem() ? window->activeFocusItem()->objectName() : QString();
    }

    // Lets one test run in all three places. Any place other than "sheet" and "window" means the
    // panel.
    static Answer open(const QString &place, const QString &name, const QVariantMap &properties = {})
    {
        if (place == "sheet"_L1) return dialogs::childbottomsheet(name, properties);
        if (place == "window"_L1) return rootNavigator->push(name, properties);
        return panelNavProvider->push(name, properties);
    }

    // Keys are held rather than tapped, so a test that expects one page to close also proves that
    // the repeats don't close the next.
    void stepBack(const QString &by)
    {
        if (by == "arrow"_L1) QVERIFY(window->click(u"Back"_s));
        if (by == "Escape"_L1) window->hold(Qt::Key_Escape);
        if (by == "Back"_L1) window->hold(Qt::Key_Back);
        if (by == "Alt+Left"_L1) window->hold(Qt::Key_Left, Qt::AltModifier);
    }

    static void everywhere()
    {
        QTest::addColumn<QString>("place");
        for (const char *place : {"sheet", "window", "panel"})
            QTest::newRow(place) << place;
    }

private Q_SLOTS:
    void initTestCase()
    {
        // Must be registered before a page that imports Notes is built.
        qmlRegisterType<NoteState>("Notes", 1, 0, "NoteState");
        // The button builds a new map, array and function on each click. Two clicks for the same
        // bill thus pass equal content but never the same objects, which the double click test at
        // the end depends on.
        addPage(u"Main"_s, R"(
            PanelLayers {
                master: Qt.rect(0, 0, 300, height)
                detail: Qt.rect(300, 0, width - 300, height)
                Keys.onPressed: event => BackStep.take(event, PanelNavigationProvider.top)
                TextInput { objectName: "home"; text: "home"; focus: true }
                MyButton {
                    y: 100; text: "Open"
                    property int bill
                    onClicked: PanelNavigationProvider.push("Plain", {bill: {id: bill, lines: [1]}, label: () => ""})
                }
            })");
        addPage(u"Plain"_s, R"(
            FocusScope {
                property var bill; property var label; property QtObject draft
                implicitHeight: 200
                CustomAppBar { width: parent.width; leading: CustomBackButton {} }
                TextInput { objectName: "plain"; text: "plain"; y: 100; focus: true }
            })");
        // Offers both ways to close with an answer: Save goes through the C++ state, Skip calls
        // ThisPage from QML.
        addPage(u"Note"_s, R"(import Notes
            FocusScope {
                implicitHeight: 200
                NoteState { id: form; objectName: "state" }
                TextInput { id: note; objectName: "note"; width: 100; focus: true; onTextChanged: form.edit(text) }
                MyButton { y: 50; text: "Save"; onClicked: form.save(note.text) }
                MyButton { y: 120; text: "Skip"; onClicked: ThisPage.close("skipped") }
            })");
        // The draft belongs to this page and is lent to the picker beside it and to the price
        // sheet. Both have to go when this page goes. The companion and the width are set while
        // the page is still being completed.
        addPage(u"Editor"_s, R"(
            FocusScope {
                QtObject { id: draft; ThisPage.unsaved: line.length > 0 }
                TextInput { id: line; objectName: "editor"; width: 100; focus: true }
                MyButton { y: 50; text: "Price"; onClicked: Dialogs.childbottomsheet("Plain", {draft: draft}) }
                Component.onCompleted: {
                    PanelNavigationProvider.setMasterCompanion(PanelPageScope.page, "Picker", {draft: draft})
                    PanelNavigationProvider.setDetailWidthFor(PanelPageScope.page)
                }
            })");
        addPage(u"Picker"_s, R"(
            FocusScope {
                required property QtObject draft
                TextInput { objectName: "picker"; text: "picker"; focus: true; ThisPage.unsaved: text !== "picker" }
            })");
        addPage(u"Search"_s, "FocusScope { SearchFieldWidget { width: 200; focus: true } }");
        // The line takes the focus but is no tab stop itself; it lies between one button before it
        // and one inside it.
        addPage(u"Lines"_s, R"(
            Column {
                MyButton { objectName: "scan" }
                Item {
                    objectName: "line"; focus: true; width: 200; height: 60
                    MyButton { objectName: "price" }
                }
            })");
        // Closes before the call that opens it has come back, the earliest moment at which a page
        // can do so.
        addPage(u"Hasty"_s, "Item { Component.onCompleted: ThisPage.close('at once') }");
        addPage(u"Forward"_s, "Item { Component.onCompleted: PanelNavigationProvider.push('Note') }");
    }

    void init()
    {
        // Turns warnings from QML and the item models into failures, so a broken binding can't go
        // unnoticed behind a passing check.
        QTest::failOnWarning(QRegularExpression(u"\\.qml|QQml|QAbstractItemModel"_s));
        window = std::make_unique<TestWindow>(QSize(1200, 700));
        rootNavigator->push(u"Main"_s);
        // The tests compare the focus right after their first step, so they may begin only when
        // the main page has the keyboard.
        QTRY_COMPARE(focused(), u"home"_s);
    }

    void cleanup()
    {
        // Done here rather than at the end of the test that stops the clock, because a failing
        // test returns early.
        Clock::run();
        openDialogs->closeSheets();
        rootNavigator->reset();
        panelNavProvider->reset();
        window.reset();
    }

    void anOpeningPageArrangesItsOwnSurroundings()
    {
        panelNavProvider->push(u"Plain"_s);
        panelNavProvider->push(u"Editor"_s);
        QVERIFY(window->find(u"picker"_s));
        QVERIFY(panelNavProvider->hasMasterCompanion(panelNavProvider->current()));
        // The companion belongs to the page that asked for it, not to the one beneath it on the
        // same stack.
        QVERIFY(!panelNavProvider->hasMasterCompanion(panelNavProvider->stack().first()));
        QCOMPARE(panelNavProvider->detailPaneFixedWidth(), 380.0);
        QCOMPARE(focused(), u"editor"_s);

        panelNavProvider->masterCompanion()->close();
        QVERIFY(!panelNavProvider->hasMasterCompanion(panelNavProvider->current()));
        // The companion had taken the place of the master pane, which shows again once it is
        // closed.
        QVERIFY(window->find(u"home"_s));
    }

    void whatAnOpeningPageOpensLiesOverIt_data()
    {
        QTest::addColumn<bool>("beforeItsView");
        QTest::newRow("in the main screen") << false;
        QTest::newRow("before the main screen") << true;
    }

    void whatAnOpeningPageOpensLiesOverIt()
    {
        QFETCH(bool, beforeItsView);
        // Without the main screen there is no view for the panel when the page is pushed. The
        // stack must come out in the same order, with the opened page on top, once the screen is
        // built afterwards.
        if (beforeItsView) rootNavigator->reset();
        panelNavProvider->push(u"Forward"_s);
        if (beforeItsView) rootNavigator->push(u"Main"_s);
        QCOMPARE(panel(), u"Forward>Note"_s);
        QVERIFY(window->find(u"Save"_s));
        QCOMPARE(focused(), u"note"_s);
    }

    void anOpeningPageClosesOnlyItself_data() { everywhere(); }
    // The page beneath must neither be closed in its stead nor lose the keyboard for good.
    void anOpeningPageClosesOnlyItself()
    {
        QFETCH(QString, place);
        const Answer beneath = open(place, u"Plain"_s);
        QCOMPARE(await(open(place, u"Hasty"_s)), u"at once"_s);
        QVERIFY(!beneath.isGiven());
        QCOMPARE(focused(), u"plain"_s);
    }

    void aPageClosesItselfWhileTheMainScreenIsBuilt()
    {
        // Both pages are pushed while there is no main screen. When it is built, the lower one
        // closes itself from beneath the upper one, which has to keep its place and the keyboard.
        rootNavigator->reset();
        const Answer hasty = panelNavProvider->push(u"Hasty"_s);
        panelNavProvider->push(u"Plain"_s);
        rootNavigator->push(u"Main"_s);
        QCOMPARE(focused(), u"plain"_s);
        QCOMPARE(await(hasty), u"at once"_s);
        // The closed page may take a moment to leave the list of live ones, hence the waiting
        // comparison.
        QTRY_COMPARE(panelNavProvider->livePages()->rowCount(), 1);

        panelNavProvider->push(u"Note"_s);
        QCOMPARE(focused(), u"note"_s);
        panelNavProvider->reset();
        QCOMPARE(focused(), u"home"_s);
    }

    void aPageAnswersItsOpener_data() { everywhere(); }
    // The typed note counts as unsaved up to the moment of saving, yet closing with an answer asks
    // no question and leaves no mark behind.
    void aPageAnswersItsOpener()
    {
        QFETCH(QString, place);
        const Answer saved = open(place, u"Note"_s);
        window->type(u"milk"_s);
        QVERIFY(window->click(u"Save"_s));
        QCOMPARE(await(saved), u"milk"_s);
        QCOMPARE(focused(), u"home"_s);
        QVERIFY(!Pages::anyHoldsUnsavedInput());

        const Answer skipped = open(place, u"Note"_s);
        QVERIFY(window->click(u"Skip"_s));
        QCOMPARE(await(skipped), u"skipped"_s);
    }

    void aLateSaveClosesItsOwnPageUnderOthers_data() { everywhere(); }
    void aLateSaveClosesItsOwnPageUnderOthers()
    {
        QFETCH(QString, place);
        const Answer saved = open(place, u"Note"_s);
        // The state is a sibling of the focused field, so it is looked for from their common
        // parent. This has to happen before another page takes the focus.
        auto *state = window->activeFocusItem()->parent()->findChild<NoteState *>();
        const Answer above = open(place, u"Plain"_s);
        state->save(u"late"_s);
        // A second save on a page already closed must change neither the answer nor the page
        // above. It also relies on the state still existing right after the first save.
        state->save(u"twice"_s);
        QCOMPARE(await(saved), u"late"_s);
        QVERIFY(!above.isGiven());
        QCOMPARE(focused(), u"plain"_s);
        // One Escape leads home, which shows that only the upper page was left.
        window->press(Qt::Key_Escape);
        QCOMPARE(focused(), u"home"_s);
    }

    void backClosesWhatItLiesIn_data()
    {
        QTest::addColumn<QString>("place");
        QTest::addColumn<int>("width");
        QTest::addColumn<QString>("by");
        for (const char *place : {"sheet", "window"}) {
            QTest::addRow("%s, narrow, arrow", place) << place << 400 << "arrow";
            for (const char *by : {"arrow", "Escape", "Back", "Alt+Left"})
                QTest::addRow("%s, %s", place, by) << place << 1200 << by;
        }
    }

    void backClosesWhatItLiesIn()
    {
        QFETCH(QString, place);
        QFETCH(int, width);
        QFETCH(QString, by);
        window->resize(width, 700);
        QTRY_COMPARE(window->rootObject()->width(), width);
        // The note lies in the panel as the next thing a held key could close. It is empty, so no
        // question would stop that.
        panelNavProvider->push(u"Note"_s);
        const Answer answer = open(place, u"Plain"_s);
        stepBack(by);
        QVERIFY(answer.isGiven());
        QCOMPARE(panel(), u"Note"_s);
        QCOMPARE(focused(), u"note"_s);
    }

    void theOnlyPageOfTheWindowStays()
    {
        // With nothing beneath it the page offers no arrow, and Escape must not leave the window
        // empty.
        rootNavigator->replaceAll(u"Plain"_s);
        QVERIFY(!window->find(u"Back"_s));
        window->press(Qt::Key_Escape);
        QVERIFY(window->find(u"plain"_s));
    }

    void aPageAsksBeforeItsInputGoes_data()
    {
        QTest::addColumn<QString>("place");
        QTest::addColumn<int>("width");
        QTest::addColumn<QString>("by");
        for (const char *place : {"window", "panel"}) {
            QTest::addRow("%s, narrow, arrow", place) << place << 400 << "arrow";
            for (const char *by : {"Escape", "Back", "Alt+Left"})
                QTest::addRow("%s, %s", place, by) << place << 1200 << by;
        }
    }

    void aPageAsksBeforeItsInputGoes()
    {
        QFETCH(QString, place);
        QFETCH(int, width);
        QFETCH(QString, by);
        window->resize(width, 700);
        QTRY_COMPARE(window->rootObject()->width(), width);
        // The test object itself is named as the holder of the input, so a page without a form can
        // be made to ask. The mark is set on the top page of the chosen stack.
        const Answer answer = open(place, u"Plain"_s);
        (place == "window"_L1 ? rootNavigator->current() : panelNavProvider->current())
            ->setUnsaved(this, true);
        stepBack(by);
        QVERIFY(window->find(discardQuestion) && !answer.isGiven());
        // Return on the question must not discard anything: it only puts the question away, and
        // the page stays without an answer.
        window->press(Qt::Key_Return); // one too many
        QTRY_VERIFY(!window->find(discardQuestion));
        QVERIFY(!answer.isGiven());

        stepBack(by);
        QVERIFY(window->click(u"Yes"_s));
        // A page that is left, not saved, answers with an invalid value.
        QVERIFY(!await(answer).isValid());
    }

    void aFilledSheetIsOnlyLeftOnPurpose_data()
    {
        QTest::addColumn<QString>("by");
        QTest::addColumn<bool>("closes");
        QTest::newRow("Escape") << "Escape" << false;
        for (const char *by : {"arrow", "Back", "Alt+Left"})
            QTest::newRow(by) << by << true;
    }

    // A sheet with input never asks. A click beside it and Escape happen too easily and are
    // ignored, while the arrow and the back keys close it at once.
    void aFilledSheetIsOnlyLeftOnPurpose()
    {
        QFETCH(QString, by);
        const Answer answer = dialogs::childbottomsheet(u"Plain"_s);
        ThisPage::of(window->activeFocusItem())->setUnsaved(this, true);
        window->clickAt({1190, 690}); // beside the sheet
        QVERIFY(!answer.isGiven());
        stepBack(by);
        QTEST(answer.isGiven(), "closes");
        QVERIFY(!window->find(discardQuestion));
    }

    void inputIsUnsavedUntilItIsTakenBack_data() { everywhere(); }
    void inputIsUnsavedUntilItIsTakenBack()
    {
        QFETCH(QString, place);
        const Answer answer = open(place, u"Note"_s);
        QVERIFY(!Pages::anyHoldsUnsavedInput());
        window->type(u"x"_s);
        QVERIFY(Pages::anyHoldsUnsavedInput());
        // The field is empty again, which clears the mark; Escape then closes the page without a
        // question.
        window->press(Qt::Key_Backspace);
        window->press(Qt::Key_Escape);
        QVERIFY(answer.isGiven());
    }

    void theQuestionGoesWithAPageThatIsSavedMeanwhile()
    {
        const Answer saved = panelNavProvider->push(u"Note"_s);
        auto *state = window->activeFocusItem()->parent()->findChild<NoteState *>();
        window->type(u"x"_s);
        window->press(Qt::Key_Escape);
        QVERIFY(window->find(discardQuestion));
        // Once the page is saved there is nothing left to discard, so its question must go as well
        // instead of waiting for a choice.
        state->save(u"late"_s);
        QTRY_VERIFY(!window->find(discardQuestion));
        QCOMPARE(await(saved), u"late"_s);
    }

    void aHiddenPageStillHoldsItsInput()
    {
        panelNavProvider->push(u"Editor"_s);
        window->type(u"x"_s);
        panelNavProvider->push(u"Plain"_s);
        window->press(Qt::Key_Escape);
        // The first Escape closes the page on top. The second reaches the editor, which stays
        // because its line is unsaved.
        window->press(Qt::Key_Escape);
        QCOMPARE(panel(), u"Editor"_s);
        rootNavigator->push(u"Plain"_s);
        QVERIFY(Pages::anyHoldsUnsavedInput());
        // A reset drops the input without asking, and with it the mark.
        panelNavProvider->reset();
        QVERIFY(!Pages::anyHoldsUnsavedInput());
    }

    void theInputOfACompanionIsItsPages()
    {
        panelNavProvider->push(u"Editor"_s);
        // The click moves the keyboard to the companion, so that the input lies there and not in
        // the editor. Escape must still ask before the editor goes.
        QVERIFY(window->click(u"picker"_s));
        window->type(u"x"_s);
        window->press(Qt::Key_Escape);
        QVERIFY(window->find(discardQuestion));
        QCOMPARE(panel(), u"Editor"_s);
    }

    void aRootsArrowAsksBeforeItDropsTheInputBesideIt()
    {
        panelNavProvider->setRoot(u"Plain"_s);
        const Answer note = panelNavProvider->push(u"Note"_s);
        window->type(u"x"_s);
        QVERIFY(window->click(u"Back"_s));
        QVERIFY(window->find(discardQuestion));
        window->press(Qt::Key_Escape);
        // Lets a closing that is still pending take place, so that the check can see whether the
        // note was dropped after all.
        QCoreApplication::processEvents();
        QCOMPARE(panel(), u"Note"_s);

        QVERIFY(window->click(u"Back"_s));
        // Agreeing takes away both the note, which ends without an answer, and the root whose
        // arrow was used.
        QVERIFY(window->click(u"Yes"_s));
        QVERIFY(!await(note).isValid());
        QVERIFY(!panelNavProvider->moduleRoot());
    }

    void aHeldEscapeLeavesTheSearchBeneathAlone()
    {
        panelNavProvider->push(u"Search"_s);
        window->type(u"tea"_s);
        dialogs::childbottomsheet(u"Plain"_s);
        // The first press closes the sheet, and the keyboard falls back to the search field. The
        // repeats that follow must not clear it.
        window->hold(Qt::Key_Escape);
        QCOMPARE(window->activeFocusItem()->property("text"), u"tea"_s);
    }

    void theKeyboardReturnsAfterASaveWithAWait_data() { everywhere(); }
    void theKeyboardReturnsAfterASaveWithAWait()
    {
        QFETCH(QString, place);
        for (const QString &beneath : {u"panel"_s, u"sheet"_s}) {
            open(beneath, u"Plain"_s);
            // Nothing may open beneath an open sheet, so over a sheet the note is a sheet too.
            // With "window", the note goes to the window over the panel page, but to a sheet over
            // the sheet.
            open(place == "sheet"_L1 || beneath == "panel"_L1 ? place : beneath, u"Note"_s);
            auto *state = window->activeFocusItem()->parent()->findChild<NoteState *>();
            // The wait ends with this statement, as nothing keeps the object. The page stays open
            // and must get the keyboard back.
            std::ignore = dialogs::showLoading(); // a save that fails
            QCOMPARE(focused(), u"note"_s);
            {
                // Here the page closes while the wait still covers everything. The keyboard must
                // go to the page beneath once the wait ends, not to the closed one.
                const Loading wait = dialogs::showLoading();
                state->save(u"milk"_s);
            }
            QCOMPARE(focused(), u"plain"_s);
            window->press(Qt::Key_Escape);
            QCOMPARE(focused(), u"home"_s);
        }
    }

    void aRepeatThatQtHasMissedIsOneAllTheSame()
    {
        const auto send = [this](QEvent::Type type, int time) {
            // These events aren't flagged as repeats. Only the times tell: a release and a press
            // both at 700 are one held key, so just one page closes, while the press at 800 comes
            // 80 after the release at 720 and counts anew.
            QKeyEvent event(type, Qt::Key_Escape, {}, 9, 0, 0);
            event.setTimestamp(time);
            QCoreApplication::sendEvent(window.get(), &event);
        };
        panelNavProvider->push(u"Note"_s);
        panelNavProvider->push(u"Plain"_s);
        send(QEvent::KeyPress, 100);
        send(QEvent::KeyRelease, 700);
        send(QEvent::KeyPress, 700);
        QCOMPARE(panel(), u"Note"_s);
        send(QEvent::KeyRelease, 720);
        send(QEvent::KeyPress, 800);
        QCOMPARE(panel(), QString());
    }

    void escapeCancelsAQuestion_data()
    {
        QTest::addColumn<QString>("sheet");
        QTest::addColumn<QVariant>("answer");
        // Cancelling a confirmation means no, so it answers false. The other sheet is merely put
        // away and answers with an invalid value.
        QTest::newRow("confirmation") << "ConfirmSheet" << QVariant(false);
        QTest::newRow("with a cross") << "Chatbackupalert" << QVariant();
    }

    void escapeCancelsAQuestion()
    {
        QFETCH(QString, sheet);
        const Answer beneath = dialogs::childbottomsheet(u"Plain"_s);
        const Answer question = dialogs::childPopup(sheet, {{u"title"_s, u"Sure?"_s}});
        window->hold(Qt::Key_Escape);
        QVERIFY(question.isGiven());
        // Reads the answer directly, without waiting; this needs the check above that it has been
        // given.
        QTEST(question.await_resume(), "answer");
        QVERIFY(!beneath.isGiven());
    }

    void whatIsBeingTypedAnswersNoNews()
    {
        panelNavProvider->push(u"Note"_s);
        // An empty label for cancel leaves out that button, so the news can only be confirmed.
        const Answer news = dialogs::childPopup(
            u"ConfirmSheet"_s,
            {{u"title"_s, u"The shop has closed."_s}, {u"confirm"_s, u"OK"_s}, {u"cancel"_s, u""_s}});
        QVERIFY(!window->find(u"Cancel"_s));
        // These keys were meant for the note and arrive just as the news opens, so none of them
        // may answer it.
        for (const Qt::Key key : {Qt::Key_Space, Qt::Key_Return, Qt::Key_Escape})
            window->press(key);
        QVERIFY(!news.isGiven());
        const auto isReady = [this] { return window->activeFocusItem()->property("text") == u"OK"_s; };
        QTRY_VERIFY(isReady());
        // Even when the button is ready, Escape and a digit show that somebody is still typing.
        // The Return after them doesn't count, and the button has to become ready once more.
        for (const Qt::Key key : {Qt::Key_Escape, Qt::Key_4, Qt::Key_Return})
            window->press(key);
        QVERIFY(!news.isGiven());
        QTRY_VERIFY(isReady());
        window->press(Qt::Key_Return);
        QVERIFY(news.isGiven());
        QCOMPARE(news.await_resume(), QVariant(true));
    }

    void theAnswerThatIsMeantComesFirst()
    {
        for (const bool prefersOpen : {false, true}) {
            const auto ask = [prefersOpen] {
                return dialogs::childPopup(u"ConfirmSheet"_s, {{u"title"_s, u"Save this bill again?"_s},
                                                               {u"confirm"_s, u"Save again"_s},
                                                               {u"alternative"_s, u"Open SKS-5"_s},
                                                               {u"prefersAlternative"_s, prefersOpen}});
            };
            const Answer first = ask();
            // Both places are taken before a click, because the click closes the sheet.
            const std::optional<QPoint> open = window->placeOf(u"Open SKS-5"_s);
            const std::optional<QPoint> again = window->placeOf(u"Save again"_s);
            QVERIFY(open && again);
            // The preferred answer lies higher, which means a smaller y. Only the order changes:
            // the alternative still answers with its own label and the confirmation with true.
            QCOMPARE(open->y() < again->y(), prefersOpen);
            QVERIFY(window->click(u"Open SKS-5"_s));
            QCOMPARE(first.await_resume(), QVariant(u"Open SKS-5"_s));

            const Answer second = ask();
            QVERIFY(window->click(u"Save again"_s));
            QCOMPARE(second.await_resume(), QVariant(true));
        }
    }

    void anEnterTooManyOpensNothing()
    {
        const QVariantMap question{{u"title"_s, u"A bill had no answer"_s},
                                   {u"confirm"_s, u"Save again"_s},
                                   {u"alternative"_s, u"Open SKS-5"_s},
                                   {u"prefersAlternative"_s, true}};
        const auto with = [&](const QString &key, const QVariant &value) {
            QVariantMap all = question;
            // The copy takes the extra entry, so the common question stays as it is for the next
            // call; the comma then returns the opened popup's answer.
            return all.insert(key, value), dialogs::childPopup(u"ConfirmSheet"_s, all);
        };
        for (const Qt::Key key : {Qt::Key_Return, Qt::Key_Escape}) {
            // With cancel suggested, Return does the same as Escape, although an alternative is
            // preferred.
            const Answer asked = with(u"suggestsCancel"_s, true);
            window->press(key);
            QCOMPARE(asked.await_resume(), QVariant(false));
        }
        // Without a cancel button a hasty Return does nothing. Later the keyboard rests on the
        // confirmation and not on the preferred alternative, so a Return then opens no bill.
        const Answer news = with(u"cancel"_s, u""_s);
        window->press(Qt::Key_Return);
        QVERIFY(!news.isGiven());
        QTRY_COMPARE(window->activeFocusItem()->property("text"), u"Save again"_s);
        window->press(Qt::Key_Return);
        QCOMPARE(news.await_resume(), QVariant(true));
    }

    void newsLeavesTheBillInSight()
    {
        window->resize(1024, 768);
        const Answer news = dialogs::childPopup(
            u"ConfirmSheet"_s, {{u"title"_s, u"The shop has closed."_s}, {u"cancel"_s, u""_s}});
        const QQuickItem *title = window->find(u"The shop has closed."_s);
        QVERIFY(title);
        const auto place = [title] { return title->mapRectToScene({{}, title->size()}); };
        // The mapped width includes the scaling of the opening, so it equals the item's own width
        // only when the popup has its full size. Measured earlier, the right edge would come out
        // too far left or right.
        QTRY_COMPARE(place().width(), title->width()); // it grows as it opens
        window->keepPicture(u"news beside the bill"_s);
        QCOMPARE_LT(place().right(), 310); // where a bill can begin, if the list is as narrow as it gets
    }

    void newsHidesTheSheetsThatCoverTheBill()
    {
        const Answer beneath = dialogs::childbottomsheet(u"Plain"_s);
        const QQuickItem *sheet = nullptr;
        // The focus may still be elsewhere at first, so the sheet's page is looked up anew on each
        // try.
        QTRY_VERIFY((sheet = window->activeFocusItem()->parentItem()) && sheet->window());
        // An item's opacity doesn't include that of its parents, so each one up to the root has to
        // be looked at.
        const auto isSeen = [sheet] {
            for (const QQuickItem *item = sheet; item; item = item->parentItem())
                if (item->opacity() == 0) return false;
            return true;
        };
        // Has to be seen first; otherwise the check for its hiding could pass merely because the
        // sheet had not yet faded in.
        QTRY_VERIFY(isSeen()); // it fades in
        const Answer news = dialogs::childPopup(
            u"ConfirmSheet"_s, {{u"title"_s, u"The shop has closed."_s}, {u"cancel"_s, u""_s}});
        QTRY_VERIFY(!isSeen());
        QVERIFY(window->click(u"Yes"_s));
        // The sheet beneath was hidden, not closed: it has no answer yet and comes back into
        // sight.
        QVERIFY(news.isGiven() && !beneath.isGiven());
        QTRY_VERIFY(isSeen());
    }

    void theKeyboardReturnsToTheOtherPane_data() { everywhere(); }
    void theKeyboardReturnsToTheOtherPane()
    {
        QFETCH(QString, place);
        // The field is in the master pane both times, beside the page on top of the panel. The
        // focus must return to where it was and not to that page.
        for (const auto &[page, field] : {std::pair(u"Note"_s, u"home"_s), {u"Editor"_s, u"picker"_s}}) {
            panelNavProvider->push(page);
            QVERIFY(window->click(field));
            open(place, u"Plain"_s);
            QCOMPARE(focused(), u"plain"_s);
            window->press(Qt::Key_Escape);
            QCOMPARE(focused(), field);
        }
    }

    void tabGoesOnFromWhatItDoesNotLeadTo_data() { everywhere(); }
    void tabGoesOnFromWhatItDoesNotLeadTo()
    {
        QFETCH(QString, place);
        open(place, u"Lines"_s);
        QQuickItem *line = window->activeFocusItem();
        QCOMPARE(focused(), u"line"_s);
        window->press(Qt::Key_Tab);
        QCOMPARE(focused(), u"price"_s);
        // Tab has moved the focus to the inner button, so it is put back to try the other
        // direction from the same start.
        line->forceActiveFocus();
        window->press(Qt::Key_Backtab, Qt::ShiftModifier);
        QCOMPARE(focused(), u"scan"_s);
    }

    void pagesUnderASheetLeaveItTheKeyboard()
    {
        dialogs::childbottomsheet(u"Note"_s);
        for (const QString &place : {u"panel"_s, u"window"_s}) {
            open(place, u"Plain"_s);
            // A page that opens beneath the sheet would like the focus for its own field, but
            // typing has to go on in the sheet. Closing those pages again must not move it either.
            QCOMPARE(focused(), u"note"_s);
        }
        rootNavigator->pop();
        panelNavProvider->pop();
        QCOMPARE(focused(), u"note"_s);
    }

    void whoWasGivenADraftGoesWithItsPage()
    {
        panelNavProvider->push(u"Editor"_s);
        QVERIFY(window->click(u"Price"_s));
        QCOMPARE(openDialogs->sheets()->rowCount(), 1);
        // The sheet and the picker both use the editor's draft, so closing the editor has to take
        // them along: no sheet and no live page remains.
        panelNavProvider->current()->close();
        QCOMPARE(openDialogs->sheets()->rowCount(), 0);
        QCOMPARE(panelNavProvider->livePages()->rowCount(), 0);
        QCOMPARE(focused(), u"home"_s);
    }

    void aDoubleClickOpensOneBillAndAnotherBillOpensAtOnce()
    {
        // With the clock stopped no time passes between the clicks, so the test doesn't depend on
        // how fast it runs.
        Clock::stopAt(10'000);
        QVERIFY(window->click(u"Open"_s));
        QVERIFY(window->click(u"Open"_s));
        QCOMPARE(panel(), u"Plain"_s);
        // The bill number lies on the button that was just clicked. A different number makes the
        // next click a new wish, which opens a second page although the clock still stands at the
        // same moment.
        window->activeFocusItem()->setProperty("bill", 2);
        QVERIFY(window->click(u"Open"_s));
        QCOMPARE(panel(), u"Plain>Plain"_s);
    }
};

QUORVAN_TEST(PagesTest)
#include "tst_pages.moc"
