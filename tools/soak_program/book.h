#pragma once
#include "server/record.h"
#include <QFile>

// One thing that is to be saved, and what the user was told of it.
struct Deed : Record<Deed> {
    enum Told { Refused, Doubtful, Saved };

    QString what; // "bill", "payment" or "ticket"
    QString mark; // by which it is found on the server
    int business = 0;
    Told told = Refused;
    int repeats = 0;             // that he was warned of, and wanted
    QStringList complaints = {}; // about the program
    bool isOver = false;         // he does no more about it

    void fields(Fields &json);
    bool isSameAs(const Deed &other) const { return what == other.what && mark == other.mark; }
};

// The book of a till's user. As paper does, it outlives the till: after a power cut he knows where he was.
class Book {
public:
    explicit Book(const QString &file);

    void write(const Deed &deed); // the last line about a deed counts
    std::optional<Deed> find(const Deed &deed) const;

    // What the program said of an earlier run, since the last errand.
    void writeNews(const QString &words);
    QStringList news() const { return m_news; }

    void endErrand(int number);
    int lastErrand() const { return m_lastErrand; }

private:
    void take(const QJsonObject &line);
    void add(const QJsonObject &line);

    QFile m_file;
    QList<Deed> m_deeds; // since the last errand
    QStringList m_news;
    int m_lastErrand = 0;
};
