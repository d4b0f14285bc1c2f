pragma ComponentBehavior: Bound
import QtQuick
import QtQuick.Layouts
import Quorvan.Components
import Quorvan.Core
import Quorvan.Restaurant

// Adds or changes a table.
SheetFrame {
    id: root

    property int tableId
    property alias tableName: name.text
    property alias tableCode: code.text
    property alias seats: capacity.text

    title: qsTr("unnamedtable")

    MasterEditor { id: editor }
    Form {
        id: form
        onSubmitted: editor.saveTable(root.tableId, name.text, code.text, Number(capacity.text))

        HeadingTextFormField {
            id: name
            function rule(text) { return text.trim() ? "" : qsTr("masternamerule") }
            Layout.fillWidth: true
            focus: true
            onTextEdited: root.ThisPage.unsaved = true
            hint: qsTr("mastername")
        }
        HeadingTextFormField { id: code; Layout.fillWidth: true; hint: qsTr("mastercode"); onTextEdited: root.ThisPage.unsaved = true }
        HeadingTextFormField {
            id: capacity
            function rule(text) { return text >= 1 ? "" : Texts.fill(qsTr("floorseatsrule"), {most: 999}) }
            Layout.fillWidth: true
            hint: qsTr("floorseats")
            validator: DigitInputFormatter { digits: 3 }
            onTextEdited: root.ThisPage.unsaved = true
        }
        MyButton { Layout.fillWidth: true; text: qsTr("save"); onClicked: form.submit() }
    }
}
