import QtQuick
import Quorvan.Components
import Quorvan.Core

// A checkbox that can also stand for "some".
IconButton {
    property int checkState: Qt.Unchecked

    iconName: checkState === Qt.Checked ? "check_box" : checkState === Qt.Unchecked ? "check_box_outline_blank" : "indeterminate_check_box"
    iconColor: checkState === Qt.Unchecked ? Theme.muted : Theme.accent
    Accessible.role: Accessible.CheckBox
    Accessible.checked: checkState === Qt.Checked
}
