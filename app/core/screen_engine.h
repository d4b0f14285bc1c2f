#pragma once

class QQmlEngine;

// Makes an engine ready for our screens: where their modules are, how pictures are
// fetched, and that texts follow the language.
void prepareEngine(QQmlEngine *engine);
