#include "core/lists/search_texts.h"
#include <string_view>

SearchTexts::SearchTexts(const QAbstractItemModel *list, TextsOf textsOf)
    : m_list(list),
      m_textsOf(std::move(textsOf))
{
    using Model = QAbstractItemModel;
    connect(list, &Model::rowsInserted, this, [this](const QModelIndex &, int first, int last) {
        m_texts.insert(first, last - first + 1, {});
        read({first, last});
    });
    connect(list, &Model::rowsRemoved, this,
            [this](const QModelIndex &, int first, int last) { m_texts.remove(first, last - first + 1); });
    connect(list, &Model::rowsMoved, this,
            [this](const QModelIndex &, int first, int last, const QModelIndex &, int before) {
                moveRun(m_texts, {first, last}, before);
            });
    connect(list, &Model::dataChanged, this,
            [this](const QModelIndex &first, const QModelIndex &last) { read({first.row(), last.row()}); });
    connect(list, &Model::modelReset, this, &SearchTexts::readAll);
    connect(list, &Model::layoutChanged, this, &SearchTexts::readAll);
    readAll();
}

QByteArray SearchTexts::folded(const QString &text)
{
    QByteArray folded = text.toCaseFolded().toUtf8();
    folded.squeeze();
    return folded;
}

// Looks out for the last byte: the first is the same in all Hindi letters.
bool SearchTexts::holds(int row, const QByteArray &foldedText) const
{
    const std::string_view wanted(foldedText.constData(), foldedText.size());
    if (wanted.empty()) return true;
    const std::string_view texts(m_texts[row].constData(), m_texts[row].size());
    for (size_t end = wanted.size() - 1; (end = texts.find(wanted.back(), end)) != texts.npos; ++end)
        if (texts.substr(0, end + 1).ends_with(wanted)) return true;
    return false;
}

void SearchTexts::readAll()
{
    m_texts = QList<QByteArray>(m_list->rowCount());
    read({0, count() - 1});
}

void SearchTexts::read(Run rows)
{
    for (int row = rows.first; row <= rows.last; ++row)
        m_texts[row] = folded(m_textsOf(row).join(QChar::Null)); // which nobody can type
}
