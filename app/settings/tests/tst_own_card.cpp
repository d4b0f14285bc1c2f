/*
 * Tests the sharing of the user's own card: it is saved to a chosen file and its code is read back
 * from there. A second save, into a folder that does not exist, must fail with a message.
 */
#include "navigation/root_navigator.h"
#include "scanner/codes.h"
#include "server/urls.h"
#include "settings/add_customer_provider.h"
#include "testing/chosen_file.h"
#include "testing/sign_in.h"
#include "testing/stand_in_server.h"
#include "testing/test_window.h"
#include "testing/testing.h"
#include <QTemporaryDir>

using namespace Qt::StringLiterals;

class OwnCardTest : public QObject {
    Q_OBJECT
private Q_SLOTS:
    void sharesTheCodeOfTheSignedInUser()
    {
        const StandInServer server;
        QVERIFY(signIn());
        TestWindow window;
        rootNavigator->push(u"JoinWithQRCode"_s);
        auto *dialogs = new ChosenFile;
        // The services own the chooser from here on; the plain pointer serves to change the file
        // later.
        platformServices().fileDialogs.reset(dialogs);
        const QTemporaryDir folder;
        dialogs->file = folder.filePath("card.png");
        QVERIFY(await(ownCard->captureAndShare()));
        // Reading the picture proves that the code carries the number of the signed-in user.
        QCOMPARE(codes::read(QImage(dialogs->file), codes::Kinds::All),
                 Urls::deeplinkurl() + "chat?phone=9876543210");
        QVERIFY(!ownCard->isSharing());

        dialogs->file = "/nowhere/card.png";
        QVERIFY(!await(ownCard->captureAndShare()));
        QVERIFY(window.find("The file could not be saved"));
    }
};

QUORVAN_TEST(OwnCardTest)
#include "tst_own_card.moc"
