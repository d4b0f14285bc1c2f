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
    function read(text) { return text } // into what is kept of it

    Layout.fillWidth: true
    Layout.preferredWidth: 100 // those of a row share it evenly
    Layout.alignment: Qt.AlignTop
    maximumLength: 100
    text: typed?.values[key] ?? ""
    onTextEdited: { typed.set(key, read(text)); validate() }
    onFaultChanged: if (error || length > 0) validate()
}
