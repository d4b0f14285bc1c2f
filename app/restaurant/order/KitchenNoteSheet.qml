import QtQuick
import QtQuick.Layouts
import Quorvan.Components
import Quorvan.Core

// Asks for the note of a ticket, which is its answer, also an empty one. Without an answer nothing is sent.
SheetFrame {
    property alias note: field.text

    title: qsTr("kotnotetitle")
    ThisPage.unsaved: field.length > 0

    Form {
        id: form
        onSubmitted: ThisPage.close(field.text)

        Inputtextwithlabeltext { id: field; Layout.fillWidth: true; focus: true; hint: qsTr("kotnotehint"); lines: 4 }
        MyButton { Layout.fillWidth: true; text: qsTr("kotsend"); onClicked: form.submit() }
    }
}
