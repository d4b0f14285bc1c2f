pragma ComponentBehavior: Bound
import QtQuick
import QtQuick.Layouts
import Quorvan.Components
import Quorvan.Core
import Quorvan.Stock

// Ticks the units that the business works with.
FocusScope {
    id: root

    property var changes: ({}) // by unit id; they outlast a reload and a save that fails

    ThisPage.unsaved: Object.keys(changes).length > 0
    Component.onCompleted: UnitMasterList.refresh()

    UnitChoice { id: choice }
    Rectangle { anchors.fill: parent; color: Theme.page }
    ColumnLayout {
        anchors.fill: parent
        spacing: 0

        CustomAppBar {
            Layout.fillWidth: true
            title: qsTr("Unit")
            backbuttonshowintablet: true
            leading: CustomBackButton { showOnDesktop: true }
            actions: RefreshButton { list: UnitMasterList }
        }
        ServerListView {
            Layout.fillWidth: true
            Layout.fillHeight: true
            focus: true
            list: UnitMasterList
            delegate: CheckRow {
                required property int unitId
                required property string unitName
                required property string unitCode
                required property bool isMapped

                label: Texts.listed(unitName, unitCode)
                value: root.changes[unitId] ?? isMapped
                onChanged: on => {
                    const changes = Object.assign({}, root.changes, {[unitId]: on})
                    if (on === isMapped) delete changes[unitId] // taken back
                    root.changes = changes
                }
            }
        }
        FootBar {
            columnWidth: width

            MyButton {
                Layout.fillWidth: true
                enabled: UnitMasterList.model.count > 0
                text: qsTr("save")
                onClicked: choice.submit(root.changes)
            }
        }
    }
}
