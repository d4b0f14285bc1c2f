pragma ComponentBehavior: Bound
import QtQuick
import QtQuick.Layouts
import QtQuick.Templates as T
import Quorvan.Core
import Quorvan.Components
import Quorvan.Media

// The caption over a picture or video that is being edited, between the controls that its user gives it.
Rectangle {
    property alias text: input.text
    property alias leading: before.data
    property alias trailing: after.data

    implicitWidth: 400
    implicitHeight: row.implicitHeight
    radius: 24
    color: MediaLook.veil
    border.color: MediaLook.line

    RowLayout {
        id: row
        anchors { fill: parent; leftMargin: Theme.Near; rightMargin: Theme.Near }
        spacing: 0

        RowLayout {
            id: before
            Layout.alignment: Qt.AlignBottom
            Layout.bottomMargin: 12
            Layout.rightMargin: 12
        }
        Flickable {
            readonly property real lineHeight: input.contentHeight / input.lineCount

            Layout.fillWidth: true
            Layout.rightMargin: 8
            implicitHeight: Math.min(input.lineCount, 6) * lineHeight + 2 * Theme.Near
            clip: true
            boundsBehavior: Flickable.StopAtBounds
            T.ScrollBar.vertical: Scrollbar {}

            T.TextArea.flickable: T.TextArea {
                id: input
                topPadding: Theme.Near
                bottomPadding: Theme.Near
                wrapMode: TextEdit.Wrap
                textFormat: TextEdit.PlainText
                selectByMouse: true
                color: MediaLook.ink
                selectionColor: Theme.chatAccent
                font { family: "Manrope"; pixelSize: 14; weight: Font.DemiBold }
                Accessible.name: hint.text
                Keys.onTabPressed: nextItemInFocusChain().forceActiveFocus(Qt.TabFocusReason)
                cursorDelegate: Rectangle {
                    width: 2
                    height: 20
                    color: Theme.chatAccent
                    visible: input.cursorVisible
                }

                Semibold {
                    id: hint
                    visible: input.length === 0 && input.preeditText === ""
                    y: input.topPadding
                    text: qsTr("addcaption")
                    fontFamily: "Manrope"
                    color: MediaLook.faintInk
                }
            }
        }
        RowLayout {
            id: after
            Layout.alignment: Qt.AlignBottom
            Layout.bottomMargin: 4
            spacing: 16
        }
    }
}
