#pragma once
#include <QObject>

// Keeps the language that the user chooses for the next start, and words the launcher's shortcuts in it.
void followLanguageChoice(QObject *mainScreen);
