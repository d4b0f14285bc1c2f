#pragma once
#include "server/record.h"

// What became of a request. Its content is what the server said or, where it said nothing usable, the value
// that stands for the failure.
class Reply {
public:
    enum Outcome {
        Answered,  // by the server, be it with a refusal or an error
        SignedOut, // the server knows no such session
        NoAnswer,  // and nothing was changed
        Uncertain, // no answer of the server's own to a change that had gone out: it may have been made
        Dropped,   // whoever asked has signed out meanwhile
    };

    Reply() = default; // no result
    Reply(Outcome outcome, const QJsonValue &content) : m_outcome(outcome), m_content(content) {}

    // Whether the success flag of this call, "status" or "success", is true.
    bool succeeded(const char *flag = "status") const { return value<bool>(flag).value_or(false); }
    QString message() const; // the server's words
    bool refuses() const;    // by one of these flags
    // What to tell the user of a reply that did not succeed. Empty only if he was told already, or it was
    // dropped. `otherwise` stands in for the general words when the server has answered without any.
    QString failure(const QString &otherwise = {}) const;
    Outcome outcome() const { return m_outcome; }
    bool isUnreached() const { return m_outcome == NoAnswer && words().isEmpty(); } // and nobody knows why
    bool isEmpty() const { return content() == QJsonValue(QString()); }             // no result
    bool saysNone() const { return m_saysNone; } // a refusal: the server has no such thing

    // The values of the reply, read as those of a Record are.
    template <typename Value>
    std::optional<Value> value(const char *key) const
    {
        Value found{};
        return reading::read(body().value(QLatin1StringView(key)), found) ? std::optional(found)
                                                                          : std::nullopt;
    }
    template <typename Value>
    QList<Value> list(const char *key) const
    {
        return value<QList<Value>>(key).value_or(QList<Value>());
    }
    template <typename Whole>
    std::optional<Whole> as() const
    {
        return Whole::fromJson(body());
    }

    QJsonObject body() const { return m_content.toObject(); }
    QJsonValue content() const { return m_content; } // object, list or text

    // For the rules that make replies.
    Reply saying(const QString &words) const; // the server's, which the content may not hold
    Reply sayingNone(bool isNone) const;
    Reply told() const;       // the user has seen its failure
    Reply toQuestion() const; // the request changes nothing, so nothing is uncertain

private:
    QString words() const;

    Outcome m_outcome = NoAnswer;
    QJsonValue m_content = QString();
    QString m_words;
    bool m_isTold = false;
    bool m_saysNone = false;
};
