#include "core/deployment.h"
#include "health/tests/busy_server.h"
#include "shell/tests/looks.h"
#include "testing/testing.h"

class LooksOfHealthTest : public QObject {
    Q_OBJECT
    Looks m_looks;

private Q_SLOTS:
    void initTestCase()
    {
        Deployment::use({{"operatorIds", "1"}}); // who may look at it
        m_looks.server().control(
            "fail", {{"path", "server/health"}, {"status", 200}, {"body", busyServer()}, {"times", 1000}});
    }
    void pages_data()
    {
        QList<Look> looks;
        for (const char *tab : {"healthoverview", "healthcpu", "healthmemory", "healthstorage",
                                "healthnetwork", "healththermal", "healthservices", "healthprocesses"})
            looks.append(
                {tab,
                 {"click myaccount", "click serverhealth", QStringLiteral("click ") + QLatin1String(tab)},
                 tab});
        Looks::tell(looks);
    }
    void pages() { m_looks.look(); }
    void cleanup() { m_looks.goHome(); }
    void cleanupTestCase() { m_looks.end(); }
};

QUORVAN_TEST(LooksOfHealthTest)
#include "tst_looks_of_health.moc"
