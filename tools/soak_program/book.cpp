#include "book.h"
#include <QJsonDocument>

using namespace Qt::StringLiterals;

void Deed::fields(Fields &json)
{
    static const QStringList words{u"refused"_s, u"doubtful"_s, u"saved"_s};
    QString word = words[told];
    json("what", what);
    json("mark", mark);
    json("business", business);
    json("told", word);
    json("repeats", repeats);
    json("complaints", complaints);
    json("over", isOver);
    told = Told(words.indexOf(word));
}

Book::Book(const QString &file) : m_file(file)
{
    if (!m_file.open(QFile::ReadWrite | QFile::Append | QFile::Unbuffered)) qFatal("There is no book.");
    m_file.seek(0);
    while (!m_file.atEnd())
        take(QJsonDocument::fromJson(m_file.readLine()).object());
}

void Book::write(const Deed &deed)
{
    add(deed.toJson());
}

std::optional<Deed> Book::find(const Deed &deed) const
{
    const auto found = std::ranges::find_if(m_deeds, std::bind_front(&Deed::isSameAs, deed));
    return found == m_deeds.end() ? std::nullopt : std::optional(*found);
}

void Book::writeNews(const QString &words)
{
    add({{u"news"_s, words}});
}

void Book::endErrand(int number)
{
    add({{u"errand"_s, number}});
}

void Book::add(const QJsonObject &line)
{
    m_file.write(QJsonDocument(line).toJson(QJsonDocument::Compact) + '\n');
    take(line);
}

void Book::take(const QJsonObject &line)
{
    if (line.contains(u"errand")) {
        m_lastErrand = line[u"errand"].toInt();
        m_deeds.clear();
        m_news.clear();
    } else if (line.contains(u"news")) {
        m_news += line[u"news"].toString();
    } else if (const auto deed = Deed::fromJson(line)) {
        m_deeds.removeIf(std::bind_front(&Deed::isSameAs, *deed));
        m_deeds += *deed;
    }
}
