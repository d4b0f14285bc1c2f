#include "platform/qt/multimedia/newest_frame.h"

NewestFrame::NewestFrame()
{
    connect(&m_sink, &QVideoSink::videoFrameChanged, this, &NewestFrame::keep, Qt::DirectConnection);
    m_sink.moveToThread(&m_thread);
    m_thread.start();
}

NewestFrame::~NewestFrame()
{
    m_thread.quit();
    m_thread.wait();
}

QVideoFrame NewestFrame::get() const
{
    const QMutexLocker guard(&m_guard);
    return m_frame;
}

void NewestFrame::keep(const QVideoFrame &frame)
{
    {
        const QMutexLocker guard(&m_guard);
        m_frame = frame;
    }
    Q_EMIT changed();
}
