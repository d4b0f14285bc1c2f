/*
 * Checks that an answer reaches a handler in a living engine even though the engine of an earlier
 * handler is gone.
 */
#include "core/pages/answer.h"
#include "testing/testing.h"
#include <QQmlEngine>

using namespace Qt::StringLiterals;

class AnswerTest : public QObject {
    Q_OBJECT
private Q_SLOTS:
    void callsOnlyThoseWhoseEngineIsStillThere()
    {
        const Answer answer;
        QQmlEngine staying;
        {
            QQmlEngine going;
            answer.then(going.evaluate(u"value => value"_s));
        }
        const QJSValue heard = staying.newArray();
        // The outer function runs at once and returns the handler, bound to the array.
        answer.then(staying.evaluate(u"list => value => list.push(value)"_s).call({heard}));
        answer.give(7);
        QTRY_COMPARE(heard.toVariant(), QVariant(QVariantList{7}));
    }
};

QUORVAN_TEST(AnswerTest)
#include "tst_answer.moc"
