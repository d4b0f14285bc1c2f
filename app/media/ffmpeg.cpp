#include "media/ffmpeg.h"
#include "core/deployment.h"
#include <QFileInfo>
#include <QProcess>

using namespace Qt::StringLiterals;

FFmpeg::FFmpeg() : m_program(Deployment::text(u"ffmpegPath"_s)) {}

FFmpeg::Result FFmpeg::run(const QStringList &arguments, QDeadlineTimer deadline) const
{
    QProcess process;
    process.setStandardInputFile(QProcess::nullDevice()); // or it would wait for an answer to its questions
    process.setStandardErrorFile(QProcess::nullDevice());
    process.start(m_program, arguments);
    if (!process.waitForFinished(int(deadline.remainingTime()))) {
        process.kill();
        process.waitForFinished();
        return {};
    }
    if (process.exitStatus() != QProcess::NormalExit) return {};
    return {process.exitCode(), process.readAllStandardOutput()};
}

QString FFmpeg::path(const QString &file)
{
    return QFileInfo(file).absoluteFilePath();
}
