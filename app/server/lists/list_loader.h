#pragma once
#include "core/lists/row_list.h"
#include "core/pages/answer.h"
#include "server/lists/list_source.h"
#include <any>

// What a ServerList is whatever its rows are, and what a screen sees of it. The newest request wins, and the
// rows stay until others have come.
class ListLoader : public QObject {
    Q_OBJECT
    QML_ELEMENT
    QML_UNCREATABLE("A list is made by its state object")
    Q_PROPERTY(RowListModel *model READ model CONSTANT)
    Q_PROPERTY(State state READ state NOTIFY stateChanged)
    Q_PROPERTY(bool loading READ loading NOTIFY stateChanged)
    Q_PROPERTY(bool wasLoaded READ wasLoaded NOTIFY stateChanged)
    Q_PROPERTY(bool hasMore READ hasMore NOTIFY stateChanged)
    Q_PROPERTY(bool lastFailed READ lastFailed NOTIFY stateChanged)
    Q_PROPERTY(bool brokenOff READ brokenOff NOTIFY stateChanged)
    Q_PROPERTY(QString failure READ failure NOTIFY stateChanged)
public:
    // With ListSource::All, Loading lasts to the last page.
    enum class State { NotLoaded, Loading, Loaded, Failed };
    Q_ENUM(State)

    ~ListLoader() override;

    // Asks anew, in place of whatever is under way, and ends with the first page. Who is overtaken gets the
    // outcome of the newer load. False also when the list has been emptied meanwhile, or is gone.
    // A load that has itself overtaken one may finish before the same question is asked again: else reloads
    // that come faster than the answers would never show anything.
    QCoro::Task<bool> load();
    Q_INVOKABLE void refresh() { load(); }
    void refreshQuietly();       // if that fails, the list counts as loaded, as before
    Q_INVOKABLE void loadOnce(); // unless it is loaded or on its way
    Q_INVOKABLE void loadMore(); // the next page, if there is one and the last has come
    Q_INVOKABLE void retry();    // the page that failed
    void clear();                // not loaded again; what is under way is dropped
    void loadWhenBack();         // each time that the connection is, if it was asked for and has never come
    // Said on `readsAgain`, by a view that is so far down: 1 is the end.
    Q_INVOKABLE void keep(double part);

    virtual RowListModel *model() = 0;
    State state() const { return m_state; }
    bool loading() const { return m_state == State::Loading; }
    bool wasLoaded() const { return m_wasLoaded; } // rows have come, or the news that there are none
    bool hasMore() const { return m_hasMore; }
    // The last page has come, and none has failed since: only then do the rows add up to anything.
    bool isWhole() const { return m_isWhole && !brokenOff(); }

    // These three stay as they are while the next try is under way.
    bool lastFailed() const { return m_failedPage > 0; }
    bool brokenOff() const { return m_failedPage > 1; } // the first page came, a later one did not
    QString failure() const { return m_failure; }       // the words for it, if there are any

Q_SIGNALS:
    void stateChanged();
    void readsAgain(); // with AsFarAsRead: pages that no view keeps go with this load
    // For what else a reply holds, or a word about a failure. Its rows are in the list, the state follows.
    void answered(const Reply &reply);

protected:
    // Runs on another thread. Nothing: the first page has entries, and none can be read.
    using Reader = std::any (*)(const QJsonArray &entries, bool isFirstPage);
    ListLoader(std::function<ListSource()> source, Reader read);

    bool isQuiet() const { return m_isQuiet; } // nobody has asked for the load that is under way

    virtual QCoro::Task<Reply> ask(const ListSource &source, int page) { return source.ask(page); }
    // Of each reply that counts, before its rows are taken.
    virtual ListPage pageOf(const ListSource &source, int page, const Reply &reply)
    {
        return m_pages.take(source, page, reply);
    }
    enum class Others { Stay, StayBelow, Go }; // the rows that have not come since the first page
    virtual void take(std::any rows, bool isFirstPage, Others others) = 0;
    virtual void dropRows() = 0;

private:
    bool answers(const ListSource &source) const;
    void begin(bool hasRightOfWay);
    QCoro::Task<void> fetch(int page);
    void takePage(std::any rows, int page, Others others);
    void setState(State state);

    const std::function<ListSource()> m_makeSource;
    const Reader m_read;
    ListSource m_source;         // of the newest load: all its pages answer the same question
    int m_session = 0;           // in which it was asked
    QList<Answer> m_waiting;     // for its first page
    QList<Answer> m_waitingNext; // for the load after it
    int m_newest = 0;            // the number of the request that counts
    int m_clears = 0;
    ListPages m_pages;
    int m_page = 0;       // the last one that came
    int m_pagesShown = 0; // that the rows fill, also while they are read again
    int m_readsTo = 1;    // where this load ends, be the list longer
    int m_failedPage = 0;
    State m_state = State::NotLoaded;
    bool m_hasRightOfWay = false;
    bool m_isQuiet = false;
    bool m_isTaking = false;
    bool m_wasLoaded = false;
    bool m_isWhole = false;
    bool m_hasMore = false;
    QString m_failure;
};
