#pragma once
#include "core/pages/answer.h"
#include "server/api.h"

// How a BusinessChange has ended. Unless it is done, the user has been told why.
struct ChangeOutcome {
    enum Kind { NotDone, Unconfirmed, Done }; // Unconfirmed: no answer came, and it may have been done

    Kind kind = NotDone;
    QJsonObject data = {};  // of the server's reply
    bool isRefusal = false; // the server itself has said no, not a gateway or the network

    bool isDone() const { return kind == Done; }
};

// A change of the selected business's data, by a call that answers with "success", and all that follows it.
// The steps may come when whoever asked is gone: they hold values, and use shared state only.
struct BusinessChange {
    QString label;
    HttpMethod method = HttpMethod::post;
    QString path;
    QJsonObject body = {}; // "business_id" is added
    bool isForm = false;   // the body goes as a form, not as JSON
    QString success = {};  // if it is to be told
    QString failure = {};  // for a refusal without words
    bool blocks = true;    // the window takes no input meanwhile

    // Where the general words for "it may have been done" don't fit.
    QString unconfirmed = {};
    // When no clear answer came: the data of the yes that was lost, from what the server has now. Empty: it
    // tells nothing.
    std::function<Answer()> lostAnswer = {};

    // When it is done, or may be: the other devices can't ask what has become of it.
    std::function<void(int business, const ChangeOutcome &outcome)> announce = {};
    // These two only while the business is still the selected one.
    std::function<void(const QJsonObject &data)> apply = {}; // when it is done
    std::function<void()> reload = {}; // however it ends: a refusal often means old data
};

// Ends with the answer; the reload goes on behind it. Without a selected business nothing is sent.
QCoro::Task<ChangeOutcome> changeBusiness(BusinessChange change);
