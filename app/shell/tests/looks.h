#pragma once
#include "testing/stand_in_server.h"
#include "testing/test_window.h"

// A thing to look at, and how a user gets there from the home. The way is gone in both languages, so it names
// our own texts by their keys. A step is one of TestWindow::take, or "open PAGE {..}" and "sheet PAGE {..}"
// with the properties, for what no way leads to.
struct Look {
    enum Visitor {
        Owner,
        Starter,
        NewOwner,
        Staff,
        Nobody
    }; // with an empty shop, none, no right, signed out

    const char *name; // the page's, and more where there are several looks at it
    QStringList way;
    const char *sight; // a text that is there once all has come
    int business = 1;
    Visitor visitor = Owner;
};

// Looks at each page of a shop with weeks of trade, wide, narrow and beside another, light and dark, in
// English and Hindi: nothing may be cut off, over another thing, unreadable or still English, and no QML
// warning come.
//
//     void pages_data() { Looks::tell({{"PosMoreScreen", {"click more"}, "createparty"}}); }
//     void pages() { m_looks.look(); }
//     void cleanup() { m_looks.goHome(); }
//     void cleanupTestCase() { m_looks.end(); }
//
// QUORVAN_PICTURES=FOLDER keeps the pictures.
class Looks {
public:
    static void tell(const QList<Look> &looks);
    void look();
    void goHome();
    void end();
    StandInServer &server() { return m_server; }

private:
    void open(const QString &language, const Look &look);
    void enter(Look::Visitor visitor);
    bool take(const QString &step);
    QStringList lookAt(QSize size, bool dark, const QString &when = {});
    QStringList lookBesideAnother();
    bool atRest();

    StandInServer m_server{{QStringLiteral("--full-shop")}};
    std::optional<TestWindow> m_window;
    QImage m_seen;
    QStringList m_read;
    QString m_language;
    Look::Visitor m_visitor = Look::Owner;
};
