#pragma once
#include "host/engine.h"
#include <QObject>

class QWindow;

// The host's window where the host has none: the view itself.
class OwnWindow : public QObject, public HostWindow {
    Q_OBJECT
public:
    OwnWindow(QWindow &view, ViewController &engine);

    std::uintptr_t handle() const override;
    void show() override;
    void hide() override;
    void focus() override;
    void post(unsigned message) override;
    void postQuit() override;

private:
    bool eventFilter(QObject *watched, QEvent *event) override;
    bool close(); // false: the application keeps it open

    QWindow &m_view;
    ViewController &m_engine;
};
