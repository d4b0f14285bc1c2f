import QtQuick
import QtQuick.Layouts
import Quorvan.Components
import Quorvan.Core

// Promotes something; unless it is given other words, a website.
Rectangle {
    id: root

    property string leadText: qsTr("websitelead")
    property string highlightText: qsTr("websitehighlight")
    property string tailText: qsTr("websitetail")
    property string buttonText: qsTr("godigital")
    signal tap

    implicitHeight: column.height + 2 * column.y
    radius: Theme.BoxRadius
    gradient: Gradient {
        orientation: Gradient.Horizontal
        GradientStop { position: 0; color: Qt.alpha(Theme.accent, 0.1) }
        GradientStop { position: 1; color: Qt.alpha(Theme.accent, 0.18) }
    }

    ColumnLayout {
        id: column
        x: Theme.Apart
        y: Theme.Apart
        width: root.width - 2 * x
        spacing: Theme.Near

        Regular {
            Layout.fillWidth: true
            textFormat: Text.StyledText
            text: Markup.withBoldTail(root.leadText + " ", root.highlightText, color) + Markup.withBoldTail(" " + root.tailText, "", color)
            start: true
        }
        MyButton { implicitHeight: 40; text: root.buttonText; textsize: Theme.Small; iconName: "arrow_forward"; onClicked: root.tap() }
    }
}
