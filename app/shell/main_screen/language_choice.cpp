#include "shell/main_screen/language_choice.h"
#include "core/storage/pref_utils.h"
#include "core/translation_provider.h"
#include "core/translation_service.h"
#include "shell/notifications/app_shortcut_manager.h"

void followLanguageChoice(QObject *mainScreen)
{
    // A logout has cleared the choice, while the screens go on in that language.
    if (PrefUtils::getlanguage() != translationProvider->currentLang())
        PrefUtils::setlanguage(translationProvider->currentLang());

    QObject::connect(&appContainer.read(translationProvider), &TranslationProvider::changed, mainScreen, [] {
        PrefUtils::setlanguage(translationProvider->currentLang());
        AppShortcutManager::setupAppShortcuts(qsTr("tessambook"), qsTr("new_chat"), qsTr("pos"),
                                              qsTr("profile"));
    });
}
