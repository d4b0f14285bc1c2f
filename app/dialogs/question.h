#pragma once
#include "core/pages/answer.h"
#include <QColor>
#include <QCoroTask>

namespace dialogs {

// What a ConfirmSheet asks. Where no word is given for a button, it has its usual one.
struct Question {
    QString title;
    QString message;
    QString iconName;
    QString confirm;
    QColor confirmColor;
    QString alternative;             // a third button: see answerTo()
    bool prefersAlternative = false; // it is the filled one, above `confirm`
    QString cancel;
    bool isNews = false;         // there is nothing to cancel
    bool suggestsCancel = false; // where an Enter too many must not confirm
    bool comesByItself = false;  // perhaps while somebody types: no button has the keyboard
    bool mayBeDismissed = false; // by a press beside it, too
    QObject *about = nullptr;    // the question goes away with it, and with its page

    bool operator==(const Question &) const = default;
};

QCoro::Task<bool> ask(Question question);  // true: confirmed
Answer answerTo(const Question &question); // true, false, or the text of `alternative`

} // namespace dialogs
