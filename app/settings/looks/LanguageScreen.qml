import Quorvan.Components
import Quorvan.Core
import Quorvan.Settings

// The language of the screens. The names are not translated, so that whoever chose the wrong one finds back.
SheetFrame {
    title: qsTr("chooselanguage")

    RadioRow { text: "English"; isChosen: Texts.currentLang === "en"; onClicked: if (!isChosen) Texts.changeLanguage("en") }
    RadioRow { text: "Hindi"; isChosen: Texts.currentLang === "hi"; onClicked: if (!isChosen) Texts.changeLanguage("hi") }
}
