#include "core/screen_engine.h"
#include "core/translation_provider.h"
#include <QQmlEngine>

void prepareEngine(QQmlEngine *engine)
{
    engine->addImportPath(QStringLiteral("qrc:/qml"));
    QObject::connect(translationProvider.operator->(), &TranslationProvider::changed, engine, &QQmlEngine::retranslate);
}
