import QtQuick
import QtQuick.Layouts
import Quorvan.Components
import Quorvan.Core
import Quorvan.Shell

// A line above the main screen as long as something of the account has not arrived.
Rectangle {
    id: root

    required property Bootstrap bootstrap

    readonly property bool needed: bootstrap.finished && (bootstrap.lacksBusinesses || bootstrap.lacksRights)
    readonly property string what: !bootstrap.lacksRights ? qsTr("yourbusinesses")
                                 : !bootstrap.lacksBusinesses ? qsTr("yourrights")
                                 : qsTr("yourbusinesses") + ", " + qsTr("yourrights")

    height: needed ? row.implicitHeight + 2 * Theme.Tight : 0
    color: Theme.raised
    clip: true
    Behavior on height { NumberAnimation { duration: 200; easing.type: Easing.OutCubic } }

    Rectangle {
        anchors.bottom: parent.bottom
        width: parent.width
        height: 1
        color: Theme.divider
    }
    RowLayout {
        id: row
        anchors { fill: parent; leftMargin: Theme.Apart; rightMargin: Theme.Apart }
        visible: root.needed
        spacing: Theme.Close

        Loading { visible: root.bootstrap.loading; size: 18 }
        Icon { visible: !root.bootstrap.loading; name: "cloud_off"; size: 18; color: Theme.muted }
        Regular {
            Layout.fillWidth: true
            text: Texts.fill(root.bootstrap.loading ? qsTr("stillloading") : qsTr("couldnotload"), {what: root.what})
            size: Theme.Small
            start: true
        }
        MyButton {
            implicitHeight: 32
            text: qsTr("retry")
            textsize: Theme.Small
            color: "transparent"
            textColor: Theme.accent
            enabled: !root.bootstrap.loading
            onClicked: root.bootstrap.catchUp()
        }
    }
}
