import QtQuick
import QtQuick.Layouts
import Quorvan.Components
import Quorvan.Core
import Quorvan.Restaurant

// Says below a guest's lines that they are not all, for their sum is less than his total.
Regular {
    property tableGuest guest

    Layout.fillWidth: true
    visible: guest.hasUnreadLines
    text: qsTr("orderlineunread")
    size: Theme.Small
    color: Theme.textIn(Theme.danger, Theme.page)
    start: true
}
