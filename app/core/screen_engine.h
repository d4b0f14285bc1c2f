#pragma once

class QQmlEngine;

// Makes an engine ready for our screens: where their modules are, and that they follow the language.
void prepareEngine(QQmlEngine *engine);
