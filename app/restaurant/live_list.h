#pragma once
#include "business/business_list.h"
#include "dialogs/messages.h"

// A list of the business that also follows what has just been done, here or on another device, before the
// server is asked again. `Self` has the signal `changed()`, which comes when the rows are whole again.
template <typename Self, typename Row>
class LiveList : public BusinessList<Row, &Row::id> {
    using Base = BusinessList<Row, &Row::id>;

public:
    void refreshIfAskedFor()
    {
        if (this->state() != ListLoader::State::NotLoaded) this->refresh();
    }

    void clear() override
    {
        m_tellsFailure = false;
        Base::clear();
        tellChanged();
    }

protected:
    explicit LiveList(std::function<ListSource(int business)> source,
                      typename Base::Loads loads = Base::WithBusiness)
        : Base(std::move(source), loads)
    {
        QObject::connect(this, &ListLoader::answered, this, [this](const Reply &reply) { follow(reply); });
    }

    // If it fails, the user is told, as he is of every next page.
    QCoro::Task<bool> loadOrTell()
    {
        if (this->selectedBusiness()) m_tellsFailure = true;
        return this->load();
    }

    virtual QString failureWords() const { return {}; } // for an answer without any of its own
    virtual void doubt() {} // an answer's rows may be put right before anybody hears of them

    // An answer that is on its way may be older than this change, which is then made once more on its rows.
    // So it must do no harm where it is made already.
    void changeHere(const std::function<void()> &change)
    {
        if (this->loading()) m_crossed.append(change);
        change();
        tellChanged();
    }

    void changeEachRow(const std::function<void(Row &)> &change)
    {
        changeHere([this, change] {
            QList<Row> rows = this->rows();
            std::ranges::for_each(rows, change);
            this->model()->replaceRows(rows);
        });
    }

private:
    QCoro::Task<Reply> ask(const ListSource &source, int page) override
    {
        m_crossed.clear();
        return source.ask(page);
    }

    void follow(const Reply &reply)
    {
        const bool tells = std::exchange(m_tellsFailure, false) || this->brokenOff();
        if (this->lastFailed()) {
            if (tells) Util::showSnackBar(reply.toQuestion().failure(failureWords()));
            return;
        }
        for (const auto &change : std::exchange(m_crossed, {}))
            change();
        doubt();
        tellChanged();
    }

    void tellChanged() { Q_EMIT static_cast<Self *>(this)->changed(); }

    QList<std::function<void()>> m_crossed; // made since the newest request went out
    bool m_tellsFailure = false;
};
