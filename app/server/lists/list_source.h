#pragma once
#include "server/reply.h"
#include <QCoroTask>

// Where the server has a list, and how it hands it out. Keys within keys are written "data/bills".
struct ListSource {
    enum Pages {
        One,         // the reply is the whole list
        OnDemand,    // the next one when the user has scrolled to the end
        AsFarAsRead, // likewise, and a new load reads on to where a view is: it follows other tills
        All,         // one after the other, in the background
    };

    QString label;
    QString path; // empty: there is nothing to ask for yet
    QJsonObject parameters = {};
    bool asForm = false; // posted as a form, in place of a GET
    const char *flag = "status";
    const char *rows = "data";
    bool isOneRecord = false; // there lies a record, which becomes the only row

    Pages pages = One;            // asked for with "page", from 1
    int fullPage = 1;             // a page with fewer entries is the last one
    const char *paging = nullptr; // unless the reply's own numbers say otherwise, which lie there
    const char *entryId = "id";   // by which the same entry is known again

    QCoro::Task<Reply> ask(int page) const;
    std::optional<QJsonArray> entries(const Reply &reply) const; // none: the reply is a failure
    bool hasPageAfter(int page, const Reply &reply) const;
    int total(const Reply &reply) const; // 0: it doesn't say
};

struct ListPage {
    std::optional<QJsonArray> entries; // none: the reply is a failure
    bool hasNext = false;
};

// The pages of one list, read one after the other. Whatever a server says of their number, a page that brings
// the same as the one before it is the end: such a server overlooks which page it is asked for.
class ListPages {
public:
    ListPage take(const ListSource &source, int page, const Reply &reply);

private:
    QJsonArray m_before;
    qsizetype m_count = 0;
};
