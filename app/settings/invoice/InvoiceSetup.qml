import QtQuick
import QtQuick.Layouts
import Quorvan.Components
import Quorvan.Core
import Quorvan.Settings

// What the invoices show, and how they are numbered.
SettingsForm {
    title: qsTr("invoicebill")
    saveText: qsTr("saveinvoice")
    list: invoice.stored
    isEmpty: !invoice.stored.wasLoaded
    onSave: invoice.submit()
    ThisPage.unsaved: invoice.isEdited

    InvoiceSetupState { id: invoice }

    SetupHeading { iconName: "visibility"; text: qsTr("invoicedisplay") }
    SetupCard {
        SettingSwitch {
            Layout.fillWidth: true
            focus: true
            text: qsTr("showlogo")
            value: invoice.showShopLogo
            onChanged: on => invoice.showShopLogo = on
        }
        DotedDivider { Layout.fillWidth: true; leftPadding: Theme.Close }
        SettingSwitch {
            Layout.fillWidth: true
            text: qsTr("showmobile")
            subtitle: qsTr("customerbill")
            value: invoice.showMobileNumber
            onChanged: on => invoice.showMobileNumber = on
        }
        DotedDivider { Layout.fillWidth: true; leftPadding: Theme.Close }
        SettingSwitch {
            Layout.fillWidth: true
            text: qsTr("showbalance")
            subtitle: qsTr("previousdue")
            value: invoice.showCustomerDueBalance
            onChanged: on => invoice.showCustomerDueBalance = on
        }
    }
    LegalDetails { setup: invoice }
    SetupHeading { text: qsTr("legalfooter") }
    TermsCard { terms: invoice.termsConditions; onEdited: terms => invoice.termsConditions = terms }
    SetupHeading { iconName: "receipt_long"; text: qsTr("prefix") }
    BillNumbering { setup: invoice }
}
