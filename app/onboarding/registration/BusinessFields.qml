import QtQuick
import QtQuick.Layouts
import Quorvan.Business
import Quorvan.Components
import Quorvan.Core
import Quorvan.Navigation
import Quorvan.Onboarding

// What is asked about a business.
Form {
    id: root

    required property BusinessForm details
    property bool isFilled: false // a validator that is there sooner would rewrite what the record says
    property bool hadKeyboard: false

    function takeKeyboard() {
        if (hadKeyboard || !visible) return
        hadKeyboard = true
        fields(root)[0].focus = true
    }

    onVisibleChanged: takeKeyboard()
    // The picker may lie below the edge of the window.
    onSubmitted: if (picker.enabled && picker.selection.length === 0) picker.forceActiveFocus(Qt.TabFocusReason)

    UpperCaseTextFormatter { id: capitals }
    DigitInputFormatter { id: digits; dialCode: "91" }

    ColumnLayout {
        spacing: 2

        Semibold { Layout.fillWidth: true; text: qsTr("sd"); size: Theme.Title; color: Theme.accent; start: true }
        Regular { Layout.fillWidth: true; text: qsTr("letstart"); size: Theme.Small; color: Theme.muted; start: true }
    }
    EditablePicture {
        Layout.alignment: Qt.AlignHCenter
        image: root.details.serverLogo
        file: root.details.logoFile
        fallbackIcon: "storefront"
        viewText: qsTr("viewlogo")
        editText: qsTr("changelogo")
        onView: PanelNavigationProvider.push("PictureView", file ? {isViewOnly: true, imageFiles: [file]}
                                                                 : {isViewOnly: true, imageUrls: [image]})
        onEdit: FilePicker.pickPicture(true).then(files => { if (files) root.details.setLogo(files[0] ?? "") })
    }
    Regular { Layout.fillWidth: true; Layout.topMargin: -Theme.Close; text: qsTr("shoplogo"); size: Theme.Small; color: Theme.muted }
    GstBox { Layout.fillWidth: true; value: root.details.gstRegistered; onChanged: on => root.details.gstRegistered = on }
    HeadingTextFormField {
        Layout.fillWidth: true
        visible: root.details.gstRegistered
        headingtext: qsTr("gstno")
        validator: root.isFilled ? capitals : null
        text: root.details.gstNo
        onTextEdited: root.details.gstNo = text

        function rule(text) { return root.details.gstNoError(text) }
    }
    HeadingTextFormField {
        Layout.fillWidth: true
        headingtext: qsTr("sn")
        validator: root.isFilled ? capitals : null
        text: root.details.name
        onTextEdited: root.details.name = text

        function rule(text) { return text ? "" : qsTr("entersn") }
    }
    Inputtextwithlabeltext {
        Layout.fillWidth: true
        headingtext: qsTr("sadd")
        lines: 3
        validator: root.isFilled ? capitals : null
        text: root.details.address
        onTextEdited: root.details.address = text

        function rule(text) { return text ? "" : qsTr("entersadd") }
    }
    HeadingTextFormField {
        Layout.fillWidth: true
        headingtext: qsTr("Email")
        inputMethodHints: Qt.ImhEmailCharactersOnly
        text: root.details.email
        onTextEdited: root.details.email = text
    }
    HeadingTextFormField {
        Layout.fillWidth: true
        headingtext: qsTr("mobno")
        inputMethodHints: Qt.ImhDigitsOnly
        validator: root.isFilled ? digits : null
        text: root.details.phone
        onTextEdited: root.details.phone = text

        function rule(text) { return text ? "" : qsTr("enterno") }
    }
    AllDropdownTrigger {
        id: picker
        Layout.fillWidth: true
        enabled: root.details.isNew
        heading: qsTr("selectcategory")
        hintText: qsTr("selectcategory")
        title: qsTr("selectcategories")
        multiple: true
        isCheckbox: true
        items: BusinessCategories.subChildCategories.model
        itemLabel: "name"
        listLabel: category => Texts.listed(category.name)
        selectedItems: root.details.selectedCategories
        isLoading: BusinessCategories.subChildCategories.loading
        onChangedMultiple: chosen => root.details.chooseCategories(Array.from(chosen).map(category => category.id))
    }
}
