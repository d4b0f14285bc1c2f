#include "account/auth_provider.h"
#include "core/storage/pref_utils.h"
#include "navigation/root_navigator.h"
#include "settings/add_customer_provider.h"
#include "testing/chosen_file.h"
#include "testing/sign_in.h"
#include "testing/stand_in_server.h"
#include "testing/test_window.h"
#include "testing/testing.h"
#include <QJsonArray>
#include <QQuickItem>

using namespace Qt::StringLiterals;

static const QString update = u"user/update_profile"_s;

class ProfileTest : public QObject {
    Q_OBJECT
    std::optional<StandInServer> server;
    std::optional<TestWindow> window;
    const QTemporaryDir folder;

    static Profile *profile() { return authProvider->profile(); }

    void open()
    {
        // Closes an earlier profile page too, with whatever was typed there, and leaves a page
        // below the new one.
        rootNavigator->replaceAll(u"NodataPage"_s);
        rootNavigator->push(u"ProfileTab"_s);
    }

    [[nodiscard]] bool pickPhoto(const QColor &colour)
    {
        auto *dialogs = new ChosenFile;
        platformServices().fileDialogs.reset(dialogs);
        dialogs->file = folder.filePath(u"photo.png"_s);
        QImage photo(200, 200, QImage::Format_RGB32);
        photo.fill(colour);
        // The chain ends at the first step that fails. Done is waited for, as it can be clicked
        // only once it is enabled.
        return photo.save(dialogs->file) && window->click(u"Change photo"_s) && window->click(u"Gallery"_s) &&
               QTest::qWaitFor(
                   [&] { return window->find(u"Done"_s) && window->find(u"Done"_s)->isEnabled(); }) &&
               window->click(u"Done"_s);
    }

    QString photoShown()
    {
        const QQuickItem *photo = window->find(u"View photo"_s);
        // Names the photo by a single pixel. Green is looked at first, as pure red and pure blue
        // have none of it: (255, 0, 0) gives "red", a light grey gives "none".
        const QColor colour = window->grabWindow().pixelColor(photo->mapToScene({50, 15}).toPoint());
        return colour.green() > 30   ? u"none"_s
               : colour.red() > 220  ? u"red"_s
               : colour.blue() > 220 ? u"blue"_s
                                     : u"?"_s;
    }

    // A click on the red photo opens the viewer, and Back leads here again.
    [[nodiscard]] bool showsLarge(const QString &title)
    {
        const auto isShown = [&] {
            // The centre of the window of 400 by 720 that init() opens.
            const QColor middle = window->grabWindow().pixelColor(200, 360);
            return window->find(title) && middle.red() > 220 && middle.green() < 30;
        };
        return window->click(u"View photo"_s) && QTest::qWaitFor(isShown, 60000) &&
               window->click(u"Back"_s) &&
               QTest::qWaitFor([&] { return !window->find(title) && window->find(u"View photo"_s); }, 60000);
    }

    QStringList dataSent()
    {
        QStringList sent;
        for (const QJsonObject &request : server->received(update))
            sent.append(request[u"fields"][u"data"].toString());
        return sent;
    }

    void refuse(int times = 1)
    {
        // Status 200 with a false status in the body is a refusal by the server itself, not a
        // broken connection. Requests beyond the given number get through again.
        server->control(u"fail"_s, {{"path", update},
                                    {"status", 200},
                                    {"times", times},
                                    {"body", QJsonObject{{"status", false}, {"message", "Not today"}}}});
    }

private Q_SLOTS:
    void init()
    {
        // A warning that names a QML file fails the test.
        QTest::failOnWarning(QRegularExpression(u"\\.qml"_s));
        server.emplace();
        QVERIFY(signIn());
        window.emplace(QSize(400, 720));
        open();
    }

    void cleanup()
    {
        // The pages go before the window, and the server last, as both may still talk to it.
        rootNavigator->reset();
        window.reset();
        server.reset();
    }

    void aNameStaysOpenUntilItIsSaved()
    {
        QVERIFY(window->click("Edit name"));
        window->press(Qt::Key_A, Qt::ControlModifier);
        window->press(Qt::Key_Delete);
        window->press(Qt::Key_Return);
        QVERIFY(window->find("Name is required"));

        refuse();
        window->type("Asha");
        // However long Return is held, one request may go out.
        window->hold(Qt::Key_Return);
        QTRY_VERIFY(window->find("Not today"));
        QCOMPARE(server->requests(update), 1);
        // The first Escape brings the question, the second closes it and leaves the field open, so
        // " R" is added to "Asha".
        window->press(Qt::Key_Escape);
        QTRY_VERIFY(window->find("Discard unsaved changes?"));
        window->press(Qt::Key_Escape);
        QTRY_VERIFY(!window->find("Discard unsaved changes?"));
        window->type(" R");

        // The answer is lost, so the page cannot know whether the name was stored: the field stays
        // open and the profile keeps the old name until a save is confirmed.
        server->control("fail", {{"path", update}, {"status", 0}});
        QVERIFY(window->click("Save"));
        QTRY_VERIFY(!profile()->isSaving());
        QVERIFY(window->find("Asha R") && !window->find("Edit name"));
        QCOMPARE(profile()->userName(), "Asha Sharma");

        window->press(Qt::Key_Return);
        QTRY_VERIFY(window->find("Edit name"));
        QCOMPARE(profile()->userName(), "Asha R");

        QVERIFY(window->click("Edit name"));
        // This text is left unsaved. The next editor puts the stored texts back when it is made,
        // so the page shows the saved name.
        window->type("ao");
        open();
        QVERIFY(window->find("Asha R"));
    }

    void changesThePhoto()
    {
        QVERIFY(pickPhoto(Qt::red));
        QTRY_VERIFY(window->find("Photo saved"));
        QTRY_COMPARE(photoShown(), "red");
        QVERIFY(showsLarge(u"Send"_s));

        QVERIFY(signIn()); // from what the server has kept
        open();
        QTRY_COMPARE(photoShown(), "red");
        QVERIFY(showsLarge(u"Image"_s));

        refuse();
        // The delay holds the refusal back long enough to see the blue photo; when the refusal
        // arrives, the picked image is cleared and the stored red one returns.
        server->control("delay", {{"path", update}, {"ms", 60000}});
        QVERIFY(pickPhoto(Qt::blue));
        QTRY_COMPARE(photoShown(), "blue");
        server->control("delay", {{"path", update}, {"ms", 0}});
        QTRY_COMPARE(photoShown(), "red");

        // A removal takes two requests, first the texts and then the removal itself, which follows
        // even if the first is refused.
        refuse(2);
        server->control("delay", {{"path", update}, {"ms", 60000}});
        QVERIFY(window->click("Change photo") && window->click("Remove"));
        QTRY_VERIFY(profile()->isSaving());
        // While the removal runs the stored photo reads as empty, so there is nothing to view.
        QTRY_VERIFY(!window->find("View photo")->isEnabled());
        server->control("delay", {{"path", update}, {"ms", 0}});
        QTRY_COMPARE(photoShown(), "red");

        QVERIFY(window->click("Change photo") && window->click("Remove"));
        QTRY_VERIFY(PrefUtils::getUserImage().isEmpty());
        QTRY_COMPARE(photoShown(), "none");
        const QStringList sent = dataSent();
        // One request for the red photo, one for the blue and two for each of the two removals. Of
        // the last pair, the first has the texts and the second only the removal.
        QCOMPARE(sent.size(), 6);
        QVERIFY(sent[4].contains("Asha Sharma"));
        QCOMPARE(sent[5], R"({"removeprofileimage":"yes"})");
    }

    void aLateRemovalSparesThePhotoPickedSince()
    {
        // Holds just the first request, the texts that go ahead of the removal. The photo picked
        // meanwhile raises photosPicked, so the removal is never sent: the texts and the upload
        // make two requests.
        server->control("delay", {{"path", update}, {"ms", 60000}, {"times", 1}});
        QVERIFY(window->click("Change photo") && window->click("Remove"));
        QTRY_COMPARE(server->requests(update), 1);
        QVERIFY(pickPhoto(Qt::red));
        QTRY_VERIFY(window->find("Photo saved"));
        server->control("delay", {{"path", update}, {"ms", 0}});
        QTRY_VERIFY(!profile()->isSaving());
        QVERIFY(!profile()->profilePhoto().isEmpty());
        QCOMPARE(dataSent().size(), 2);
    }

    void showsTheCardOnItsSecondTab()
    {
        QVERIFY(!window->find("Share"));
        QVERIFY(window->click("QR"));
        QVERIFY(window->find("Scan QR") && !window->find("Your name"));
        auto *dialogs = new ChosenFile;
        platformServices().fileDialogs.reset(dialogs);
        dialogs->file = folder.filePath("card.png");
        QTRY_VERIFY(ownCard->shareCard()->width() > 0); // laid out with the next frame
        QVERIFY(window->click("Share"));
        QTRY_VERIFY(!QImage(dialogs->file).isNull());
        // The corner must be painted white, not left transparent.
        QCOMPARE(QImage(dialogs->file).pixelColor(1, 1), QColor(Qt::white));
    }
};

QUORVAN_TEST(ProfileTest)
#include "tst_profile.moc"
