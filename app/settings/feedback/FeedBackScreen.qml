import QtQuick
import QtQuick.Layouts
import Quorvan.Account
import Quorvan.Components
import Quorvan.Core
import Quorvan.Settings

// Lets the user rate the program and say why.
ColumnPage {
    id: root

    readonly property bool isSending: AuthProvider.feedback.isSubmittingFeedback

    title: qsTr("FeedBack")
    spacing: Theme.Far
    ThisPage.unsaved: feedback.text !== ""

    FeedBackScreenState { id: feedback }

    Semibold { Layout.fillWidth: true; Layout.topMargin: Theme.Close; text: qsTr("kindlyrate"); size: Theme.Title }
    StarRating {
        Layout.alignment: Qt.AlignHCenter
        rating: feedback.rating
        onRated: rating => { if (!root.isSending) feedback.rating = rating }
    }
    ColumnLayout {
        spacing: Theme.Near

        Regular { Layout.fillWidth: true; text: qsTr("tellusmore"); size: Theme.Title; fontWeight: Font.Bold; start: true }
        Inputtextwithlabeltext {
            Layout.fillWidth: true
            Layout.minimumHeight: 130
            focus: true
            hint: qsTr("addfeedback")
            readOnly: root.isSending
            text: feedback.text
            onTextEdited: feedback.text = text
        }
    }
    Item {
        Layout.fillWidth: true
        implicitHeight: submit.height

        MyButton {
            id: submit
            anchors.centerIn: parent
            width: 0.6 * parent.width
            visible: !root.isSending
            text: qsTr("submit")
            onClicked: feedback.submit()
        }
        Loading { anchors.centerIn: parent; size: 40; visible: root.isSending }
    }
}
