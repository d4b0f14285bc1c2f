#pragma once
#include "platform/print_outcome.h"
#include <QCoroTask>
#include <QPageSize>
#include <functional>
#include <optional>

class QPagedPaintDevice;

// The system's dialog for printing pages.
class PrintDialog {
public:
    // Paints all pages, and says whether it could. It runs on another thread; the device's origin is the
    // paper's corner.
    using Painter = std::function<bool(QPagedPaintDevice &)>;

    virtual ~PrintDialog() = default;
    // Nothing comes back when the user dismissed the dialog. One that he has not asked for makes way for what
    // he types.
    virtual QCoro::Task<std::optional<PrintOutcome>> print(QString documentName, QPageSize size,
                                                           Painter paint, bool isAskedFor) = 0;
};
