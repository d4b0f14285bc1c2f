#pragma once
#include "testing/test_window.h"
#include <QProcess>
#include <QTemporaryDir>

// The devices of an owner's staff. Each is this program once more, which runs one function of his test at the
// same server, and links itself by a code. What no screen can tell the others is left as a file.
class StaffDevices {
public:
    StaffDevices();
    ~StaffDevices(); // if the test has failed, tells what they said
    void start(const QString &test, const QString &function);
    bool haveEnded() const;
    bool haveEndedWell() const;

    // On each side.
    static QString path(const QString &file);
    static bool has(const QString &file);
    static void leave(const QString &file, const QByteArray &content = {});

    // On the staff's side.
    static bool isOneOfThem();
    static void join();
    static void showCode(TestWindow &window, const QString &file); // and leaves a picture of the window

private:
    const QTemporaryDir m_folder;
    std::vector<std::unique_ptr<QProcess>> m_devices;
};
