#include "core/clock.h"
#include "shell/tests/looks.h"
#include "testing/testing.h"

class LooksOfSigningInTest : public QObject {
    Q_OBJECT
    Looks m_looks;

private Q_SLOTS:
    void pages_data()
    {
        Looks::tell({
            {"NoAuthorized", {}, "notauthorized", 1, Look::Staff}, // asks for the newest version, shown below
            {"LoginScreen", {}, "agree", 1, Look::Nobody},
            {"QrScreen", {"click loginqr"}, "scansteps", 1, Look::Nobody},
            {"ForceUpdateScreen", {"open ForceUpdateScreen"}, "upgradenow", 1, Look::Nobody},
            {"Splashsreen", {"open Splashsreen"}, "tagline", 1, Look::Nobody},
        });
    }
    void pages()
    {
        const bool passesByItself = QByteArrayView(QTest::currentDataTag()).startsWith("Splash");
        if (passesByItself) Clock::stopAt(0);
        m_looks.look();
    }
    void cleanup()
    {
        Clock::run();
        m_looks.goHome();
    }
    void cleanupTestCase() { m_looks.end(); }
};

QUORVAN_TEST(LooksOfSigningInTest)
#include "tst_looks_of_signing_in.moc"
