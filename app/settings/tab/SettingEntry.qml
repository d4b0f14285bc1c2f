import QtQuick
import QtQuick.Layouts
import Quorvan.Components
import Quorvan.Core

// An entry of the settings, which slides in when its turn has come.
AppStaggerAnimation {
    id: root

    property alias text: entry.text
    property alias iconName: entry.iconName
    property alias showArrow: entry.showArrow
    property bool endsSession
    signal clicked

    Layout.fillWidth: true
    implicitHeight: entry.implicitHeight

    ActionWidgetWithIcon {
        id: entry
        width: root.width
        horizontalPadding: Theme.Close
        verticalPadding: Theme.Close
        iconColor: root.endsSession ? Theme.danger : Theme.accent
        onClicked: root.clicked()
    }
}
