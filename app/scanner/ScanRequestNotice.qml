import Quorvan.Components
import Quorvan.Scanner

// A line above the main screen for as long as another till waits for codes from here.
NoticeBar {
    shown: ScanRequests.waiting
    iconName: "qr_code_scanner"
    text: qsTr("scanwanted")
    action: qsTr("scanforthem")
    onPressed: ScanRequests.serve()
}
