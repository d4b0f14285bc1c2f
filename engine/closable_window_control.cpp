#include "engine/closable_window_control.h"
#include "engine/window_messages.h"
#include "host/engine.h"

void ClosableWindowControl::show()
{
    m_window.show();
}

void ClosableWindowControl::hide()
{
    m_window.hide();
}

void ClosableWindowControl::focus()
{
    m_window.focus();
}

void ClosableWindowControl::destroy()
{
    // The caller belongs to what goes with the window, so the window closes when the caller has returned.
    m_preventClose = false;
    m_window.post(WindowMessage::close);
}
