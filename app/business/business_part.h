#pragma once
#include "server/api.h"
#include <QTimer>

// What the program holds of the selected business: its parties, its stock, its UPI ids. Whoever derives from
// this is emptied when another business is selected and when the session ends, and loaded again when the
// business is refreshed. For a list from the server there is BusinessList.
class BusinessPart {
public:
    virtual void clear() = 0;
    virtual QCoro::Task<void> reload(int business);          // does nothing: loaded when a screen asks for it
    virtual bool holdsUnsavedInput() const { return false; } // of the user, which clear() would lose

    static void clearAll();
    static bool anyHoldsUnsavedInput();
    static QCoro::Task<void> reloadAll(int business);

protected:
    BusinessPart();
    ~BusinessPart();
    Q_DISABLE_COPY_MOVE(BusinessPart)

    static int selectedBusiness(); // 0: none

    // For a part that is made after the refresh, with the next turn of the event loop.
    virtual void catchUp(int business) { reload(business); }

    // Like those of Api, but the answer is dropped when another business is selected, when this part asks
    // again under the same label, or when it is gone: the reply has not succeeded, and nothing is to be said.
    // A part that saves something asks Api itself, to tell how it ended.
    QCoro::Task<Reply> request(QString label, HttpMethod method, QString path, QJsonObject body = {});
    QCoro::Task<Reply> formdatarequest(QString label, HttpMethod method, QString path, FormData form = {});

private:
    struct Question;
    QCoro::Task<Reply> whileWanted(QString label, QCoro::Task<Reply> asked);
    void dropQuestions();

    QHash<QString, std::shared_ptr<Question>> m_questions; // the newest of each label
    QTimer m_catchUp;
};
