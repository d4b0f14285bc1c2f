pragma ComponentBehavior: Bound
import QtQuick
import QtQuick.Layouts
import Quorvan.Catalogue
import Quorvan.Components
import Quorvan.Core

FormSection {
    id: root

    required property ProductEditor editor
    readonly property ProductPictures pictures: editor.pictures

    title: qsTr("pictures")
    summary: pictures.shown.length || ""

    Flow {
        Layout.fillWidth: true
        visible: root.pictures.shown.length > 0
        spacing: Theme.Close

        Repeater {
            model: root.open ? root.pictures.shown : []

            Picture {
                id: picture

                required property var modelData
                required property int index

                width: 88
                height: 88
                radius: Theme.FieldRadius
                image: modelData.image
                file: modelData.file

                BinButton {
                    anchors { right: parent.right; top: parent.top; margins: 2 }
                    color: Theme.page
                    onClicked: {
                        DoubleClick.dropRest()
                        add.forceActiveFocus()
                        root.pictures.remove(picture.index)
                    }
                }
            }
        }
    }
    RowLayout {
        spacing: Theme.Close

        FormButton { id: add; text: qsTr("addapicture"); onClicked: root.pictures.pick() }
        FormButton {
            text: qsTr("searchpictures")
            iconName: "image_search"
            onClicked: root.pictures.search(root.editor.details.values.product_name)
        }
    }
}
