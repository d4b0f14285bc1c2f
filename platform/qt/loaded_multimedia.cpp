#include "platform/qt/loaded_multimedia.h"
#include <QCoreApplication>
#include <QLibrary>

Multimedia *LoadedMultimedia::service()
{
    if (!std::exchange(m_asked, true)) {
        QLibrary library(QCoreApplication::applicationDirPath() + QStringLiteral("/quorvanmultimedia"));
        if (const auto make = reinterpret_cast<Multimedia *(*)()>(library.resolve("makeMultimedia")))
            m_service.reset(make());
        else
            qWarning("no camera and no sound: %s", qPrintable(library.errorString()));
    }
    return m_service.get();
}
