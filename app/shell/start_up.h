#pragma once

class QQuickView;

// Prepares the services of the application in their order, then shows the first page in the view.
void startUp(QQuickView *view);
