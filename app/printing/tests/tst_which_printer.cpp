/*
 * Plays through what a user does around printing, and checks which printer the paper comes from
 * and which one has the bills afterwards. A row gives the saved printers, the steps, the expected
 * paper and the expected printer for bills: save() fills the store, take() does one step, and
 * paper() and nameOf() describe the outcome. Bills and tickets are started without being awaited,
 * since later steps must answer the sheets they open. isIdle() tells when they are done, and both
 * the next print and the final checks wait for it.
 */
#include "paper/tests/test_bills.h"
#include "printing/bill/bill_print_action.h"
#include "printing/jobs/print_queue.h"
#include "printing/roles/role_printer.h"
#include "printing/tests/print_shop.h"

// Where the paper comes out of a device that knows certain printers, after what its user does.
//
// A step is one of those in take(), or the text that is clicked. The printers are Front, Kitchen and Spare.
class WhichPrinterTest : public QObject {
    Q_OBJECT

    std::unique_ptr<PrintShop> m_shop;
    // Belongs to the network from the start, but the store knows it only if a row saves or
    // connects it.
    std::unique_ptr<FakeNetworkPrinter> m_spare;
    std::unique_ptr<BillPrintAction> m_action;
    int m_tickets = 0; // that are on their way

    FakeNetworkPrinter &fake(const QString &name)
    {
        return name == u"Front" ? m_shop->front : name == u"Kitchen" ? m_shop->kitchen : *m_spare;
    }

    // "Front: invoice kot, Kitchen", or "Regular: invoice"
    void save(const QString &printers)
    {
        // "Front: invoice kot, Kitchen" gives two entries. Front is saved and gets both roles;
        // Kitchen has no colon, so it is saved without any. An empty string saves nothing.
        for (const QString &entry : printers.split(u", "_s, Qt::SkipEmptyParts)) {
            const QString name = entry.section(u": "_s, 0, 0);
            // The regular printer is not saved here: its id is enough to give it a role.
            const QString id =
                name == u"Regular" ? SavedPrinter::regular().id : savePrinter(name, fake(name)).id;
            for (const QString &role : entry.section(u": "_s, 1).split(u' ', Qt::SkipEmptyParts))
                savedPrintersStore->setRolePrinterId(role, id);
        }
    }

    // As the restaurant's: nothing is printed when no printer comes back.
    QCoro::Task<void> printTicket()
    {
        // Counted before the first wait. The coroutine runs up to there at once, so isIdle() is
        // already false when the caller goes on. The count goes down again even if no printer was
        // chosen.
        ++m_tickets;
        if (const auto printer = co_await resolveRolePrinter(printerRole::kot))
            co_await printQueue::print({*printer, [] { return QByteArray("ticket"); }});
        --m_tickets;
    }

    bool isIdle() const { return !m_action->busy() && m_tickets == 0; }

    bool connectInSettings(const QString &name)
    {
        const QString type = u"WiFi / Network Printer"_s;
        if (!m_shop->click(type)) return false;
        const QString another = u"Connect Another WiFi Printer"_s;
        // The button is named differently once a WiFi printer is known. The last condition waits
        // for the sheet to go, so that the next step's click lands on the page and not on the
        // sheet.
        return m_shop->click(m_shop->window.find(another) ? another : u"Scan for Printers"_s) &&
               m_shop->click(fake(name).address() + u":9100"_s) && nextWord().endsWith(u"connected!") &&
               QTest::qWaitFor([&] { return !m_shop->window.find(u"Enter IP Manually"_s); });
    }

    bool take(const QString &step)
    {
        // The first word is the verb and the rest its object: "connect Front" connects Front. Case
        // matters: "Connect" is no verb, so it falls through to the end and is clicked as a
        // button.
        const QString verb = step.section(u' ', 0, 0), name = step.section(u' ', 1);
        if (verb == u"bill" || verb == u"sale" || verb == u"other" || verb == u"ticket") {
            // One print at a time: an earlier one must have ended, or a second bill could run into
            // its sheet. The new one is only started here, and the following steps deal with what
            // it asks.
            if (!QTest::qWaitFor([this] { return isIdle(); }, 20'000)) return false;
            if (verb == u"ticket")
                printTicket();
            else if (verb == u"sale")
                m_action->printByItself();
            else
                m_action->handlePrint(verb == u"other");
            return true;
        }
        if (verb == u"settings") return rootNavigator->push(u"PrinterSettingsScreen"_s), true;
        if (verb == u"connect") return connectInSettings(name);
        if (verb == u"back") return rootNavigator->pop(), true;
        // A network printer's id is "wifi:" and its address, so it can be named without looking it
        // up in the list.
        if (verb == u"remove") return savedPrintersStore->remove(u"wifi:"_s + fake(name).address()), true;
        if (verb == u"narrow")
            return savedPrintersStore->setRoll(u"wifi:"_s + fake(name).address(), Roll::Mm58), true;
        if (verb == u"breaks") return fake(name).setBehaviour(FakeNetworkPrinter::Refuses), true;
        if (verb == u"sees") return m_shop->shows(name);
        // Waits for the text first, so that Escape reaches the sheet that is meant.
        if (verb == u"dismiss") return m_shop->shows(name) && (m_shop->window.press(Qt::Key_Escape), true);
        return m_shop->click(step);
    }

    // Lists the places in a fixed order, not in the order of printing. Two jobs in the kitchen and
    // one page give "2 × Kitchen, pages"; no paper at all gives an empty string.
    QString paper() const
    {
        QStringList places;
        const auto add = [&](const QString &place, qsizetype jobs) {
            if (jobs > 0) places += jobs > 1 ? u"%1 × %2"_s.arg(jobs).arg(place) : place;
        };
        add(u"Front"_s, m_shop->front.jobs.size());
        add(u"Kitchen"_s, m_shop->kitchen.jobs.size());
        add(u"Spare"_s, m_spare->jobs.size());
        add(u"pages"_s, fakePrintDialog().jobs.size());
        return places.join(u", "_s);
    }

    // Finds the printer by its address, as one that was connected in the settings has another name
    // in the store. A role without a printer gives an empty string, and a narrow roll is added to
    // the name.
    QString nameOf(const QString &role)
    {
        const SavedPrinter printer = savedPrintersStore->getRolePrinter(role).value_or(SavedPrinter());
        if (printer.type == printerType::regular) return u"Regular"_s;
        for (const char *name : {"Front", "Kitchen", "Spare"})
            if (printer.ip == fake(QString::fromLatin1(name)).address())
                return QString::fromLatin1(name) + (printer.roll == Roll::Mm58 ? u" for 58 mm"_s : u""_s);
        return {};
    }

private Q_SLOTS:
    void init()
    {
        // The shop comes first, as the spare printer takes its address from the shop's network.
        m_shop = std::make_unique<PrintShop>();
        m_spare = std::make_unique<FakeNetworkPrinter>(m_shop->network.address(60));
        m_action = std::make_unique<BillPrintAction>();
        m_action->setBill(testBill(u"plain"_s));
    }

    void cleanup()
    {
        // The action goes first, so that it doesn't outlive the shop it prints in.
        m_action.reset();
        m_shop.reset();
        m_spare.reset();
    }

    void thePrinterOfAPaper_data()
    {
        QTest::addColumn<QString>("saved");
        QTest::addColumn<QStringList>("steps");
        QTest::addColumn<QString>("comesOut");
        QTest::addColumn<QString>("billsAt"); // afterwards
        const QString types = u"Choose how you want to print. We'll remember this."_s,
                      list = u"Select Invoice Printer"_s, regular = u"Regular Printer (PDF)"_s,
                      another = u"Connect another printer"_s, spare = u"Continue with *"_s,
                      always = u"Will always print from this printer."_s;
        const auto row = [](const char *name, const char *saved, const QStringList &steps,
                            const char *comesOut, const char *billsAt) {
            QTest::newRow(name) << QString::fromLatin1(saved) << steps << QString::fromUtf8(comesOut)
                                << QString::fromLatin1(billsAt);
        };
        // Dismissing the question prints nothing and remembers nothing, so the bills still have no
        // printer.
        row("none", "", {"bill", "dismiss " + types}, "", "");
        // Only the first bill asks. The second follows the remembered choice, which is why there
        // are two pages after one click.
        row("none, pages", "", {"bill", regular, "bill"}, "2 × pages", "Regular");
        row("none, another", "", {"other", regular}, "pages", "Regular");
        row("one is connected", "", {"settings", "connect Front", "back", "bill"}, "Front", "Front");
        row("one", "Front", {"bill"}, "Front", "Front");
        row("one, another", "Front: invoice", {"other", "Front"}, "Front", "Front");
        row("one for all", "Front: invoice", {"ticket", "bill"}, "2 × Front", "Front");
        row("its own is removed", "Front, Spare: invoice", {"remove Spare", "bill"}, "Front", "Front");
        // A printer that has only the tickets is not taken for bills without asking, though it is
        // the only one saved.
        row("the kitchen's", "Kitchen: kot", {"bill", "sees " + another, "sees Kitchen", regular, "bill"},
            "2 × pages", "Regular");
        row("the kitchen's after all", "Kitchen: kot", {"bill", "Kitchen", "bill"}, "2 × Kitchen", "Kitchen");
        row("the kitchen's, a new one", "Kitchen: kot", {"bill", another, "connect Front", spare, "bill"},
            "2 × Front", "Front");
        row("several, assigned", "Front: invoice, Kitchen", {"bill"}, "Front", "Front");
        row("several", "Front, Kitchen", {"bill", "Kitchen", "bill"}, "2 × Kitchen", "Kitchen");
        row("several, dismissed", "Front, Spare", {"bill", "dismiss " + list}, "", "");
        row("several, none is connected", "Front, Spare", {"bill", another, "sees Saved Printers", "back"},
            "", "");
        // Choosing another printer for one bill also moves the later ones to it. Dismissing that
        // choice, in the next row, leaves Front in place.
        row("several, another", "Front: invoice, Kitchen", {"other", "Kitchen"}, "Kitchen", "Kitchen");
        row("several, another dismissed", "Front: invoice, Kitchen", {"other", "dismiss " + list}, "",
            "Front");
        // The answer "No" keeps the bills on Front. The ticket still has to ask, as there are now
        // two printers and neither has the tickets; the new one is picked by the name it got when
        // it was found.
        row("a second is connected", "Front: invoice",
            {"settings", "connect Kitchen", "sees Until now they print on Front.", "No", "back", "bill",
             "ticket", "sees " + always, "Network Printer *"},
            "Front, Kitchen", "Front");
        // Front was never assigned here, yet as the only printer it counts as the one the bills
        // have had.
        row("a second is connected before any bill", "Front",
            {"settings", "connect Kitchen", "sees Until now they print on Front.", "No", "back", "bill"},
            "Front", "Front");
        // The spare printer takes over the bills and also the 58 mm that were set for Front.
        row("it has moved", "Front: invoice",
            {"narrow Front", "breaks Front", "settings", "connect Spare", "Yes", "back", "bill"}, "Spare",
            "Spare for 58 mm");
        row("it is off", "Front: invoice",
            {"breaks Front", "bill", "Connect", another, "connect Spare", spare, "bill"}, "2 × Spare",
            "Spare");
        // A page in place of a printer that is off is for this bill only; the bills stay with
        // Front.
        row("it is off, a page", "Front: invoice",
            {"breaks Front", "bill", "Connect", "sees Only this bill", regular}, "pages", "Front");
        // Nobody asked for this print, so its failure must open no sheet: the test ends by
        // checking that none is open.
        row("a sale prints by itself", "Front: invoice", {"breaks Front", "sale"}, "", "Front");
        // Front keeps the bills, so the second one comes out there. Compare the row "none,
        // another", where no printer had them and the pages are remembered.
        row("this bill as a page", "Front: invoice", {"other", regular, "bill"}, "Front, pages", "Front");
        row("pages are used", "Front: invoice",
            {"settings", "sees Active", "Regular Printer", "Use", "back", "bill"}, "pages", "Regular");
        row("a printer after pages", "Regular: invoice",
            {"settings", "connect Front", "sees Until now they print on Regular Printer (PDF).", "Yes",
             "back", "bill"},
            "Front", "Front");
    }

    void thePrinterOfAPaper()
    {
        QFETCH(QString, saved);
        QFETCH(QStringList, steps);
        QFETCH(QString, comesOut);
        save(saved);
        for (const QString &step : std::as_const(steps))
            QVERIFY2(take(step), qPrintable(step));
        QTRY_VERIFY_WITH_TIMEOUT(isIdle(), 20'000);
        // A question that the steps left unanswered would still be open here and fail the row.
        QTRY_VERIFY(!aSheetIsOpen());
        QTRY_COMPARE(paper(), comesOut);
        QTEST(nameOf(printerRole::invoice), "billsAt");
    }
};

QUORVAN_TEST(WhichPrinterTest)
#include "tst_which_printer.moc"
