import QtQuick
import Quorvan.Cart
import Quorvan.Components
import Quorvan.Core

// The date of a bill, pressed to pick another one.
MyButton {
    required property BillDate date

    implicitHeight: 36
    leftPadding: Theme.Close
    rightPadding: Theme.Close
    color: "transparent"
    textColor: Theme.text
    textsize: Theme.Body
    text: date.text
    iconName: "event"
    isiconfirst: true
    onClicked: date.pick()
}
