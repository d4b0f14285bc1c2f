#pragma once
#include "core/formats/json_text.h"
#include <QJsonArray>

// Any JSON value as text, also one that can't be a document by itself.
inline QString valueText(const QJsonValue &value)
{
    QJsonArray list;
    list.append(value);
    return jsonText(list).sliced(1).chopped(1);
}
