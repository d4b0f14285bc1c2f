#pragma once
#include "core/pages/answer.h"
#include <QCoroTask>
#include <QObject>

// Lets the user hand over a picture or documents. The answer is the list of their files: an empty one when
// the picture is to be removed, nothing when nothing was chosen.
//
//     FilePicker.pickPicture(true).then(files => { if (files) state.logoFile = files[0] ?? "" })
class FilePicker : public QObject {
    Q_OBJECT
    QML_ELEMENT
    QML_SINGLETON
public:
    using QObject::QObject;

    Q_INVOKABLE static Answer pickPicture(bool showRemove = false);
    Q_INVOKABLE static Answer pickAttachment(); // a picture, or several documents

    static QCoro::Task<QString> choosePicture(); // one from the disk, as it is; empty: none
    static QCoro::Task<QStringList> choosePictures(bool several);

private:
    static Answer open(const QVariantMap &offered);
    static QCoro::Task<QStringList> pickImage(QString source); // cut to what the user wants of it
    static QCoro::Task<QStringList> pickDocumentss();
};
