#include "components/frames/voice_note.h"
#include "components/pictures/paper_logo.h"
#include "components/pictures/pictures.h"
#include "dialogs/messages.h"
#include "server/session.h"
#include <QQuickWindow>

static void dropSnackBars()
{
    while (messages->snackBar().duration)
        messages->nextSnackBar();
}

void setUpComponents()
{
    // Small text is crisper this way on the screens that tills have.
    QQuickWindow::setTextRenderType(QQuickWindow::NativeTextRendering);
    // The JPEG decoder's own limit holds where Qt opens a file again by itself, too.
    qputenv("JPEGMEM", "200m");
    Session::onEnd(Pictures::forget);
    Session::onEnd([] { voiceNote->setVoicePlayer(nullptr); });
    Session::onEnd(forgetPaperLogos);
    Session::onEnd(dropSnackBars);
}
