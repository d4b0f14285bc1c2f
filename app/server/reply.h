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
        Uncertain, // no answer to a change that had gone out: the server may have made it all the same
        Dropped,   // whoever asked has signed out or gone to another business meanwhile
    };

    Reply() = default; // no result
    Reply(Outcome outcome, const QJsonValue &content) : m_outcome(outcome), m_content(content) {}

    // Whether the success flag of this call, "status" or "success", is true.
    bool succeeded(const char *flag = "status") const { return value<bool>(flag).value_or(false); }
    QString message() const; // the server's words
    QString failure() const; // what to tell the user; empty: nothing, or the user was told already
    Outcome outcome() const { return m_outcome; }
    bool isEmpty() const { return content() == QJsonValue(QString()); } // no result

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

private:
    bool isRefusal() const;

    Outcome m_outcome = NoAnswer;
    QJsonValue m_content = QString();
};
