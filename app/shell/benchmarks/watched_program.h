#pragma once
#include <QElapsedTimer>
#include <QProcess>
#include <QTemporaryDir>
#include <xcb/xproto.h>

// Where the programs of a benchmark keep their files.
class TemporaryHome : public QTemporaryDir {
public:
    TemporaryHome();
};

// A program on a black display without a window manager, as its user and the system see it.
class WatchedProgram {
public:
    explicit WatchedProgram(const QStringList &command, const QStringList &environment = {});
    ~WatchedProgram();

    void waitForFirstFrame();          // which is white
    void waitForFirstPage();           // which has something in its middle
    void type(const QByteArray &keys); // digits, and '\t', ' ', '\n'
    void rest() const;                 // until it has nothing left to do

    double age() const { return double(m_started.nsecsElapsed()) / 1e6; } // ms
    double processorTime() const;                                         // ms, of all threads
    double memory() const;                                                // MB, with its libraries

    // The longest time, in ms, in which its UI thread has not answered. That it waited for a processor
    // doesn't count.
    double longestStopUntilRest();

private:
    void waitUntil(bool (*isShown)());
    QByteArray status(const char *file) const;
    double timeWithoutProcessor() const;
    xcb_window_t window() const;
    void send(xcb_window_t window, const auto &event);

    xcb_timestamp_t m_keyTime = 0;
    QElapsedTimer m_started;
    QProcess m_process;
};
