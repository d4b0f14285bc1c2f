#include "components/gallery/sample_lists.h"
#include "server/lists/server_list.h"
#include <QTimer>

using namespace Qt::StringLiterals;

struct SampleRow : Record<SampleRow> {
    Q_GADGET
    Q_PROPERTY(QString name MEMBER name CONSTANT)
public:
    QString name;

    void fields(Fields &json) { json.required("name", name); }
    bool operator==(const SampleRow &) const = default;
};

class SampleList : public ServerList<SampleRow, &SampleRow::name> {
public:
    SampleList(const QStringList &answers, ListSource::Pages pages)
        : ServerList(ListSource{.label = u"Sample"_s, .path = u"sample"_s, .pages = pages, .fullPage = 4}),
          m_answers(answers)
    {
        connect(this, &ListLoader::answered, this, [this] {
            if (!m_answers.isEmpty() && !hasMore()) load();
        });
        load();
    }

private:
    QCoro::Task<Reply> ask(const ListSource &, int) override
    {
        const bool isAskedByUser = m_answers.isEmpty();
        const QString answer = isAskedByUser ? u"rows"_s : m_answers.takeFirst();
        if (isAskedByUser || answer == u"silence"_s) {
            const Answer waited;
            if (isAskedByUser) QTimer::singleShot(800, [waited] { waited.give(); });
            connect(this, &QObject::destroyed, [waited] { waited.give(); });
            co_await waited;
        }
        if (answer == u"failure"_s) co_return Reply();

        QJsonArray rows;
        if (answer == u"rows"_s || answer == u"page"_s)
            for (const QString &name : {u"Asha Verma"_s, u"Ravi Kumar"_s, u"मीना शर्मा"_s, u"Imran Khan"_s})
                rows += QJsonObject{{u"name"_s, name}};
        co_return Reply(Reply::Answered, QJsonObject{{u"status"_s, true}, {u"data"_s, rows}});
    }

    QStringList m_answers;
};

ListLoader *SampleLists::after(const QStringList &answers)
{
    return new SampleList(answers, answers.contains(u"page"_s) ? ListSource::OnDemand : ListSource::One);
}

#include "sample_lists.moc"
