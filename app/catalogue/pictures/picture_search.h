#pragma once
#include "server/record.h"
#include <QCoroTask>
#include <QObject>
#include <QtQml/qqmlregistration.h>

struct SearchImageDatum : Record<SearchImageDatum> {
    QString title;
    QString imageUrl;
    QString thumbnail;

    void fields(Fields &json)
    {
        json("title", title);
        json("image_url", imageUrl);
        json("thumbnail", thumbnail);
    }
};

// Searches the web for pictures. Its sheet answers with the QImage of the chosen one.
class PictureSearch : public QObject {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QVariantList hits READ hits NOTIFY changed) // {title, image}
    Q_PROPERTY(bool foundNothing READ foundNothing NOTIFY changed)
public:
    explicit PictureSearch(QObject *parent = nullptr) : QObject(parent) {}

    QCoro::Task<bool> ImageSearch(QString query); // after a failure the old hits stay
    Q_INVOKABLE void search(const QString &query) { ImageSearch(query); }
    Q_INVOKABLE void choose(int index) { take(m_searchImages.value(index).imageUrl); }

    QVariantList hits() const;
    bool foundNothing() const { return m_hasSearched && m_searchImages.isEmpty(); }

Q_SIGNALS:
    void changed();

private:
    QCoro::Task<void> take(QString address);

    QList<SearchImageDatum> m_searchImages;
    bool m_hasSearched = false;
};
