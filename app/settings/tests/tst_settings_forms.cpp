/*
 * Tests that the forms for the till and for invoices put only the user's own edits on top of what
 * the server holds at that moment. Another till saves while a form is open, an answer is lost, a
 * read fails or the business changes during a read. A form reads the settings again before it
 * saves them, and the helpers work by holding or breaking that read. The outcome is then loaded
 * afresh from the server and compared.
 */
#include "business/tests/fresh_shop.h"
#include "business/tests/till_settings.h"
#include "dialogs/dialogs.h"
#include "dialogs/messages.h"
#include "settings/invoice/invoice_setup_state.h"
#include "settings/till/common_setting_state.h"

using namespace Qt::StringLiterals;

// What another till has saved since a form was opened stays, though the server takes the settings only whole.
class SettingsFormsTest : public QObject {
    Q_OBJECT

    StandInServer m_server;
    static constexpr int shop = 1, restaurant = 2; // of the start data
    const QString m_till = u"pos_settings"_s, m_tillSave = u"pos_settings/bulk"_s;
    const QString m_invoice = u"invoice-settings"_s, m_invoiceSave = u"invoice-settings/upsert"_s;

    void fail(const QString &path, int status)
    {
        m_server.control(u"fail"_s, {{"path", path}, {"status", status}});
    }
    void hold(const QString &path, bool holds)
    {
        // A minute outlasts the waits of the tests, so a held answer comes only when the delay is
        // set back to 0.
        m_server.control(u"delay"_s, {{"path", path}, {"ms", holds ? 60'000 : 0}});
    }
    template <typename Form>
    static void save(Form &form)
    {
        form.submit();
        // submit() returns before the save is done, so the waiting sign must be up at once and go
        // when the save has ended.
        QVERIFY(openDialogs->waiting());
        QTRY_VERIFY(!openDialogs->waiting());
    }
    static QList<bool> switches()
    {
        // A fresh object shows what the server holds, not what a form or the shared settings
        // believe. Callers rely on the order, with ShowGst last.
        PosSettings stored;
        await(stored.load());
        return {stored.isOn(PosSettings::PrintKot), stored.isOn(PosSettings::PrintBill),
                stored.isOn(PosSettings::ShowGst)};
    }
    static InvoiceSettingData invoice()
    {
        InvoiceSettings stored;
        await(stored.load());
        return stored.data();
    }
    int saves() { return m_server.requests(m_tillSave) + m_server.requests(m_invoiceSave); }

    template <typename Form>
    void saveUnread(Form &form, const QString &path)
    {
        QTRY_VERIFY(!tillSettings->posSettings()->loading()); // as a save without an answer has asked
        const int before = saves();
        // Clears older messages, so that one found at the end comes from this save.
        while (!messages->snackBar().text.isEmpty())
            messages->nextSnackBar();
        // The read fails, and a form that has not seen the current settings must not write over
        // them: the count of saves stays as it was.
        fail(path, 500);
        save(form);
        QCOMPARE(saves(), before);
        QVERIFY(!messages->snackBar().text.isEmpty());
    }

    template <typename Form>
    void leaveWhileItIsRead(Form &form, const QString &path)
    {
        hold(path, true);
        const int reads = m_server.requests(path);
        form.submit();
        // The business may change only once the request has arrived, or the read would not be
        // under way.
        QTRY_COMPARE(m_server.requests(path), reads + 1);
        business->setSelectedBusiness(restaurant);
        hold(path, false);
        QTRY_VERIFY(!openDialogs->waiting());
        // The restaurant is selected now, so these are its settings: ShowGst off and its own
        // prefix, as before the edits made for the shop.
        QVERIFY(!switches().last() && invoice().salePrefix == u"ANP-"_s);
        QCOMPARE(saves(), 0);
    }

private Q_SLOTS:
    void init() { QVERIFY(openFreshShop(m_server, shop)); }

    void switchesOfTheTill()
    {
        CommonSettingState form;
        QTRY_VERIFY(form.settings()->wasLoaded());
        // Saved by another till after the form has loaded. The form does not touch PrintKot, so
        // its false must survive the save of the form.
        QVERIFY(saveTillSettings({{PosSettings::PrintKot, false}, {PosSettings::PrintBill, true}}));
        form.togglePermission(PosSettings::PrintBill, true);
        form.togglePermission(PosSettings::ShowGst, true);
        fail(m_tillSave, 0); // stored, and the answer is lost
        save(form);
        QCOMPARE(switches(), QList<bool>({false, true, true}));

        // The form does not know that ShowGst was stored as on. Turning it off must reach the
        // server all the same, even if off is what the form had loaded.
        form.togglePermission(PosSettings::ShowGst, false);
        saveUnread(form, m_till);
        save(form);
        QCOMPARE(switches(), QList<bool>({false, true, false}));
    }

    void settingsOfInvoices()
    {
        InvoiceSetupState form;
        QTRY_VERIFY(form.stored()->wasLoaded());
        InvoiceSettingData expected = invoice();
        const QString prefix = expected.saleReturnPrefix;
        // These are the other till's edits. Only salePrefix is edited in both places, and there
        // the form wins with "B-", as it saves last; "BUY-", the logo and the added term stay.
        expected.salePrefix = u"A-"_s;
        expected.purchasePrefix = u"BUY-"_s;
        expected.showShopLogo = false;
        expected.termsConditions += u"No credit"_s;
        QVERIFY(await(tillSettings->invoiceSettings()->invoiceSettings(shop, expected)));
        form.setProperty("salePrefix", u"B-"_s);
        form.setProperty("saleReturnPrefix", u"R-"_s);
        fail(m_invoiceSave, 0);
        save(form);
        expected.salePrefix = u"B-"_s;
        expected.saleReturnPrefix = u"R-"_s;
        // Taken from the server as it stands, so the counter has no part in the comparison.
        expected.saleCounter = invoice().saleCounter;
        QVERIFY(invoice() == expected);

        // Going back to the prefix loaded at first still counts as an edit, since "R-" may have
        // been stored without an answer.
        form.setProperty("saleReturnPrefix", prefix);
        saveUnread(form, m_invoice);
        save(form);
        expected.saleReturnPrefix = prefix;
        QVERIFY(invoice() == expected);
    }

    void rowsThatTwoTillsHaveEdited()
    {
        const auto save = [](const QStringList &terms, const QList<OtherLegalDetail> &details) {
            InvoiceSettingData settings = invoice();
            settings.termsConditions = terms;
            settings.otherLegalDetails = details;
            QVERIFY(await(tillSettings->invoiceSettings()->invoiceSettings(shop, settings)));
        };
        const OtherLegalDetail wrong{.label = u"FSSAI"_s, .value = u"1"_s},
            right{.label = u"FSSAI"_s, .value = u"2"_s};
        save({u"No returns"_s, u"No credit"_s}, {wrong});
        InvoiceSetupState form;
        QTRY_VERIFY(form.stored()->wasLoaded());
        save({u"No returns"_s, u"No credit"_s, u"Keep the bill"_s}, {right});

        form.setProperty("termsConditions", QStringList{u"No returns"_s, u"Cash only"_s});
        form.addLegalDetail();
        // The loaded detail has row id 1, so the added one has 2.
        form.setLegalDetail(2, u"PAN"_s, u"ABCDE1234F"_s);
        // Named in full, as the lambda above hides it.
        SettingsFormsTest::save(form);
        // The form has dropped "No credit" and added "Cash only", while the other till has added
        // "Keep the bill". Both edits hold, with the form's addition last. The corrected detail
        // stays as well, as the form has not touched it.
        QCOMPARE(invoice().termsConditions,
                 QStringList({u"No returns"_s, u"Keep the bill"_s, u"Cash only"_s}));
        QVERIFY(invoice().otherLegalDetails ==
                QList<OtherLegalDetail>({right, {.label = u"PAN"_s, .value = u"ABCDE1234F"_s}}));
    }

    void aBusinessThatIsLeftWhileItIsReadGivesNothingToTheNext()
    {
        CommonSettingState till;
        QTRY_VERIFY(till.settings()->wasLoaded());
        till.togglePermission(PosSettings::ShowGst, true);
        leaveWhileItIsRead(till, m_till);

        // The second form has to load the shop's settings before the restaurant is chosen again.
        business->setSelectedBusiness(shop);
        InvoiceSetupState bills;
        QTRY_VERIFY(bills.stored()->wasLoaded());
        bills.setProperty("salePrefix", u"B-"_s);
        leaveWhileItIsRead(bills, m_invoice);
    }
};

QUORVAN_TEST(SettingsFormsTest)
#include "tst_settings_forms.moc"
