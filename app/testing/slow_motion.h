#pragma once
#include <QtGlobal>

void setPaceOfMotion(double times); // also of the timers in QML

// While it lives, hardly any time passes for the pages: a hand that is faster than any computer.
// TestWindow::placeOf(), which click() uses, ends it.
class SlowMotion {
public:
    SlowMotion() { setPaceOfMotion(0.01); }
    ~SlowMotion() { setPaceOfMotion(1); }
    Q_DISABLE_COPY_MOVE(SlowMotion)
};
