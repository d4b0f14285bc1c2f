#include "testing/kept_pictures.h"
#include <QDir>
#include <QImage>
#include <QTest>

using namespace Qt::StringLiterals;

static QString folder()
{
    return qEnvironmentVariable("QUORVAN_PICTURES");
}

static QString placeOf(const QString &name, const QString &suffix)
{
    QStringList words{QString::fromUtf8(QTest::currentTestFunction()),
                      QString::fromUtf8(QTest::currentDataTag()), name};
    words.removeAll(QString());
    return QDir(folder()).filePath(words.join(u' ').replace(u'/', u'-') + suffix);
}

bool arePicturesKept()
{
    return !folder().isEmpty();
}

void keepPicture(const QImage &picture, const QString &name)
{
    if (arePicturesKept()) picture.save(placeOf(name, u".png"_s));
}

void keepPdf(const QString &file, const QString &name)
{
    if (!arePicturesKept()) return;
    const QString place = placeOf(name, u".pdf"_s);
    QFile::remove(place); // of an earlier run
    QFile::copy(file, place);
}
