#pragma once
#include <QList>
#include <algorithm>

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
