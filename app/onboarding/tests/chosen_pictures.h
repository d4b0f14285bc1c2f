#pragma once
#include "dialogs/tests/snack_bars.h"
#include "platform/platform_services.h"
#include <QFile>
#include <QImage>
#include <QTemporaryDir>

// While it lives, the user chooses `files` in every dialog. It makes such files, too.
class ChosenPictures {
public:
    QStringList files;
    int dialogs = 0; // how many were opened

    ChosenPictures() : m_usual(std::exchange(platformServices().fileDialogs, std::make_unique<Dialogs>(this)))
    {
    }
    ~ChosenPictures() { platformServices().fileDialogs = std::move(m_usual); }

    // No picture, so that nothing can reduce it.
    QString ofSize(qint64 bytes, const QString &suffix = QStringLiteral("jpg"))
    {
        QFile file(next(suffix));
        file.open(QIODevice::WriteOnly);
        file.resize(bytes);
        return file.fileName();
    }

    QString picture(QColor colour, QSize size = {40, 30}, const QString &suffix = QStringLiteral("png"))
    {
        QImage image(size, QImage::Format_RGB32);
        image.fill(colour);
        const QString file = next(suffix);
        image.save(file);
        return file;
    }

private:
    struct Dialogs : FileDialogs {
        explicit Dialogs(ChosenPictures *user) : user(user) {}
        QCoro::Task<QStringList> openFiles(QString, QList<Filter>, bool several) override
        {
            ++user->dialogs;
            co_return user->files.mid(0, several ? -1 : 1);
        }
        QCoro::Task<QString> saveFile(QString, QString) override { co_return {}; }
        ChosenPictures *user;
    };
    QString next(const QString &suffix)
    {
        return m_folder.filePath(QString::number(++m_made) + u'.' + suffix);
    }

    std::unique_ptr<FileDialogs> m_usual;
    QTemporaryDir m_folder;
    int m_made = 0;
};
