pragma ComponentBehavior: Bound
import QtQuick
import Quorvan.Catalogue
import Quorvan.Components

FormSection {
    id: root

    required property ProductEditor editor
    property string baseName
    readonly property PackagingVariants variants: editor.packagingVariants

    title: qsTr("sectionpackaging")
    summary: variants.packs
    isFaulty: variants.hasFaultyPack

    FormNote { visible: root.variants.isFixed; text: qsTr("listisfixed") }
    Repeater {
        model: root.open ? root.variants.entries : null

        PackagingVariant {
            visible: entry !== root.variants.base // which has its fields above
            enabled: !root.variants.isFixed
            list: root.variants
            editor: root.editor
            baseName: root.baseName
            onLeaving: add.forceActiveFocus()
        }
    }
    FormButton { id: add; visible: !root.variants.isFixed; text: qsTr("addpackaging"); onClicked: root.variants.addRow() }
}
