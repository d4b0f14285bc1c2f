#pragma once
#include "host/engine.h"
#include <QApplication>

class QQuickView;

// The process as Qt and the application library see it.
class EngineApplication {
public:
    // Null when the project holds no application library.
    static std::shared_ptr<EngineApplication> create(const EngineProject &project);

    int run(QQuickView *view);

private:
    explicit EngineApplication(std::vector<std::string> arguments);
    bool load(const std::string &dataFolder);

    std::vector<std::string> m_arguments; // Qt keeps pointing at them
    std::vector<char *> m_argv;
    int m_argc;
    QApplication m_application;
    void (*m_entry)(QQuickView *) = nullptr;
};
