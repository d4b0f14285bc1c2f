#include "components/pictures.h"
#include "server/session.h"
#include <QQuickWindow>

namespace components {
void setUp()
{
    // Small text is crisper this way on the screens that tills have.
    QQuickWindow::setTextRenderType(QQuickWindow::NativeTextRendering);
    Session::onEnd(Pictures::forget);
}
} // namespace components
