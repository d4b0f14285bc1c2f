#pragma once
#include "core/pages/answer.h"
#include "media/library/folder_library.h"
#include <QBuffer>
#include <QDateTime>
#include <QImage>
#include <QTemporaryDir>

// A folder that is the media library. Each file that is added is older than the last, so they are shown in
// the order in which they were added.
class PictureFolder {
public:
    explicit PictureFolder(int pictures = 0)
    {
        QByteArrayList colours;
        for (int hue = 0; hue < 360; hue += 30)
            colours.append(jpeg(QColor::fromHsv(hue, 160, 210)));
        for (int number = 0; number < pictures; ++number)
            add(QStringLiteral("%1.jpg").arg(number), colours[number % colours.size()]);
        use();
    }

    void use() const { mediaLibrary() = std::make_unique<FolderLibrary>(QStringList(root())); }
    QString root() const { return m_folder.path(); }
    QString path(const QString &name) const { return m_folder.filePath(name); }
    QString picture(int number) const { return path(QStringLiteral("%1.jpg").arg(number)); }

    QString add(const QString &name, const QByteArray &content)
    {
        QFileInfo(path(name)).dir().mkpath(QStringLiteral("."));
        QFile file(path(name));
        file.open(QIODevice::WriteOnly | QIODevice::Unbuffered);
        file.write(content);
        file.setFileTime(m_time = m_time.addSecs(-60), QFileDevice::FileModificationTime);
        return file.fileName();
    }

    static QByteArray jpeg(const QImage &picture)
    {
        QBuffer bytes;
        picture.save(&bytes, "JPEG");
        return bytes.data();
    }

    static QByteArray jpeg(const QColor &colour)
    {
        QImage picture(640, 480, QImage::Format_RGB32);
        picture.fill(colour);
        return jpeg(picture);
    }

private:
    QTemporaryDir m_folder;
    QDateTime m_time = QDateTime::currentDateTime();
};

// Answers as a library of another system might: without access, late, or not at all.
class FakeLibrary : public FolderLibrary {
public:
    static FakeLibrary *of(const PictureFolder &folder)
    {
        auto *library = new FakeLibrary(QStringList(folder.root()));
        mediaLibrary().reset(library);
        return library;
    }

    QCoro::Task<MediaAccessState> requestAccess() override { co_return MediaAccessState(access); }
    void openSettings() override { ++settingsOpened; }
    QCoro::Task<std::optional<QList<MediaAsset>>> assets(MediaAlbum album, int start, int end) override
    {
        pages.append(end - start);
        if (const auto late = std::exchange(nextPageWaitsFor, std::nullopt)) co_await *late;
        if (std::exchange(nextPageFails, false)) co_return std::nullopt;
        co_return co_await FolderLibrary::assets(album, start, end);
    }

    MediaAccessState access = MediaAccessState::authorized;
    int settingsOpened = 0;
    QList<int> pages; // the sizes asked for
    std::optional<Answer> nextPageWaitsFor;
    bool nextPageFails = false;

private:
    using FolderLibrary::FolderLibrary;
};
