pragma ComponentBehavior: Bound
import QtQuick
import QtQuick.Layouts
import Quorvan.Catalogue
import Quorvan.Components
import Quorvan.Core

RowLayout {
    id: root

    required property LabelPreview preview

    spacing: Theme.Close

    Repeater {
        model: root.preview.rolls

        OptionButton {
            required property var modelData

            implicitHeight: Theme.FieldHeight
            leftPadding: Theme.Tight
            rightPadding: Theme.Tight
            text: Texts.fill(qsTr("labelroll"), {width: modelData.width, height: modelData.height})
            textsize: Theme.Body
            isChosen: root.preview.roll.width === modelData.width && root.preview.roll.height === modelData.height
            onClicked: root.preview.roll = modelData
        }
    }
}
