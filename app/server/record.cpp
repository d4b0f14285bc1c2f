#include "server/record.h"
#include <QLoggingCategory>
#include <cmath>

using namespace Qt::StringLiterals;

Q_LOGGING_CATEGORY(records, "quorvan.records")

// No shop writes more into one field, and to lay out 100,000 letters takes seconds.
static constexpr qsizetype longestText = 10'000;

// Larger ones are not exact any more, and smaller ones would pass for 0.
static bool makesSense(double number)
{
    const double size = std::abs(number);
    return size == 0 || (size >= 1e-9 && size < 9007199254740992.0); // 2^53; false for NaN
}

bool reading::read(const QJsonValue &json, QString &value)
{
    if (json.isString() && json.toString().size() <= longestText)
        value = json.toString();
    else if (json.isDouble() && makesSense(json.toDouble()))
        value = QString::number(json.toDouble(), 'f', QLocale::FloatingPointShortest);
    else
        return false;
    if (value.isNull()) value = u""_s; // null means absent
    return true;
}

bool reading::read(const QJsonValue &json, double &value)
{
    bool isNumber = json.isDouble();
    const double found = json.isString() ? json.toString().trimmed().toDouble(&isNumber) : json.toDouble();
    if (!isNumber || !makesSense(found)) return false;
    value = found;
    return true;
}

bool reading::read(const QJsonValue &json, qint64 &value)
{
    double number = 0;
    if (!read(json, number) || std::trunc(number) != number) return false;
    value = qint64(number);
    return true;
}

bool reading::read(const QJsonValue &json, int &value)
{
    qint64 number = 0;
    if (!read(json, number) || number != int(number)) return false;
    value = int(number);
    return true;
}

bool reading::read(const QJsonValue &json, bool &value)
{
    if (json.isBool()) value = json.toBool();
    return json.isBool();
}

bool reading::read(const QJsonValue &json, QDate &value)
{
    const QDate found = QDate::fromString(json.toString().left(10), Qt::ISODate);
    if (found.isValid()) value = found;
    return found.isValid();
}

bool reading::read(const QJsonValue &json, QDateTime &value)
{
    const QDateTime found = QDateTime::fromString(json.toString(), Qt::ISODateWithMs);
    if (found.isValid()) value = found;
    return found.isValid();
}

bool reading::read(const QJsonValue &json, QJsonValue &value)
{
    if (!json.isUndefined()) value = json;
    return !json.isUndefined();
}

bool reading::read(const QJsonValue &json, QJsonObject &value)
{
    if (json.isObject()) value = json.toObject();
    return json.isObject();
}

bool reading::read(const QJsonValue &json, QJsonArray &value)
{
    if (json.isArray()) value = json.toArray();
    return json.isArray();
}

QJsonValue reading::written(const QString &value)
{
    return value.isNull() ? QJsonValue(QJsonValue::Null) : QJsonValue(value);
}

QJsonValue reading::written(const QDate &value)
{
    return written(value.toString(Qt::ISODate));
}

QJsonValue reading::written(const QDateTime &value)
{
    return written(value.toString(Qt::ISODateWithMs));
}

QJsonValue reading::written(const QJsonValue &value)
{
    return value;
}

void reading::reportLeftOut(const char *record, const char *key)
{
    qCWarning(records, "left out a %s: its \"%s\" can't be read", record, key);
}

void Fields::tax(const char *key, double &value, const char *otherKey)
{
    if (m_reading) value = 0;
    figure(key, value, otherKey);
}

QJsonValue Fields::json(const char *key, const char *otherKey) const
{
    const QJsonValue found = m_json.value(QLatin1StringView(key));
    return otherKey && (found.isUndefined() || found.isNull()) ? m_json.value(QLatin1StringView(otherKey))
                                                               : found;
}

void Fields::write(const char *key, const QJsonValue &value)
{
    m_json.insert(QLatin1StringView(key), value);
}
