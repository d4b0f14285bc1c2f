pragma ComponentBehavior: Bound
import QtQuick
import QtQuick.Layouts
import Quorvan.Business
import Quorvan.Components
import Quorvan.Core
import Quorvan.Onboarding
import Quorvan.Server

// What kind of business it is.
ProfileColumn {
    id: root

    readonly property ListLoader lines: BusinessCategories.superCategories

    Component.onCompleted: choice.getdata()

    EditBusinessCategorieState { id: choice }
    Regular { Layout.fillWidth: true; text: qsTr("categorieswhy"); color: Theme.muted; start: true }
    Semibold { text: qsTr("areyou"); size: Theme.Title }
    Loading { Layout.fillWidth: true; Layout.preferredHeight: tiles.implicitHeight; visible: root.lines.loading }
    RetryNotice {
        Layout.fillWidth: true
        Layout.preferredHeight: 40
        visible: root.lines.lastFailed && !root.lines.loading
        text: qsTr("categoriesnotloaded")
        onRetried: root.lines.retry()
    }
    ChipStrip {
        id: tiles
        Layout.fillWidth: true
        implicitHeight: 62
        visible: !root.lines.loading && root.lines.model.count > 0
        multiple: true

        Repeater {
            model: root.lines.model

            StripChip {
                required property var model

                strip: tiles
                width: Math.max(100, implicitWidth)
                height: 50
                radius: Theme.ButtonRadius
                text: model.name
                textsize: Theme.Body
                isOn: Array.from(choice.selectedSuperCategories).includes(model.id)
                color: isOn ? Qt.alpha(Theme.accent, 0.3) : Theme.page
                bordercolor: isOn ? Theme.accent : Theme.line
                textColor: isOn ? Theme.accent : Theme.text
                onClicked: choice.toggleSuperCategory(model.id)
            }
        }
    }
    Zorvik_Dropdown {
        Layout.fillWidth: true
        heading: qsTr("childcategories")
        hint: qsTr("selectchildcategory")
        multiple: true
        items: choice.childCategories
        itemLabel: "name"
        listLabel: category => Texts.listed(category.name)
        selectedItems: choice.selectedChildCategories
        onChangedMultiple: chosen => choice.chooseCategories(chosen)

        function rule(selection) { return selection.length ? "" : qsTr("childcategorymissing") }
    }
    Zorvik_Dropdown {
        Layout.fillWidth: true
        heading: qsTr("subcategories")
        hint: qsTr("selectsubcategory")
        multiple: true
        isLoading: BusinessCategories.subChildCategories.loading
        items: BusinessCategories.subChildCategories.model
        itemLabel: "name"
        listLabel: category => Texts.listed(category.name)
        selectedItems: choice.selectedSubCategories
        onChangedMultiple: chosen => choice.selectedSubCategories = chosen

        function rule(selection) { return selection.length ? "" : qsTr("subcategorymissing") }
    }
}
