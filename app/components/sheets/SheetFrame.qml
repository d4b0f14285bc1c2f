import QtQuick
import QtQuick.Layouts
import Quorvan.Components
import Quorvan.Core
import Quorvan.Dialogs
import Quorvan.Navigation

// What the sheets have in common: a title with its cross, a message, and below that what they are about.
FocusScope {
    id: root

    property string title
    property color titleColor: Theme.text
    property string message
    property color messageColor: Theme.text
    property bool closesByCrossOnly // by no key, and no press beside it
    property bool isInTheWay // it comes amid other work: a press beside it is meant for what lies there
    default property alias content: content.data
    // The content. Not the difference of two heights, which change one after the other.
    readonly property real heightAround: Theme.Near + head.implicitHeight + Theme.Near + Theme.Far
                                         + (words.visible ? words.implicitHeight + Theme.Close + Theme.Near : 0)

    implicitHeight: column.implicitHeight + Theme.Near + Theme.Far
    ThisPage.cancelButton: cross

    ColumnLayout {
        id: column
        anchors { fill: parent; leftMargin: Theme.Apart; rightMargin: Theme.Apart; topMargin: Theme.Near; bottomMargin: Theme.Far }
        spacing: Theme.Near

        RowLayout {
            id: head

            Regular {
                Layout.fillWidth: true
                Layout.leftMargin: 34
                Layout.rightMargin: cross.visible ? 0 : 34
                Layout.minimumHeight: 34
                text: root.title
                size: Theme.Title
                fontWeight: Font.Medium
                color: root.titleColor
            }
            // A dialog has one of its own.
            IconButton {
                id: cross
                visible: Responsive.isMobile || !Sheet.sheet?.showCloseButton
                size: 34
                iconName: "close"
                text: qsTr("close")
                onClicked: ThisPage.close()
            }
        }
        Regular {
            id: words
            Layout.fillWidth: true
            Layout.bottomMargin: Theme.Close
            visible: text !== ""
            text: root.message
            color: root.messageColor
        }
        ColumnLayout {
            id: content
            spacing: 10
        }
    }
}
