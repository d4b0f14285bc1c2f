import QtQuick
import QtQuick.Layouts
import Quorvan.Components
import Quorvan.Core
import Quorvan.Devices

// Asks whether a device is to be logged out. Closed while it is busy, it still answers no.
SheetFrame {
    id: root

    required property string deviceName

    title: qsTr("logoutdevice")
    message: qsTr("logoutdevicequestion")

    Semibold { Layout.fillWidth: true; Layout.bottomMargin: Theme.Close; text: root.deviceName; lines: 1 }
    SwipeToConfirm {
        Layout.fillWidth: true
        focus: true
        text: qsTr("swipetologout")
        busy: pause.running
        onSwiped: pause.start()
    }
    Timer {
        id: pause
        interval: LinkedDeviceList.SwipeBusyTime
        onTriggered: root.ThisPage.close(true)
    }
}
