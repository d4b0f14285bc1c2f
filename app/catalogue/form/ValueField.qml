import QtQuick
import QtQuick.Layouts
import Quorvan.Catalogue
import Quorvan.Components

// The field for one of the typed values. What is wrong with it shows once it has been typed in or submitted.
HeadingTextFormField {
    required property TypedValues typed
    required property string key
    readonly property string fault: typed?.faults[key] ?? ""

    function rule(text) { return fault }

    Layout.fillWidth: true
    Layout.preferredWidth: 100 // those of a row share it evenly
    Layout.alignment: Qt.AlignTop
    maximumLength: 100
    text: typed?.values[key] ?? ""
    onTextEdited: { typed.set(key, text); validate() }
    onFaultChanged: if (error || length > 0) validate()
}
