import QtQuick
import QtQuick.Layouts
import Quorvan.Components

// The address of a page on the web, behind the sign of its site.
TextFormFieldLogin {
    property alias image: sign.image
    property alias tint: sign.tint

    Layout.fillWidth: true
    inputMethodHints: Qt.ImhUrlCharactersOnly
    prefix: Picture { id: sign; Layout.preferredWidth: 18; Layout.preferredHeight: 18; cover: false; fallbackIcon: "" }
}
