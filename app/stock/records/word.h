#pragma once
#include <QString>

class Fields;

// A text that recurs in thousands of records, such as the name of a unit. It is kept once, for the run, and a
// record only points to it.
class Word {
public:
    Word() = default;
    Word(const QString &text); // on any thread

    QString text() const { return m_text ? *m_text : QString(); }
    operator QString() const { return text(); }
    bool operator==(const Word &) const = default;

    void field(Fields &json, const char *key);

private:
    const QString *m_text = nullptr;
};
