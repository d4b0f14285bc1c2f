#include "stock/records/word.h"
#include "server/record.h"
#include <mutex>
#include <unordered_set>

Word::Word(const QString &text)
{
    if (text.isEmpty()) return;
    static std::mutex mutex;
    static auto &words = *new std::unordered_set<QString>; // a page may still be read while the program ends
    const std::lock_guard lock(mutex);
    m_text = &*words.insert(text).first;
}

void Word::field(Fields &json, const char *key)
{
    QString found = text();
    json(key, found);
    *this = found;
}
