#pragma once
#include "server/lists/list_loader.h"

// Lists for the gallery, which has no server.
class SampleLists : public QObject {
    Q_OBJECT
    QML_ELEMENT
    QML_SINGLETON
public:
    // One that has had these answers: "rows", "page" (rows, and more to come), "none", "failure" or
    // "silence". From then on it gets rows.
    Q_INVOKABLE static ListLoader *after(const QStringList &answers);
};
