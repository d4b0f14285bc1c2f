/*
 * Sends files through MediaFiles::sendMediaToUsers and checks the path it gives back and the bytes
 * on disk. The slots share one temporary folder that lives as long as the test object, so a file
 * written by one slot is still there for the next. A save that fails shows as an empty path. The
 * last slot calls utils::generateClientMsgId alone and touches no file.
 */
#include "media/chat_files.h"
#include "media/media_files.h"
#include "testing/full_disk.h"
#include "testing/testing.h"
#include <QFileInfo>
#include <QImage>
#include <QTemporaryDir>

using namespace Qt::StringLiterals;

class MediaFilesTest : public QObject {
    Q_OBJECT

    QTemporaryDir m_folder;
    // Built from m_folder, so it has to be declared after it; members are initialised in the order
    // of declaration.
    const QString m_sent = m_folder.filePath(u"Documents/Sent"_s);

    // Gives the full path, or a null string if the file can't be opened or not every byte is
    // taken.
    QString write(const QString &name, const QByteArray &content)
    {
        QFile file(m_folder.filePath(name));
        return file.open(QIODevice::WriteOnly) && file.write(content) == content.size() ? file.fileName()
                                                                                        : QString();
    }

    static QByteArray contentOf(const QString &path)
    {
        QFile file(path);
        return file.open(QIODevice::ReadOnly) ? file.readAll() : QByteArray();
    }

private Q_SLOTS:
    void aFileKeepsItsNameAndTheNewerOneCounts()
    {
        // The second round saves other bytes under the same name: the path must stay the same and
        // the file must then hold "second".
        for (const QByteArray &content : {"first", "second"}) {
            const QString bill = write(u"INV-57.pdf"_s, content);
            const QString saved = await(MediaFiles::sendMediaToUsers(m_sent, bill, MediaFiles::Kind::file));
            QCOMPARE(saved, m_sent + u"/INV-57.pdf"_s);
            QCOMPARE(contentOf(saved), content);
        }
    }

    void aPictureGetsSmaller()
    {
        QImage photo(3000, 1500, QImage::Format_RGB32);
        photo.fill(Qt::darkGreen);
        const QString path = m_folder.filePath(u"photo.jpg"_s);
        QVERIFY(photo.save(path));
        const QString saved = await(MediaFiles::sendMediaToUsers(m_sent, path, MediaFiles::Kind::image));
        QVERIFY(saved.endsWith(u".jpg"));
        // The longer side comes down to 1920: 1920 / 3000 = 0.64, and 1500 * 0.64 = 960.
        QCOMPARE(QImage(saved).size(), QSize(1920, 960));
        QCOMPARE(QImage(path).width(), 3000);
    }

    void filesPreparedTogetherKeepApart()
    {
        QStringList clips;
        for (int clip = 0; clip < 20; ++clip)
            clips += write(u"%1.mp4"_s.arg(clip), QByteArray::number(clip));
        // All twenty saves are asked for before the first is awaited, so they can overlap. Each
        // clip holds its own number, which would show a swapped file.
        std::vector<QCoro::Task<QString>> saves;
        for (const QString &clip : clips)
            saves.push_back(MediaFiles::sendMediaToUsers(m_sent, clip, MediaFiles::Kind::video));
        QStringList saved;
        for (auto &save : saves)
            saved += await(std::move(save));
        for (int clip = 0; clip < 20; ++clip)
            QCOMPARE(contentOf(saved[clip]), QByteArray::number(clip));
    }

    void aFailedSaveLeavesNoFile()
    {
        const QString folder = m_folder.filePath(u"Images"_s);
        const QString missing = m_folder.filePath(u"missing.jpg"_s);
        QVERIFY(await(MediaFiles::sendMediaToUsers(folder, missing, MediaFiles::Kind::image)).isEmpty());
        // Also true for a folder that was never made, so it fails only on something left behind.
        QVERIFY(QDir(folder).isEmpty());
    }

    void aFullDiskKeepsTheOldFile()
    {
        const QString bill = write(u"INV-58.pdf"_s, "old");
        const QString kept = await(MediaFiles::sendMediaToUsers(m_sent, bill, MediaFiles::Kind::file));
        write(u"INV-58.pdf"_s, "a newer and longer one");
        const QString photo = m_folder.filePath(u"small.jpg"_s);
        QImage picture(8, 8, QImage::Format_RGB32);
        picture.fill(Qt::red);
        QVERIFY(picture.save(photo));

        QString saved;
        {
            const FullDisk full;
            // Two empty results joined stay empty, so one comparison after the block covers both.
            saved += await(MediaFiles::sendMediaToUsers(m_sent, bill, MediaFiles::Kind::file));
            saved += await(MediaFiles::sendMediaToUsers(m_sent, photo, MediaFiles::Kind::image));
        }
        QCOMPARE(saved, QString());
        QCOMPARE(contentOf(kept), "old");
    }

    void saysWhenNothingWasSaved()
    {
        const QString missing = m_folder.filePath(u"missing.pdf"_s);
        QVERIFY(await(MediaFiles::sendMediaToUsers(m_sent, missing, MediaFiles::Kind::file)).isEmpty());
        // A plain file stands where the parent folder should be, so Sent can't be made in it.
        const QString noFolder = write(u"taken"_s, "a file") + u"/Sent"_s;
        QVERIFY(await(MediaFiles::sendMediaToUsers(noFolder, write(u"a.pdf"_s, "a"), MediaFiles::Kind::file))
                    .isEmpty());
    }

    void messageIdNamesRoomAndSender()
    {
        const QString id = utils::generateClientMsgId(u"7"_s, u"room"_s);
        QCOMPARE(id.size(), 12);
        // Equal arguments give the same end from position 8 on, and another first argument changes
        // the part from position 10.
        QCOMPARE(utils::generateClientMsgId(u"7"_s, u"room"_s).mid(8), id.mid(8));
        QVERIFY(utils::generateClientMsgId(u"8"_s, u"room"_s).mid(10) != id.mid(10));
    }
};

QUORVAN_TEST(MediaFilesTest)
#include "tst_media_files.moc"
