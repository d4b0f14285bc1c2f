#pragma once
#include <QtGlobal>

class QQuickView;

// The one function that the application library exports. The engine calls it once, on the UI thread, when its
// view exists and the platform services are registered; it returns when the start-up has begun.
extern "C" Q_DECL_EXPORT void quorvanMain(QQuickView *view);
