import Quorvan.Catalogue

// Chooses the rate of GST. Where the business is registered, it stands among the main fields.
ChoiceValue {
    required property ProductEditor editor

    typed: editor.details
    key: "gst_slab"
    label: qsTr("taxslab")
    items: editor.offers.gstSlabs
}
