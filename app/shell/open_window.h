#pragma once
#include "core/pages/answer.h"
#include <QCoroTask>
#include <QPointer>

class QQuickView;

// Shows the window in the user's colours and language, ready for questions and pages. It may be open already.
QCoro::Task<void> openWindow(QPointer<QQuickView> view);

// Comes at the latest after a moment: a hidden window draws nothing.
Answer nextFrame(QQuickView *view);

// A question in it that stands before the first page. False: the program is to end.
QCoro::Task<bool> asksToRetry(QString icon, QString title, QString message);
