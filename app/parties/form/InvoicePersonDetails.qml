import QtQuick
import QtQuick.Layouts
import Quorvan.Components
import Quorvan.Parties

// Adds parties, one after the other, or edits the one it is given.
SheetFrame {
    id: root

    property alias party: details.party
    property alias choice: details.choice

    title: qsTr("addnewparty")

    PartyFormState {
        id: details
        onBegun: {
            more.expanded = false // or Enter would lead from the next name into its sums
            mobile.forceActiveFocus()
            for (const field of form.fields(form)) field.error = ""
        }
        onNameFilled: {
            name.validate()
            if (name.activeFocus) name.selectAll() // whoever was about to type a name replaces it
        }
    }
    Form {
        id: form
        Layout.fillWidth: true
        onSubmitted: {
            if (details.gst.isValid) return details.submit()
            more.expanded = true // where the fault lies
            submit()
        }

        MobileField {
            id: mobile
            Layout.fillWidth: true
            focus: true
            number: details.typed.contactNumber
            onTyped: number => details.typed.contactNumber = number
        }
        Inputtextwithlabeltext {
            id: name
            Layout.fillWidth: true
            headingtext: qsTr("partyname")
            hint: qsTr("partyname")
            text: details.typed.partyName
            onTextEdited: details.typed.partyName = text

            function rule(text) { return text === "" ? qsTr("valparty") : "" }
        }
        GstAddressBillingSection {
            id: more
            Layout.fillWidth: true
            details: details
        }
        MyButton {
            Layout.alignment: Qt.AlignHCenter
            Layout.preferredWidth: Math.max(implicitWidth, root.width * 0.4)
            text: qsTr("saveandnew")
            onClicked: form.submit()
        }
    }
}
