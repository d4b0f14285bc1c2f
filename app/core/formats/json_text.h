#pragma once
#include <QJsonDocument>
#include <QString>

// An object or list as the text that some calls and preferences hold.
inline QString jsonText(const auto &json)
{
    return QString::fromUtf8(QJsonDocument(json).toJson(QJsonDocument::Compact));
}
