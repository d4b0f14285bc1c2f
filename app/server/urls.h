#pragma once
#include <QObject>
#include <QQmlEngine>

// Where the server is. Both end in "/".
class Urls : public QObject {
    Q_OBJECT
    QML_ELEMENT
    QML_SINGLETON
    Q_PROPERTY(QString baseurl READ baseurl CONSTANT)
    Q_PROPERTY(QString deeplinkurl READ deeplinkurl CONSTANT)
public:
    static QString baseurl();     // REST calls, live channel and pictures
    static QString deeplinkurl(); // links in QR codes and shared texts
};
