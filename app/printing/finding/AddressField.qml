import QtQuick
import QtQuick.Layouts
import Quorvan.Components
import Quorvan.Core

HeadingTextFormField {
    Layout.fillWidth: true
    focus: true
    hint: "192.168.1.100"
    font.kerning: false // it pulls the dots into the ones
    maximumLength: 253
    inputMethodHints: Qt.ImhPreferNumbers
    prefix: Icon { name: "router"; size: 20; color: Theme.muted }
}
