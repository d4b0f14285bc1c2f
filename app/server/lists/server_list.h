#pragma once
#include "server/lists/list_loader.h"

// A list that the server has: a record and a path.
//
//     ServerList<GstSlab, &GstSlab::id> m_gstSlabs{{.label = "gst_slabs Api", .path = "common/gst_slabs",
//     ...}};
//
// Where the question changes, give a function that makes it.
template <typename Row, auto Key>
class ServerList : public ListLoader {
public:
    using Model = RowList<Row, Key>;
    using KeyType = typename Model::KeyType;

    explicit ServerList(std::function<ListSource()> source) : ListLoader(std::move(source), &read) {}
    explicit ServerList(const ListSource &source) : ListLoader([source] { return source; }, &read) {}

    Model *model() override { return &m_model; }
    const QList<Row> &rows() const { return m_model.rows(); }
    const Row *find(const KeyType &key) const { return m_model.find(key); }
    int count() const { return m_model.count(); }

protected:
    virtual bool keeps(const Row &) const { return true; } // where a reply holds more than was asked for

private:
    static std::any read(const QJsonArray &entries, bool isFirstPage)
    {
        QList<Row> rows = reading::value<QList<Row>>(entries);
        const bool isUnreadable = rows.isEmpty() && !entries.isEmpty();
        return isFirstPage && isUnreadable ? std::any() : std::any(std::move(rows));
    }

    void take(std::any rows, bool isFirstPage, Others others) override
    {
        QList<Row> page = std::any_cast<QList<Row>>(std::move(rows));
        page.removeIf([this](const Row &row) { return !keeps(row); });
        if (isFirstPage) forgetArrived();
        if (isFirstPage && others == Others::Go) return m_model.replaceRows(std::move(page));
        if (isFirstPage) m_arrived.emplace();
        if (!m_arrived) return m_model.mergeRows(std::move(page)); // the user has asked for one page more

        for (const Row &row : std::as_const(page))
            m_arrived->append(row.*Key);
        m_model.mergeRows(std::move(page));
        while (m_inPlace < std::min(int(m_arrived->size()), count()) &&
               m_model.at(m_inPlace).*Key == m_arrived->at(m_inPlace))
            ++m_inPlace;
        if (others == Others::Stay) return;
        const bool areOut = others == Others::Go;
        if (m_inPlace < std::max(int(m_arrived->size()), areOut ? count() : 0)) arrangeArrived(areOut);
        if (areOut) forgetArrived();
    }

    // In their order. A key is there twice when the server's list has shifted between two pages.
    void arrangeArrived(bool dropsOthers)
    {
        QList<int> kept;
        QList<bool> isKept(count());
        for (const KeyType &key : std::as_const(*m_arrived))
            if (const int row = m_model.indexOf(key); row >= 0 && !std::exchange(isKept[row], true))
                kept.append(row);
        for (int row = 0; row < count() && !dropsOthers; ++row)
            if (!isKept[row]) kept.append(row);
        m_model.keepRows(std::move(kept));
    }

    void forgetArrived()
    {
        m_arrived.reset();
        m_inPlace = 0;
    }

    void dropRows() override
    {
        forgetArrived();
        m_model.clear();
    }

    Model m_model{this};
    std::optional<QList<KeyType>> m_arrived; // since the first page, while several are read in one go
    int m_inPlace = 0; // so many of them are the list's first rows, looked at page by page
};

// Around the base of a list that has a class of its own, for the lint of QML can't look through a template:
//
//     class StateList : public QUORVAN_LIST(ServerList<StateListResult, &StateListResult::id>) {
#ifdef Q_MOC_RUN
#define QUORVAN_LIST(...) ListLoader
#else
#define QUORVAN_LIST(...) __VA_ARGS__
#endif
