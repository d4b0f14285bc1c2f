import QtQuick
import QtQuick.Layouts
import QtQuick.Templates as T
import Quorvan.Components
import Quorvan.Core

// Every component in its states: the catalogue that screens are composed from.
Rectangle {
    color: Theme.page

    Flickable {
        anchors.fill: parent
        contentHeight: sections.height + 2 * Theme.Far
        T.ScrollBar.vertical: Scrollbar {}

        ColumnLayout {
            id: sections
            x: Theme.Apart
            y: Theme.Far
            width: parent.width - 2 * x
            spacing: Theme.Far

            GalleryTexts { Layout.fillWidth: true }
            GalleryButtons { Layout.fillWidth: true }
            GalleryFields { Layout.fillWidth: true }
            GalleryChoices { Layout.fillWidth: true }
            GalleryPickers { Layout.fillWidth: true }
            GallerySheets { Layout.fillWidth: true }
            GalleryWaiting { Layout.fillWidth: true }
            GalleryLists { Layout.fillWidth: true }
            GalleryDialogs { Layout.fillWidth: true }
        }
    }
}
