#pragma once
#include <QCoroTask>

// Files on their way to the chat. Nothing is sent from here: they are kept where the chat's files lie.
namespace MediaFiles {
enum class Kind { file, image, video };

// Keeps a copy in the folder, a picture as a smaller one. Its path; empty: it could not be saved.
QCoro::Task<QString> sendMediaToUsers(QString folder, QString file, Kind kind);
} // namespace MediaFiles
