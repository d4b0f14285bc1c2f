#include "engine/engine_application.h"
#include "engine/renderer.h"
#include "platform/application_entry.h"
#include <QLibrary>
#include <QQuickView>

static std::vector<char *> pointers(std::vector<std::string> &texts)
{
    std::vector<char *> pointers;
    for (std::string &text : texts)
        pointers.push_back(text.data());
    pointers.push_back(nullptr);
    return pointers;
}

EngineApplication::EngineApplication(std::vector<std::string> arguments)
    : m_arguments(std::move(arguments)),
      m_argv(pointers(m_arguments)),
      m_argc(static_cast<int>(m_arguments.size())),
      m_application(m_argc, m_argv.data())
{
    // A dialog that closes while the window is hidden must not end the program.
    QApplication::setQuitOnLastWindowClosed(false);
    chooseRenderer();
}

std::shared_ptr<EngineApplication> EngineApplication::create(const EngineProject &project)
{
    std::vector<std::string> arguments = project.entrypointArguments;
    arguments.insert(arguments.begin(), "quorvan");
    const std::shared_ptr<EngineApplication> application(new EngineApplication(std::move(arguments)));
    return application->load(project.dataFolder) ? application : nullptr;
}

bool EngineApplication::load(const std::string &dataFolder)
{
    QLibrary library(QApplication::applicationDirPath() + u'/' + QString::fromStdString(dataFolder) +
                     QStringLiteral("/app.so"));
    m_entry = reinterpret_cast<decltype(&quorvanMain)>(library.resolve("quorvanMain"));
    if (!m_entry) qCritical("%s", qPrintable(library.errorString()));
    return m_entry;
}

int EngineApplication::run(QQuickView *view)
{
    // Inside the loop, so that the application may already quit while it starts.
    QMetaObject::invokeMethod(view, [this, view] { m_entry(view); }, Qt::QueuedConnection);
    return QApplication::exec();
}
