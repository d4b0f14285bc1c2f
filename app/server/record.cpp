#include "server/record.h"
#include <QLoggingCategory>
#include <cmath>

using namespace Qt::StringLiterals;

Q_LOGGING_CATEGORY(records, "quorvan.records")

static bool isWhole(double number)
{
    return std::trunc(number) == number && std::abs(number) < 9007199254740992.0; // exact up to 2^53
}

bool reading::read(const QJsonValue &json, QString &value)
{
    if (json.isString())
        value = json.toString();
    else if (!json.isDouble())
        return false;
    else if (isWhole(json.toDouble()))
        value = QString::number(json.toInteger());
    else
        value = QString::number(json.toDouble(), 'f', QLocale::FloatingPointShortest);
    if (value.isNull()) value = u""_s; // null means absent
    return true;
}

bool reading::read(const QJsonValue &json, double &value)
{
    bool isNumber = json.isDouble();
    const double found = json.isString() ? json.toString().trimmed().toDouble(&isNumber) : json.toDouble();
    if (!isNumber || !std::isfinite(found)) return false;
    value = found;
    return true;
}

bool reading::read(const QJsonValue &json, qint64 &value)
{
    double number = 0;
    if (!read(json, number) || !isWhole(number)) return false;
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
    std::optional<double> found = m_reading ? 0 : value;
    required(key, found, otherKey);
    value = *found;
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
