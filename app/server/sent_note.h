#pragma once
#include <QCoroTask>
#include <QDateTime>
#include <QJsonObject>
#include <memory>

// The file behind InDoubt. It lies on the disk from before something goes out until nobody has to know of it
// any more. Meanwhile the server may have it and this computer not know so, be it for a power cut.
//
// Whoever holds the note keeps it. A session that ends by itself leaves on the disk what is held then, as the
// end of the program does; a logout, here or from another device, leaves nothing.
class SentNote {
public:
    using Ref = std::shared_ptr<const SentNote>;

    // Doesn't wait long for a disk, nor fail without one: the request is to go out all the same. The user is
    // warned if the disk doesn't take the note.
    static QCoro::Task<Ref> write(QString kind, int business, QJsonObject content);
    static Ref begin(const QString &kind, int business, const QJsonObject &content); // store() is to follow

    // What earlier runs and sessions of this account have left in a business and nobody holds yet, the oldest
    // first.
    static QList<Ref> left(const QString &kind, int business);

    static void removeAll();
    static void removeAllBut(const QString &userId); // another account has signed in

    SentNote(const QString &path, const QJsonObject &file);
    ~SentNote();
    SentNote(const SentNote &) = delete;
    SentNote &operator=(const SentNote &) = delete;

    QJsonObject content() const { return m_file[QLatin1StringView("content")].toObject(); }
    const QString &path() const { return m_path; } // no other has it
    QDateTime sentAt() const;
    QString shownTime() const { return sentAt().toString(QLatin1StringView("dd/MM/yyyy HH:mm")); }
    qint64 settledFrom() const { return m_settledFrom; } // by Clock: until then the server may be at it
    void goesOut() const;                                // only now: something had to be waited for

    // The answer has come. The power may go before the user has seen it, and he would enter all again.
    static void holdForAGlance(const Ref &note);

    QCoro::Task<void> change(QJsonObject content) const; // on the disk, too
    QCoro::Task<void> store() const;

private:
    const QString m_path;
    mutable QJsonObject m_file;
    const int m_session;
    mutable qint64 m_settledFrom;
};
