/*
 * Checks what the store of saved printers writes, reads and hands on, and how typed addresses are
 * read. The tests begin with cleared preferences, act on savedPrintersStore, and compare either
 * what it returns or the raw text in the preferences. Two printers serve throughout, one on the
 * network and one installed. The order of calls matters: the printer saved last becomes the active
 * one, and the preferences and the width of the next new printer follow from that.
 */
#include "core/storage/data_folder.h"
#include "printing/printers/printer_address.h"
#include "printing/tests/print_shop.h"

class StoreTest : public QObject {
    Q_OBJECT

    const SavedPrinter m_front = SavedPrinter::onNetwork(u"Front"_s, u"127.0.0.40"_s);
    // The name holds a backslash, which JSON must escape, and a "%2", which must not be taken for
    // a place to fill in.
    const SavedPrinter m_label = SavedPrinter::installed(u"Label \\%2"_s);

    // The text as it is stored, past the store's own reading, which leaves out what it can't read.
    static QString stored(const QString &key = u"saved_printers_list"_s)
    {
        return PrefUtils::store().value(key).toString();
    }

private Q_SLOTS:
    void init() { PrefUtils::clearPrefs(); }

    void printersAreStoredInTheirFormAndStayWithTheDevice()
    {
        savedPrintersStore->upsert(m_front);
        savedPrintersStore->upsert(m_label);
        savedPrintersStore->setRolePrinterId(printerRole::kot, m_front.id);
        printerPreferences::setAutoPrint(false);
        // Clears what belongs to the account; the printers, their roles and the auto print setting
        // belong to the device and must survive.
        PrefUtils::clearAccount();
        QVERIFY(PrefUtils::store().flush());

        // A second store reads the file itself, so what is compared was really written and not
        // just held in memory. That is why the flush comes first.
        const PreferenceStore afterRestart(DataFolder::path() + u"/preferences.json"_s);
        QCOMPARE(afterRestart.value(u"saved_printers_list"_s).toString(),
                 uR"([{"id":"wifi:127.0.0.40","name":"Front","type":"wifi","mac":null,"ip":"127.0.0.40",)"
                 R"("vendorId":null,"productId":null,"sysName":null,"paperSize":"3 inch"},)"
                 R"({"id":"usb:win:Label \\%2","name":"Label \\%2","type":"usb","mac":null,"ip":null,)"
                 R"("vendorId":null,"productId":null,"sysName":"Label \\%2","paperSize":"3 inch"}])"_s);
        QCOMPARE(savedPrintersStore->getActive(), m_label);
        QCOMPARE(savedPrintersStore->getRolePrinter(printerRole::kot), m_front);
        QVERIFY(!printerPreferences::autoPrint());
    }

    void aKnownPrinterKeepsItsPlaceAndPaper()
    {
        // The first entry has the id that m_front gets from its address. Saving m_front must
        // replace the name but keep the first place and the 58 mm paper; an entry without a paper
        // size counts as 80 mm.
        storePrinters(uR"([{"id":"wifi:127.0.0.40","name":"Old","type":"wifi","paperSize":"2 inch"},)"
                      R"({"id":"other","name":"Other","type":"regular"}])"_s);
        savedPrintersStore->upsert(m_front);
        const QList<SavedPrinter> all = savedPrintersStore->getAll();
        QCOMPARE(all.size(), 2);
        QCOMPARE(all[0].name, u"Front"_s);
        QCOMPARE(all[0].roll, Roll::Mm58);
        QCOMPARE(all[1].roll, Roll::Mm80);
        QCOMPARE(printerPreferences::roll(), Roll::Mm58);
    }

    void aNewPrinterTakesTheWidthOfTheOneBefore()
    {
        savedPrintersStore->upsert(m_label);
        savedPrintersStore->upsert(m_front);
        // Label is no longer active, so its width doesn't reach the preferences. Front's does, two
        // lines on.
        savedPrintersStore->setRoll(m_label.id, Roll::Mm58);
        QCOMPARE(printerPreferences::roll(), Roll::Mm80);
        savedPrintersStore->setRoll(m_front.id, Roll::Mm58);
        QCOMPARE(printerPreferences::roll(), Roll::Mm58);

        const SavedPrinter moved = SavedPrinter::onNetwork(u"Front"_s, u"127.0.0.41"_s);
        QCOMPARE(savedPrintersStore->upsert(moved).roll, Roll::Mm58);
        savedPrintersStore->remove(m_front.id);
        savedPrintersStore->remove(moved.id);
        // Only Label is left by now. It was set to 58 mm above, so the printer that is added again
        // gets that width from it.
        QCOMPARE(savedPrintersStore->upsert(moved).roll, Roll::Mm58);
    }

    void whatCannotBeReadIsKeptAndCostsNoOther()
    {
        // An entry without a name, a bare number, and an id of the wrong type. They are not
        // listed, but must be written back letter by letter when the list changes.
        const QString odd =
            uR"({"id":"a","type":"wifi"},7,{"id":"b","name":"B","type":"usb","vendorId":"x"})"_s;
        storePrinters(u"[%1,%2]"_s.arg(odd, m_front.toJson()));
        QCOMPARE(savedPrintersStore->getAll(), QList{m_front});
        savedPrintersStore->remove(m_front.id);
        QCOMPARE(stored(), u"[%1]"_s.arg(odd));

        // Here the list as a whole can't be read. Its text is put under a key of its own before
        // the new list takes its place.
        storePrinters(u"[{\"id\":"_s);
        savedPrintersStore->upsert(m_front);
        QCOMPARE(savedPrintersStore->getAll(), QList{m_front});
        QCOMPARE(stored(u"saved_printers_list_unreadable"_s), u"[{\"id\":"_s);
    }

    void aRemovedPrinterHandsOnAndDoesNotComeBack()
    {
        // The form in which a single printer was kept before there was a list: a name, with the
        // rest in the preferences.
        PrefUtils::store().set(u"saved_printer_name"_s, u"Front"_s);
        printerPreferences::follow(m_front);
        savedPrintersStore->migrateOldSingleSavedPrinterIfNeeded();
        QCOMPARE(savedPrintersStore->getActive(), m_front);

        savedPrintersStore->upsert(m_label);
        savedPrintersStore->setActive(m_front);
        savedPrintersStore->setRolePrinterId(printerRole::invoice, m_front.id);
        savedPrintersStore->setRolePrinterId(printerRole::kot, m_label.id);
        // Front was active and had the invoices. Label becomes active, the invoice role is emptied
        // and not passed on, and the address goes, as Label has none.
        savedPrintersStore->remove(m_front.id);
        QCOMPARE(savedPrintersStore->getActive(), m_label);
        QCOMPARE(savedPrintersStore->getRolePrinterId(printerRole::invoice), QString());
        QCOMPARE(savedPrintersStore->getRolePrinterId(printerRole::kot), m_label.id);
        QCOMPARE(printerPreferences::ip(), QString());

        savedPrintersStore->remove(m_label.id);
        // A second migration must not bring the removed printer back.
        savedPrintersStore->migrateOldSingleSavedPrinterIfNeeded();
        QVERIFY(savedPrintersStore->getAll().isEmpty());
        QCOMPARE(savedPrintersStore->getActiveId(), QString());
    }

    void addressesAreDecimal_data()
    {
        QTest::addColumn<QString>("ip");
        QTest::addColumn<QString>("host");
        QTest::newRow(" 127.0.0.5 ") << "127.0.0.5"
                                     << "127.0.0.5";
        // A leading zero doesn't make a number octal: 050 is 50, not 40.
        QTest::newRow("127.0.1.050") << "127.0.1.50"
                                     << "127.0.1.50";
        QTest::newRow("१२७.०.०.१") << "127.0.0.1"
                                   << "127.0.0.1";
        QTest::newRow("kitchen.local") << ""
                                       << "kitchen.local";
        // Neither an address nor a name: too few parts, a part over 255, an empty one,
        // hexadecimal, a single number, a sign, a port, a blank.
        for (const char *none : {"127.0.1", "127.0.1.256", "127.0..5", "0x7f.0.0.1", "127.0.0.0x1",
                                 "2130706433", "127.0.0.-1", "127.0.0.1:9100", " "})
            QTest::newRow(none) << ""
                                << "";
    }

    void addressesAreDecimal()
    {
        // The row's name is itself the input, blanks included. It is UTF-8 because of the row in
        // Hindi digits.
        QTEST(printerAddress::ip(QString::fromUtf8(QTest::currentDataTag())), "ip");
        QTEST(printerAddress::host(QString::fromUtf8(QTest::currentDataTag())), "host");
    }
};

QUORVAN_TEST(StoreTest)
#include "tst_store.moc"
