import QtQuick
import QtQuick.Layouts
import Quorvan.Components
import Quorvan.Core

// The party of a bill: badge, name and number. What is put inside stands at the end.
RowLayout {
    id: root

    property string name
    property string mobile

    height: 60
    spacing: Theme.Near

    Avatar {
        name: root.name || root.mobile
        color: Theme.userColor(Number(root.mobile.replace(/\D/g, "")))
    }
    ColumnLayout {
        spacing: 0

        Regular { Layout.fillWidth: true; text: root.name; size: 15; fontWeight: 600; start: true; lines: 1 }
        Regular {
            Layout.fillWidth: true
            visible: text !== ""
            text: root.mobile
            size: Theme.Small
            color: Theme.muted
            start: true
            lines: 1
        }
    }
}
