import QtQuick
import QtQuick.Layouts
import Quorvan.Components
import Quorvan.Core

// Says why a table takes no guest. Who types him and his dishes without looking works nothing here, and nothing
// beneath it: that may be another guest's order. Only a press or Escape closes it.
SheetFrame {
    title: qsTr("flooraddguest")
    Keys.onTabPressed: {}
    Keys.onBacktabPressed: {}

    MyButton { Layout.fillWidth: true; focusPolicy: Qt.NoFocus; text: qsTr("ok"); onClicked: ThisPage.close() }
}
