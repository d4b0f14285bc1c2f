import QtQuick
import Quorvan.Core
import Quorvan.Navigation

// The back arrow at the start of a page. Wide windows have one in the app bar, so there it shows only on request.
Item {
    id: root

    property color color: Theme.accent
    property bool showOnDesktop: false

    // A page that does something else on a narrow window says it here.
    function back() { BackStep.go(ThisPage.page) }

    visible: Responsive.isMobile || showOnDesktop
    implicitWidth: Responsive.isMobile ? 40 : box.width
    implicitHeight: 40

    IconButton {
        visible: Responsive.isMobile
        iconName: "arrow_back_ios_new"
        iconSize: 20
        iconColor: root.color
        text: qsTr("back")
        onClicked: root.back()
    }
    BackBox {
        id: box
        visible: !Responsive.isMobile
        anchors.verticalCenter: parent.verticalCenter
    }
}
