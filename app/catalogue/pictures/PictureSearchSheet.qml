pragma ComponentBehavior: Bound
import QtQuick
import QtQuick.Layouts
import Quorvan.Catalogue
import Quorvan.Components
import Quorvan.Core

// Finds pictures on the web, and answers with the one that is pressed.
SheetFrame {
    id: root

    property string query

    title: qsTr("searchpictures")
    Component.onCompleted: finder.search(query)

    PictureSearch { id: finder }
    HeadingTextFormField {
        id: field
        Layout.fillWidth: true
        focus: true
        showhinttext: false
        hint: qsTr("searchhint")
        text: root.query
        suffix: IconButton { size: 34; iconName: "search"; text: qsTr("search"); onClicked: finder.search(field.text) }
        onAccepted: finder.search(text)
    }
    Nodata { Layout.fillWidth: true; visible: finder.foundNothing; text: qsTr("noresultsfound") }
    Flow {
        id: hits
        Layout.fillWidth: true
        spacing: Theme.Close

        Repeater {
            model: finder.hits

            SimpleContainer {
                id: hit

                required property var modelData
                required property int index

                width: Math.floor((hits.width - 2 * hits.spacing) / 3)
                height: width
                radius: Theme.FieldRadius
                text: modelData.title
                Accessible.name: text
                onClicked: finder.choose(index)

                Picture { anchors.fill: parent; radius: hit.radius; image: hit.modelData.image }
                FocusRing { shown: hit.hovered; around: hit.radius }
            }
        }
    }
}
