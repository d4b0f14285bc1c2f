import QtQuick
import QtQuick.Layouts
import Quorvan.Components
import Quorvan.Core

// Stands over a section of the invoice set-up; what is put into it stands at its end.
RowLayout {
    property alias iconName: icon.name
    property alias text: label.text

    Layout.topMargin: Theme.Close
    spacing: Theme.Close

    Icon { id: icon; name: "gavel"; size: 20; color: Theme.accent }
    Semibold { id: label; Layout.fillWidth: true; size: Theme.Body; start: true }
}
