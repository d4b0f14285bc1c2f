pragma ComponentBehavior: Bound
import QtQuick
import QtQuick.Layouts

// Blocks in columns of equal width; those of a row are equally high.
GridLayout {
    id: root

    required property var block

    columns: block?.columns ?? 1
    columnSpacing: 10
    rowSpacing: 10

    Repeater {
        model: root.block?.parts

        Loader {
            required property var modelData

            Layout.fillWidth: true
            Layout.fillHeight: true
            Layout.preferredWidth: 1
            Component.onCompleted: setSource(modelData.file, {block: modelData})
        }
    }
}
