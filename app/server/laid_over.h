#pragma once
#include <QList>
#include <algorithm>
#include <functional>

// Many a record is stored only whole, and another till may have changed it since a form has shown it: so the
// form reads it again before a save, and lays over it what was typed here.
//
// `before`: as it was shown, and as it has gone out since. A save without an answer may have been stored, so
// that what is typed back is a change, too.
template <typename Form, typename... Values>
Form laidOver(Form present, const Form &typed, const QList<Form> &before, Values Form::*...fields)
{
    const auto lay = [&](auto field) {
        const auto isOther = [&](const Form &known) { return known.*field != typed.*field; };
        if (std::ranges::any_of(before, isOther)) present.*field = typed.*field;
    };
    (lay(fields), ...);
    return present;
}

// The same for a list that belongs to a record, row by row. `key` tells which rows are one.
template <typename Row, typename Key = std::identity>
QList<Row> rowsLaidOver(QList<Row> present, const QList<Row> &typed, const QList<QList<Row>> &before,
                        Key key = {})
{
    if (before.contains(present)) return typed;
    const QList<Row> &shown = before.last();
    for (const Row &row : shown)
        if (std::ranges::find(typed, std::invoke(key, row), key) == typed.end()) present.removeAll(row);
    for (const Row &row : typed) {
        if (shown.contains(row)) continue;
        const auto same = std::ranges::find(present, std::invoke(key, row), key);
        same != present.end() ? void(*same = row) : present.append(row);
    }
    return present;
}
