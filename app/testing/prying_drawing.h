#pragma once
#include <QFile>
#include <QTemporaryDir>
#include <sys/inotify.h>
#include <unistd.h>

// A drawing that calls itself a photo, draws another file, and tells whether that was opened.
class PryingDrawing {
public:
    PryingDrawing()
    {
        const QString other = m_folder.filePath(QStringLiteral("other.png"));
        write(other, "secret");
        inotify_add_watch(m_watch, QFile::encodeName(other).constData(), IN_OPEN);
        write(file(), "<svg width='2000' height='8' xmlns='http://www.w3.org/2000/svg' "
                      "xmlns:xlink='http://www.w3.org/1999/xlink'><image width='8' height='8' xlink:href='" +
                          other.toUtf8() + "'/></svg>");
    }
    ~PryingDrawing() { close(m_watch); }

    QString file() const { return m_folder.filePath(QStringLiteral("photo.png")); }
    bool hasOpenedTheOther() const
    {
        char event[4096];
        return read(m_watch, event, sizeof event) > 0;
    }

private:
    static void write(const QString &path, const QByteArray &content)
    {
        QFile file(path);
        file.open(QIODevice::WriteOnly);
        file.write(content);
    }

    QTemporaryDir m_folder;
    const int m_watch = inotify_init1(IN_NONBLOCK);
};
