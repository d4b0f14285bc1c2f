pragma ComponentBehavior: Bound
import QtQuick
import Quorvan.Components
import Quorvan.Dialogs

// Toasts, and below them the snack bar whose turn it is.
Column {
    id: root

    spacing: 8

    Connections {
        target: Messages
        function onToast(text, kind) { toasts.append({ message: text, kind: kind }) }
    }

    Repeater {
        model: ListModel { id: toasts }

        ToastBar {
            id: toast

            required property int index
            required property int kind
            required property string message

            text: message
            anchors.horizontalCenter: parent?.horizontalCenter
            radius: 20
            color: kind === Messages.Warning ? "#FF5252" : kind === Messages.Success ? "#4CAF50" : "#616161"
            textColor: "#FFFFFF"

            // Long enough to read.
            Timer { running: true; interval: 2000 + 40 * toast.message.length; onTriggered: toasts.remove(toast.index) }
        }
    }

    ToastBar {
        readonly property snackBar shown: Messages.snackBar

        anchors.horizontalCenter: parent.horizontalCenter
        width: Math.min(parent.width, 600)
        visible: shown.duration > 0
        radius: 4
        color: shown.colour === "" ? "#323232" : shown.colour
        textColor: "#FFFFFF"
        start: true
        text: shown.text

        Timer { id: turn; interval: Messages.snackBar.duration; onTriggered: Messages.nextSnackBar() }
        Connections {
            target: Messages
            function onSnackBarChanged() { if (Messages.snackBar.duration > 0) turn.restart() }
        }
    }
}
