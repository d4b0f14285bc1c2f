// Rendering strokes and labels into a photo of 3200 × 2400, against only scaling and saving that photo.
#include "media/export/flatten.h"
#include "testing/benchmark.h"
#include "testing/window_benchmark.h"
#include <QRandomGenerator>

using namespace Qt::StringLiterals;

int main(int count, char **arguments)
{
    const WindowBenchmark program(count, arguments);
    QRandomGenerator random(1);
    QImage grain(400, 300, QImage::Format_ARGB32);
    random.fillRange(reinterpret_cast<quint32 *>(grain.bits()), grain.sizeInBytes() / 4);
    const QString photo = DataFolder::path() + u"/photo.jpg"_s;
    grain.scaled(3200, 2400, Qt::KeepAspectRatio, Qt::SmoothTransformation).save(photo);

    Edits edits{.canvasSize = {880, 660}};
    for (int line = 0; line < 20; ++line) {
        edits.strokes += {Qt::red, 7, {}};
        for (int point = 0; point < 200; ++point)
            edits.strokes.last().points += QPointF(point * 4, line * 30 + random.bounded(10));
    }
    for (int label = 0; label < 5; ++label)
        edits.texts +=
            {.text = u"Fresh today ताज़ा"_s, .position = {100, label * 100.0}, .hasBackground = true};

    const auto render = [&] {
        if (!flattenEntry(photo, edits).result().endsWith(u".jpg")) qFatal("nothing was rendered");
    };
    const auto scale = [&] {
        QImage(photo).scaledToWidth(1600, Qt::SmoothTransformation).save(photo + u".jpg"_s, "JPG", 90);
    };
    printRatio("rendering 20 strokes and 5 labels into a photo to scaling and saving it", timeOf(render, 7),
               timeOf(scale, 7));
}
