#pragma once
#include "bills/bill_list.h"
#include "business/tests/fresh_shop.h"
#include "cart/closed/closed_bill.h"
#include "cart/closed/closed_bills.h"
#include "core/clock.h"
#include "core/pages/pages.h"
#include "core/pages/this_page.h"
#include "core/storage/data_folder.h"
#include "dialogs/dialogs.h"
#include "dialogs/messages.h"
#include "dialogs/troubles.h"
#include "navigation/panel_navigation_provider.h"
#include "stock/stock_list.h"
#include <QDir>

using namespace Qt::StringLiterals;

class WrittenBill : public BillEditor {
public:
    explicit WrittenBill(BillType type) : BillEditor(type, {.isPaidInFull = type == BillType::Sale}) {}
    QString page() const override { return u"Editor"_s; }
};

// Bills are written and closed without a window, on pages that nobody sees. A test whose clock is stopped
// says how time passes.
class Closing : public QObject {
protected:
    static constexpr int shop = 1, restaurant = 2, rice = 1, oil = 4, imran = 2, wholesaler = 3; // start data
    static constexpr int billsOfShop = 8, nextBill = 10;
    static inline const QString path = u"bills/save"_s, list = u"bills"_s;

    Closing()
    {
        for (const QString &name : {u"Editor"_s, u"BillInvoiceScreen"_s})
            Pages::add(name, QUrl(u"qrc:/unseen.qml"_s));
        connect(&appContainer.read(messages), &Messages::toast, this,
                [this](const QString &text) { m_said += text; });
    }
    void openShop()
    {
        Clock::run();
        panelNavProvider->reset();
        QVERIFY(openFreshShop(m_server, shop));
        QVERIFY(await(stock->load()) && await(billList->load()));
        QTRY_VERIFY(stock->complete());
        m_said.clear();
    }

    // The goods cost 145 a bottle.
    WrittenBill *write(int quantity = 2, BillType type = BillType::Sale, int product = oil)
    {
        static int number = 0;
        panelNavProvider->push(u"Editor"_s, {{u"number"_s, ++number}});
        PanelPage *page = panelNavProvider->current();
        auto *bill = static_cast<WrittenBill *>(closedBills->editorOn(page, {}, new WrittenBill(type)));
        bill->draft()->setBillQty(product, quantity);
        if (type == BillType::Purchase) bill->draft()->setSelectedParty({.id = wholesaler});
        return bill;
    }
    static QPointer<ClosedBill> close(BillEditor *bill) { return closedBills->close(bill, bill->terms()); }
    static QString why(const QPointer<ClosedBill> &bill) { return bill ? bill->why() : u"it is saved"_s; }
    void beginNext(BillEditor *bill) { ThisPage::of(bill)->setUnsaved(this, true); }

    void fail(int status, QJsonObject more = {})
    {
        more.insert(u"path"_s, path);
        more.insert(u"status"_s, status);
        m_server.control(u"fail"_s, more);
    }
    void holdAnswer(bool holds, const QString &to = path)
    {
        m_server.control(u"delay"_s, {{u"path"_s, to}, {u"ms"_s, holds ? 60'000 : 0}});
    }
    int tries() { return m_server.requests(path); }
    int stored() const { return await(billList->load()) ? int(billList->rows().size()) - billsOfShop : -1; }

    static void pass(int seconds) { Clock::stopAt(Clock::now() + seconds * 1000); }
    // The first try is over, without an answer, and the next one is due.
    static void passPause()
    {
        QTRY_VERIFY(closedBills->isAway());
        pass(5);
    }
    // It has been looked for in vain, and the server may still be at work on it.
    static void passSilence(const ClosedBill *bill)
    {
        QTRY_VERIFY(!bill->isDue());
        pass(60);
    }
    static qsizetype notes() { return QDir(DataFolder::path() + u"/sent"_s).entryList(QDir::Files).size(); }

    static QString openPages()
    {
        QStringList names;
        for (const PanelPage *page : panelNavProvider->stack())
            names += page->name();
        return names.join(u' ');
    }
    static Sheet *question() { return openDialogs->sheets()->index(0).data(Qt::UserRole).value<Sheet *>(); }
    static QString asked(const char *property)
    {
        return question() ? question()->properties()[QLatin1StringView(property)].toString() : QString();
    }

    StandInServer m_server;
    QStringList m_said;
};
