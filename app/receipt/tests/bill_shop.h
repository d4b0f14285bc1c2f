#pragma once
#include "bills/get_bill.h"
#include "business/add_busines_provider.h"
#include "business/common_provider.h"
#include "business/tests/till_settings.h"
#include "core/clock.h"
#include "core/unfinished_work.h"
#include "dialogs/dialogs.h"
#include "dialogs/messages.h"
#include "navigation/root_navigator.h"
#include "paper/tests/receipt_reader.h"
#include "payments/payments.h"
#include "printing/printers/printer_preferences.h"
#include "printing/printers/saved_printers_store.h"
#include "receipt/bill_invoice_screen_state.h"
#include "testing/fake_network_printer.h"
#include "testing/sign_in.h"
#include "testing/stand_in_server.h"
#include "testing/test_window.h"
#include <QQuickItem>

using namespace Qt::StringLiterals;

// A signed-in shop with a printer, in whose window the pages of saved bills are opened.
class BillShop : public QObject {
protected:
    StandInServer m_server;
    TestNetwork m_network;
    std::optional<FakeNetworkPrinter> m_printer;
    std::optional<TestWindow> m_window;
    QPointer<BillInvoiceScreenState> m_page;
    bool m_hasOpened = false;
    QStringList m_said;

    // Of the start data: 2000.00 of 5000.00 are due on SKS-1.
    static constexpr int purchase = 1, partlyPaid = 2, draft = 6, cancelled = 7, paid = 8;
    static constexpr int Cash = PaymentMethodResult::Cash, Upi = PaymentMethodResult::Upi;
    static inline const QString payment = u"bills/payment/add"_s, anyBill = u"bills/getbill/*"_s;
    static inline const QString confirm = u"Payment Confirm"_s;

    static QVariantMap afterSale(int mode, const QString &due = u"2000.00"_s)
    {
        return {{"fromCreate", true}, {"autoPrint", true}, {"paymentMode", mode}, {"amountDue", due}};
    }
    void open(int bill, QVariantMap properties = {})
    {
        properties.insert("orderId", QString::number(bill));
        Clock::stopAt(Clock::now() + 1000); // no double click
        rootNavigator->push(u"BillInvoiceScreen"_s, properties);
        const QQuickItem *item = m_window->find(u"Setting up your Bill"_s);
        while (!(m_page = item->findChild<BillInvoiceScreenState *>()))
            item = item->parentItem();
        m_hasOpened = false;
        connect(m_page, &BillInvoiceScreenState::opened, this, [this] { m_hasOpened = true; });
    }
    void set(PosSettings::Id setting, bool on) { QVERIFY(saveTillSettings({{setting, on}})); }
    void fail(const QString &path, int status, int times = 1)
    {
        m_server.control("fail", {{"path", path}, {"status", status}, {"times", times}});
    }
    void hold(const QString &path, bool holds)
    {
        m_server.control("delay", {{"path", path}, {"ms", holds ? 60'000 : 0}});
    }
    bool shows(const QString &text) { return m_window->find(text); }
    QRectF place(const QString &text)
    {
        const QQuickItem *item = m_window->find(text);
        return item->mapRectToScene(item->boundingRect());
    }
    void click(const QString &text) { QVERIFY2(m_window->click(text), qPrintable(text)); }
    QStringList printed(int job = 0) { return readReceipt(m_printer->jobs.value(job)).texts(); }
    static double balance() { return *await(getgetbill(partlyPaid))->balanceDueAmount; }

    // A job that was begun would come before this one.
    qsizetype jobsSoFar()
    {
        const auto isIdle = [] { return !openDialogs->waiting() && !payments->paymentSaving(); };
        if (!QTest::qWaitFor(isIdle)) return -1;
        BillPrintAction last;
        last.setBill(await(getgetbill(purchase)));
        await(last.handlePrint());
        const auto hasCome = [&] { return printed(m_printer->jobs.size() - 1).join(' ').contains("PUR-1"); };
        if (!QTest::qWaitFor(hasCome)) return -1;
        m_printer->jobs.removeLast();
        return m_printer->jobs.size();
    }

    void listen()
    {
        connect(&appContainer.read(messages), &Messages::toast, this,
                [this](const QString &text) { m_said += text; });
    }

    void openShop()
    {
        QTest::failOnWarning(QRegularExpression(u"\\.qml"_s));
        m_server.control("reset");
        QVERIFY(signIn());
        QVERIFY(await(business->MyBusineesList()));
        business->setSelectedBusiness(1);
        set(PosSettings::PrintBill, true);
        m_printer.emplace(m_network.address(50));
        savedPrintersStore->upsert(SavedPrinter::onNetwork("Counter", m_printer->address()));
        printerPreferences::setAutoPrint(true);
        m_window.emplace(QSize(400, 1700));
        m_said.clear();
    }

    void closeShop()
    {
        openDialogs->closeSheets();
        rootNavigator->reset();
        m_window.reset();
        endSession();
    }
};
