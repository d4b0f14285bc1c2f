#pragma once
#include <QString>

// Where this program keeps its own files: the system's place for them, or the folder given at the start with
// --data-folder. Each folder is a shop device of its own, with its own session.
class DataFolder {
public:
    static QString path(); // exists, for its user alone
    static bool isDefault();
    static QString documents(); // where the user finds his files; each data folder has its own
    static void use(const QString &path);
};
