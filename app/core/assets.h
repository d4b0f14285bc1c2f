#pragma once
#include <QObject>
#include <QQmlEngine>
#include <QUrl>

// The files of data/assets, which lie beside the program: Assets::path("i18n/en.json") in C++,
// source: Assets.url("svg/print.svg") in QML.
class Assets : public QObject {
    Q_OBJECT
    QML_ELEMENT
    QML_SINGLETON
public:
    static QString path(const QString &name);
    Q_INVOKABLE static QUrl url(const QString &name) { return QUrl::fromLocalFile(path(name)); }
};
