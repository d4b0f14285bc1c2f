#include "components/frames/voice_note.h"
#include "components/pictures/paper_logo.h"
#include "components/pictures/pictures.h"
#include "server/session.h"
#include <QQuickWindow>

void setUpComponents()
{
    // Small text is crisper this way on the screens that tills have.
    QQuickWindow::setTextRenderType(QQuickWindow::NativeTextRendering);
    Session::onEnd(Pictures::forget);
    Session::onEnd([] { voiceNote->setVoicePlayer(nullptr); });
    Session::onEnd(forgetPaperLogos);
}
