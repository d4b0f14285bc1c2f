// From opening the picker to the first grid with all its thumbnails, with 5,000 pictures and with 100.
#include "media/tests/picture_folder.h"
#include "media/tests/shown_cells.h"
#include "navigation/root_navigator.h"
#include "testing/benchmark.h"
#include "testing/window_benchmark.h"

using namespace Qt::StringLiterals;

static double openPicker(TestWindow &window, const PictureFolder &folder)
{
    const auto close = [&] {
        rootNavigator->reset();
        QCoreApplication::sendPostedEvents(nullptr, QEvent::DeferredDelete);
        QCoreApplication::processEvents();
        folder.use();
        for (int filler = 0; filler < 600; ++filler) // no thumbnail of the last round is held
            GalleryThumbCache::put(QString::number(filler), "-");
    };
    const auto open = [&] {
        rootNavigator->push(u"Gallery"_s);
        while (!isGridFull(window))
            QCoreApplication::processEvents(QEventLoop::WaitForMoreEvents);
        drawNow(window);
    };
    return timeAfter(close, open, 3);
}

int main(int count, char **arguments)
{
    const WindowBenchmark program(count, arguments);
    const PictureFolder small(100), large(5000);
    TestWindow window({460, 720});
    double few = 0, many = 0;
    for (int turn = 0; turn < 5; ++turn) { // by turns: the first rounds of a run are slower
        few += openPicker(window, small);
        many += openPicker(window, large);
    }
    printRatio("the first full grid of an album of 5,000 pictures to that of one of 100", many, few);
}
