#include "platform/qt/multimedia/short_sound.h"
#include <QMediaDevices>

// GStreamer decodes nothing unless it is told what into.
static QAudioFormat plainFormat()
{
    QAudioFormat format;
    format.setSampleRate(44'100);
    format.setChannelCount(1);
    format.setSampleFormat(QAudioFormat::Int16);
    return format;
}

ShortSound::ShortSound(const QString &file)
{
    connect(&m_decoder, &QAudioDecoder::bufferReady, this, [this] {
        const QAudioBuffer part = m_decoder.read();
        m_decoded.append(part.constData<char>(), part.byteCount());
    });
    connect(&m_decoder, &QAudioDecoder::finished, this, [this] {
        m_sound.setData(m_decoded);
        if (m_isAwaited) play();
    });
    m_decoder.setAudioFormat(plainFormat());
    m_decoder.setSource(QUrl::fromLocalFile(file));
    m_decoder.start();
}

void ShortSound::play()
{
    m_isAwaited = m_sound.data().isEmpty();
    const QAudioDevice device = QMediaDevices::defaultAudioOutput(); // may be another one since the last time
    if (m_isAwaited || device.isNull()) return;
    m_output = std::make_unique<QAudioSink>(device, plainFormat());
    m_sound.close();
    m_sound.open(QIODevice::ReadOnly);
    m_output->start(&m_sound);
}
