import QtQuick
import QtQuick.Layouts
import Quorvan.Core
import Quorvan.Components
import Quorvan.Scanner

// What a computer without a camera offers: a field for the code.
ColumnLayout {
    id: root

    signal typed(string code)

    spacing: Theme.Near

    Icon { Layout.alignment: Qt.AlignHCenter; name: "no_photography"; size: 48; color: ScannerLook.hint }
    Regular { Layout.fillWidth: true; text: qsTr("nocamera"); size: 18; fontWeight: Font.DemiBold; color: Theme.stageText }
    Regular { Layout.fillWidth: true; text: qsTr("nocameraadvice"); color: ScannerLook.hint }
    HeadingTextFormField {
        id: field
        Layout.fillWidth: true
        Layout.topMargin: Theme.Close
        focus: true
        hint: qsTr("typecode")
        validator: CodeFormatter {}
        showhinttext: false
        fillColor: Theme.page
        Keys.onReturnPressed: event => take(event)
        Keys.onEnterPressed: event => take(event)
        suffix: IconButton {
            size: 32
            visible: field.text.trim() !== ""
            iconName: "arrow_forward"
            iconSize: 20
            iconColor: Theme.accent
            text: qsTr("usecode")
            onClicked: field.take({isAutoRepeat: false})
        }

        function take(event) {
            const code = text.trim()
            if (code === "" || event.isAutoRepeat) return
            clear()
            root.typed(code)
        }
    }
}
