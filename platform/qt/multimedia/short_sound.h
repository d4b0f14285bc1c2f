#pragma once
#include <QAudioDecoder>
#include <QAudioSink>
#include <QBuffer>
#include <QUrl>

// Held ready in memory: with GStreamer, Qt's media player mostly leaves out a sound that is this short.
class ShortSound : public QObject {
    Q_OBJECT
public:
    explicit ShortSound(const QString &file);

    QString file() const { return m_decoder.source().toLocalFile(); }
    void play(); // from the beginning, also while it is being heard

private:
    QAudioDecoder m_decoder;
    QByteArray m_decoded;
    QBuffer m_sound; // empty until all is decoded
    std::unique_ptr<QAudioSink> m_output;
    bool m_isAwaited = false;
};
