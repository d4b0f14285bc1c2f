import QtQuick
import QtQuick.Layouts
import Quorvan.Components
import Quorvan.Core

// An icon, a name with a line below it, and whatever follows them.
RowLayout {
    id: root

    property alias iconName: icon.name
    property alias iconColor: icon.color
    property alias title: title.text
    property alias subtitle: subtitle.text
    property alias subtitleColor: subtitle.color
    property bool wraps: false // for our own texts; a printer's name is cut

    spacing: Theme.Tight

    Icon { id: icon; Layout.rightMargin: Theme.Close; color: Theme.accent }
    ColumnLayout {
        Layout.rightMargin: Theme.Tight
        spacing: 0

        Regular { id: title; Layout.fillWidth: true; fontWeight: Font.DemiBold; start: true; lines: root.wraps ? 0 : 1 }
        Regular {
            id: subtitle
            Layout.fillWidth: true
            visible: text !== ""
            size: Theme.Small
            font.kerning: false // it pulls the dots of an address into the ones
            color: Theme.muted
            start: true
            lines: title.lines
        }
    }
}
