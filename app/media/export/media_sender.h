#pragma once
#include "media/viewer/picture_view_state.h"

// Stores what the viewer holds for the chat. Once begun, that goes on without the viewer.
class MediaSender : public QObject {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(bool sending MEMBER m_sending NOTIFY changed) // until the last file is on its way
    Q_PROPERTY(bool compressing READ compressing NOTIFY changed)
public:
    using QObject::QObject;

    bool compressing() const { return m_compressions > 0; }

    Q_INVOKABLE void onSendOrPost(PictureViewState *viewer) { send(viewer); }
    QCoro::Task<void> send(QPointer<PictureViewState> viewer); // ends when all is stored, or told

Q_SIGNALS:
    void changed();

private:
    static QCoro::Task<bool> sendVideoToUser(QPointer<MediaSender> self, QString file);
    void countCompression(int step);
    void setSending(bool sending);

    bool m_sending = false;
    int m_compressions = 0;
};
