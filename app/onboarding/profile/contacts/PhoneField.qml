import QtQuick
import QtQuick.Layouts
import Quorvan.Components

// An Indian phone number.
HeadingTextFormField {
    hint: qsTr("enterphonehint")
    showhinttext: false
    maximumLength: 10
    inputMethodHints: Qt.ImhDialableCharactersOnly
    prefix: Picture {
        Layout.preferredWidth: 25
        Layout.preferredHeight: 20
        image: "assets/images/flagindia.png"
        cover: false
        fallbackIcon: ""
    }
}
