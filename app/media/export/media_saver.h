#pragma once
#include "media/viewer/media_entry.h"
#include <QCoroTask>

// Takes one entry out of the viewer: into the user's picture or video folder, or to other programs.
class MediaSaver : public QObject {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(bool saving MEMBER m_saving NOTIFY savingChanged)
public:
    using QObject::QObject;

    Q_INVOKABLE void downloadCurrent(MediaEntry *entry) { download(entry); }
    Q_INVOKABLE void shareCurrent(MediaEntry *entry) { share(entry); }

    QCoro::Task<void> download(const MediaEntry *entry);
    QCoro::Task<void> share(const MediaEntry *entry);

Q_SIGNALS:
    void savingChanged();

private:
    bool m_saving = false;
    const MediaEntry *m_sharing = nullptr; // the one asked for last, while its file is on its way
};
