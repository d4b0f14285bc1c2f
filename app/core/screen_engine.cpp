/*
 * Gives a QML engine its import path, its source of network clients and a retranslation whenever
 * the translation provider reports a change.
 */
#include "core/screen_engine.h"
#include "core/smart_ssl_override.h"
#include "core/translation_provider.h"
#include <QQmlEngine>

void prepareEngine(QQmlEngine *engine)
{
    engine->addImportPath(QStringLiteral("qrc:/qml"));
    // Static, because the engine doesn't own its factory.
    static SmartSSLOverride pictures;
    engine->setNetworkAccessManagerFactory(&pictures);
    QObject::connect(translationProvider.operator->(), &TranslationProvider::changed, engine,
                     &QQmlEngine::retranslate);
}
