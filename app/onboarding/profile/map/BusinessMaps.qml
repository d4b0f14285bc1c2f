import QtQuick
import QtQuick.Layouts
import Quorvan.Components
import Quorvan.Core
import Quorvan.Onboarding

// The business on a map, and its coordinates.
FocusScope {
    Component.onCompleted: place.determinePosition()

    BusinessMapsState {
        id: place
        onAnimateCamera: position => { if (isLoading) map.camera.show(position); else map.camera.animateTo(position) }
    }
    Loading { anchors.centerIn: parent; visible: place.isLoading }
    ColumnLayout {
        anchors { fill: parent; margins: Theme.Apart; topMargin: Theme.Near }
        visible: !place.isLoading
        spacing: Theme.Near

        Regular { Layout.fillWidth: true; text: qsTr("stayintouch"); color: Theme.muted; start: true }
        BusinessMapView {
            id: map
            Layout.fillWidth: true
            Layout.fillHeight: true
            camera.ownPosition: place.ownPosition
            showsOwnPosition: place.hasOwnPosition
            isSearching: place.isSearching
            onCameraMove: centre => place.updatePosition(centre)
            onOwnPositionAsked: place.determinePosition()
        }
        RowLayout {
            spacing: Theme.Near

            Coordinate { hint: qsTr("latitude"); text: place.latitude; onTextEdited: place.latitude = text; onAccepted: place.moveToEnteredLocation() }
            Coordinate { hint: qsTr("longitude"); text: place.longitude; onTextEdited: place.longitude = text; onAccepted: place.moveToEnteredLocation() }
        }
    }

    component Coordinate: HeadingTextFormField {
        Layout.fillWidth: true
        implicitWidth: 100
        inputMethodHints: Qt.ImhFormattedNumbersOnly
    }
}
