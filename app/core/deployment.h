#pragma once
#include <QObject>
#include <QQmlEngine>

// What a deployment sets, by its name in data/settings.json. That file lies beside the program, to be changed
// there; the start option --settings names another one, which may hold only what differs.
class Deployment : public QObject {
    Q_OBJECT
    QML_ELEMENT
    QML_SINGLETON
public:
    Q_INVOKABLE static QString text(const QString &name);
    Q_INVOKABLE static bool open(const QString &name); // an address, in the browser

    // What is wrong with a settings file, as the user is told; empty: nothing. The program doesn't start with
    // one: it would talk to another server than the shop's.
    static QString fault();
    static void readAgain();

    // In place of those of the same names; for tests.
    static void use(const QVariantMap &settings);
    static void useFile(const QString &path);
};
