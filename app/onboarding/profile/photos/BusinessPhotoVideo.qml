pragma ComponentBehavior: Bound
import QtQuick
import QtQuick.Layouts
import QtQuick.Templates as T
import Quorvan.Components
import Quorvan.Core
import Quorvan.Onboarding

// Photos of the business.
ProfileColumn {
    BusinessPhotoVideoState { id: photos }

    Semibold { text: qsTr("photoinstructions"); size: Theme.Title }
    Regular { Layout.fillWidth: true; text: qsTr("photoadvice"); color: Theme.muted; start: true; lineHeight: 1.2 }
    UploadBox {
        id: box
        Layout.fillWidth: true
        busy: photos.picker.busy
        iconColor: Theme.text
        title: qsTr("uploadphoto")
        subtitle: qsTr("uploadphotohint")
        onClicked: photos.pickImages()
    }
    Semibold { visible: strip.visible; text: qsTr("uploadedphotos") }
    Flickable {
        id: strip

        function show(tile) { contentX = Math.min(tile.x, Math.max(contentX, tile.x + tile.width - width)) }

        Layout.fillWidth: true
        implicitHeight: row.height + Theme.Near
        visible: uploaded.count + picked.count > 0
        contentWidth: row.width
        boundsBehavior: Flickable.StopAtBounds
        clip: true
        T.ScrollBar.horizontal: Scrollbar {}

        Row {
            id: row
            spacing: Theme.Near

            Repeater {
                id: uploaded
                model: photos.uploadedPaths

                PhotoTile {
                    required property int index
                    required property string modelData

                    image: modelData
                    onReached: strip.show(this)
                    onRemoved: { box.forceActiveFocus(); photos.removeUploaded(index) }
                }
            }
            Repeater {
                id: picked
                model: photos.pickedFiles

                PhotoTile {
                    required property int index
                    required property string modelData

                    file: modelData
                    onReached: strip.show(this)
                    onRemoved: { box.forceActiveFocus(); photos.removePicked(index) }
                }
            }
        }
    }
}
