pragma ComponentBehavior: Bound
import QtQuick
import QtQuick.Layouts
import Quorvan.Components
import Quorvan.Core
import Quorvan.Onboarding

// What is asked about a contact person. The name of the first one outlives the page.
ColumnLayout {
    id: root

    required property int index
    required property PersonContact person
    signal removed

    function takeKeyboard() { goTo(name) }
    function goToLast(rows) { goTo(rows.itemAt(rows.count - 1).input) }

    function goTo(field) {
        parent.ensurePolished() // the page scrolls to a new field only if that has its place
        field.forceActiveFocus(Qt.TabFocusReason)
    }

    spacing: Theme.Near

    Rectangle { Layout.fillWidth: true; visible: root.index > 0; implicitHeight: 1; color: Theme.divider }
    RowLayout {
        visible: root.index > 0

        Semibold { Layout.fillWidth: true; text: Texts.fill(qsTr("personnumber"), {number: root.index + 1}); size: Theme.Title; start: true }
        Deletewidget { onClicked: root.removed() }
    }
    RowLayout {
        spacing: Theme.Close

        Zorvik_Dropdown {
            Layout.alignment: Qt.AlignTop
            Layout.topMargin: name.topPadding
            implicitWidth: 96
            items: [QT_TR_NOOP("titlemr"), QT_TR_NOOP("titlemrs"), QT_TR_NOOP("titlemiss")]
            itemLabel: key => qsTr(key)
            selectedItem: "titlemr"
            onChanged: title => selectedItem = title
        }
        HeadingTextFormField {
            id: name
            Layout.fillWidth: true
            focus: root.index === 0
            hint: qsTr("personname")
            text: root.index === 0 ? BusinessProvider.firstContactName : root.person.name
            onTextEdited: if (root.index === 0) BusinessProvider.firstContactName = text; else root.person.name = text

            function rule(text) { return root.person.nameError(text) }
        }
    }
    Zorvik_Dropdown {
        Layout.fillWidth: true
        label: qsTr("personposition")
        items: Array.from(root.person.positions)
        itemLabel: key => qsTr(key)
        selectedItem: root.person.position
        onChanged: position => root.person.position = position
    }
    PhoneField {
        Layout.fillWidth: true
        headingtext: qsTr("personphone")
        text: root.person.phone
        onTextEdited: root.person.phone = text

        function rule(text) { return root.person.phoneError(text) }
    }
    ColumnLayout {
        spacing: Theme.Tight

        CustomeCheckbox { label: qsTr("setasprimary"); value: root.person.isPrimary; onChanged: on => root.person.isPrimary = on }
        CustomeCheckbox { label: qsTr("receivecalls"); value: root.person.receiveCalls; onChanged: on => root.person.receiveCalls = on }
        CustomeCheckbox {
            label: qsTr("receivenotifications")
            value: root.person.receiveNotifications
            onChanged: on => root.person.receiveNotifications = on
        }
    }
    RowLayout {
        spacing: Theme.Close

        Icon { name: "info_outline"; size: 18; color: Theme.muted }
        Regular { Layout.fillWidth: true; text: qsTr("backupphonewhy"); size: Theme.Small; color: Theme.muted; start: true }
    }
    Repeater {
        id: mobiles
        model: root.person.extraMobiles

        RemovableRow {
            id: mobile
            onRemoved: root.person.removeAdditionalMobile(index)

            PhoneField {
                Layout.fillWidth: true
                text: mobile.display
                onTextEdited: root.person.extraMobiles.setText(mobile.index, text)

                function rule(text) { return root.person.backupError(text) }
            }
        }
    }
    AddAnother { text: qsTr("addanothermobile"); onClicked: { root.person.addAdditionalMobile(); root.goToLast(mobiles) } }
    Regular { Layout.bottomMargin: -6; text: qsTr("Email") }
    Repeater {
        id: emails
        model: root.person.emails

        RemovableRow {
            id: email
            isRemovable: emails.count > 1
            onRemoved: root.person.removeEmail(index)

            HeadingTextFormField {
                Layout.fillWidth: true
                hint: qsTr("enteremailhint")
                showhinttext: false
                inputMethodHints: Qt.ImhEmailCharactersOnly
                text: email.display
                onTextEdited: root.person.emails.setText(email.index, text)

                function rule(text) { return root.person.emailError(text) }
            }
        }
    }
    AddAnother { text: qsTr("addanotheremail"); onClicked: { root.person.addEmail(); root.goToLast(emails) } }
}
