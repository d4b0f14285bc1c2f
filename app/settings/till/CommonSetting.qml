pragma ComponentBehavior: Bound
import QtQuick
import QtQuick.Layouts
import Quorvan.Components
import Quorvan.Core
import Quorvan.Settings

// What the till does by itself. The server says which switches there are.
SettingsForm {
    title: qsTr("common_setting")
    saveText: qsTr("savesetting")
    list: till.settings
    isEmpty: rows.count === 0
    onSave: till.submit()

    CommonSettingState { id: till }
    Repeater {
        id: rows
        model: till.settings.model

        ColumnLayout {
            id: row

            required property int index
            required property int permissionId
            required property string name
            required property string description
            required property bool isOn

            spacing: Theme.Close

            DotedDivider { Layout.fillWidth: true; leftPadding: Theme.Close; visible: row.index > 0 }
            SettingSwitch {
                Layout.fillWidth: true
                focus: row.index === 0
                text: till.titleOf(row.permissionId) || row.name
                subtitle: till.effectOf(row.permissionId) || row.description
                value: row.isOn
                onChanged: on => till.togglePermission(row.permissionId, on)
            }
        }
    }
}
