import QtQuick
import QtQuick.Layouts
import Quorvan.Components
import Quorvan.Core
import Quorvan.Printing

// Its answer is the name as it was typed.
SheetFrame {
    property alias name: field.text

    title: qsTr("renameprinter")
    messageColor: Theme.muted
    Component.onCompleted: field.selectAll()

    Form {
        id: form
        onSubmitted: ThisPage.close(field.text)

        HeadingTextFormField {
            id: field
            Layout.fillWidth: true
            focus: true
            headingtext: qsTr("printername")
            prefix: Icon { name: "print"; size: 20; color: Theme.muted }
        }
        CancelOrConfirm { text: qsTr("saveprintername"); onConfirmed: form.submit() }
    }
}
