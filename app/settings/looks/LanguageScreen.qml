import QtQuick
import Quorvan.Components
import Quorvan.Core
import Quorvan.Settings

// The language of the screens. The names are not translated, so that whoever chose the wrong one finds back.
SheetFrame {
    title: qsTr("chooselanguage")

    Repeater {
        model: Object.keys(Texts.languages)

        RadioRow {
            required property string modelData

            text: Texts.languages[modelData]
            isChosen: Texts.currentLang === modelData
            onClicked: if (!isChosen) Texts.changeLanguage(modelData)
        }
    }
}
