#pragma once
#include <QDate>
#include <QJsonArray>
#include <QJsonObject>
#include <QMetaType>
#include <optional>

class Fields;

// What the server sends and gets, as a plain struct. It names its fields once, and can then be read and
// written:
//
//     struct UpiListDatum : Record<UpiListDatum> {
//         int id = 0;
//         QString upiId;
//         std::optional<double> limit;
//         bool isDefault = false;
//
//         void fields(Fields &json)
//         {
//             json.required("id", id);
//             json("upi_id", upiId);
//             json("limit", limit);
//             json("is_default", isDefault);
//         }
//     };
template <typename Self>
struct Record {
    static std::optional<Self> fromJson(const QJsonObject &json); // none: a required value can't be read
    QJsonObject toJson() const;

    // For records that declare `bool operator==(const UpiListDatum &) const = default;`. The others can't be
    // compared.
    template <std::same_as<Record> Base>
    friend bool operator==(const Base &, const Base &)
    {
        return true;
    }
};

// How a value is read: numbers as texts and texts as numbers are taken for what they plainly mean. False: it
// makes no sense, and the value stays as it was.
namespace reading {
bool read(const QJsonValue &json, QString &value);
bool read(const QJsonValue &json, double &value);
bool read(const QJsonValue &json, qint64 &value);
bool read(const QJsonValue &json, int &value);
bool read(const QJsonValue &json, bool &value); // only true and false
bool read(const QJsonValue &json, QDate &value);
bool read(const QJsonValue &json, QDateTime &value);
bool read(const QJsonValue &json, QJsonValue &value); // whatever it is
bool read(const QJsonValue &json, QJsonObject &value);
bool read(const QJsonValue &json, QJsonArray &value);
template <typename Value>
bool read(const QJsonValue &json, std::optional<Value> &value); // an empty text for a number is none
template <typename Value>
bool read(const QJsonValue &json, QList<Value> &value); // without what can't be read
template <typename Self>
bool read(const QJsonValue &json, Record<Self> &value);

QJsonValue written(const QString &value); // a null text as null
QJsonValue written(const QDate &value);
QJsonValue written(const QDateTime &value);
QJsonValue written(const QJsonValue &value);
template <typename Value>
QJsonValue written(const std::optional<Value> &value);
template <typename Value>
QJsonValue written(const QList<Value> &value);
template <typename Self>
QJsonValue written(const Record<Self> &value);

// One value by itself; a default-made one when it is absent or makes no sense.
template <typename Value>
Value value(const QJsonValue &json)
{
    Value found{};
    read(json, found);
    return found;
}

void reportLeftOut(const char *record, const char *key);
} // namespace reading

// Goes over the fields of a record, either to read them from JSON or to write them.
class Fields {
public:
    explicit Fields(const QJsonObject &source) : m_json(source), m_reading(true) {}
    Fields() = default;

    // An absent or senseless value leaves the field as it is. `otherKey` is read when there is nothing under
    // `key`.
    template <typename Value>
    void operator()(const char *key, Value &value, const char *otherKey = nullptr)
    {
        if (m_reading)
            reading::read(json(key, otherKey), value);
        else
            write(key, reading::written(value));
    }

    // For ids, prices and quantities: when it can't be read, the whole record is left out. An optional
    // one may be absent, but not senseless.
    template <typename Value>
    void required(const char *key, Value &value, const char *otherKey = nullptr)
    {
        if (!m_reading)
            write(key, reading::written(value));
        else if (!reading::read(json(key, otherKey), value) && !m_unreadable)
            m_unreadable = key;
    }

    // For amounts and quantities that not every record has, and for whatever holds them: an absent one stays
    // as it is, a senseless one leaves the whole record out, for a 0 in its place would be believed.
    template <typename Value>
    void figure(const char *key, Value &value, const char *otherKey = nullptr)
    {
        std::optional<Value> found = value;
        required(key, found, otherKey);
        value = std::move(*found);
    }

    // For a rate or an amount of tax: absent or null, it is 0; a senseless one leaves the whole record out.
    void tax(const char *key, double &value, const char *otherKey = nullptr);

    // For rights and switches that are numbers or texts: taken only in exactly the type of the field.
    template <typename Value>
    void exact(const char *key, Value &value)
    {
        Value found = value;
        if (!m_reading)
            write(key, reading::written(value));
        else if (reading::read(json(key), found) && reading::written(found) == json(key))
            value = found;
    }

    bool isReading() const { return m_reading; }
    const char *unreadable() const { return m_unreadable; } // the first required key that can't be read
    QJsonObject json() const { return m_json; }

private:
    QJsonValue json(const char *key, const char *otherKey = nullptr) const;
    void write(const char *key, const QJsonValue &value);

    QJsonObject m_json;
    bool m_reading = false;
    const char *m_unreadable = nullptr;
};

template <typename Self>
std::optional<Self> Record<Self>::fromJson(const QJsonObject &json)
{
    Fields reader(json);
    std::optional<Self> record(std::in_place);
    record->fields(reader);
    if (!reader.unreadable()) return record;
    reading::reportLeftOut(QMetaType::fromType<Self>().name(), reader.unreadable());
    return std::nullopt;
}

template <typename Self>
QJsonObject Record<Self>::toJson() const
{
    Fields writer;
    Self record = static_cast<const Self &>(*this);
    record.fields(writer);
    return writer.json();
}

template <typename Value>
bool reading::read(const QJsonValue &json, std::optional<Value> &value)
{
    if (json.isNull() || json.isUndefined()) return true;
    Value found{};
    if (!read(json, found)) return json.isString() && json.toString().trimmed().isEmpty();
    value = std::move(found);
    return true;
}

template <typename Value>
bool reading::read(const QJsonValue &json, QList<Value> &value)
{
    if (!json.isArray()) return false;
    const QJsonArray elements = json.toArray();
    value.clear();
    value.reserve(elements.size());
    for (const QJsonValue &element : elements) {
        Value found{};
        if (read(element, found)) value.append(std::move(found));
    }
    return true;
}

template <typename Self>
bool reading::read(const QJsonValue &json, Record<Self> &value)
{
    if (!json.isObject()) return false;
    std::optional<Self> found = Self::fromJson(json.toObject());
    if (found) static_cast<Self &>(value) = std::move(*found);
    return found.has_value();
}

template <typename Value>
QJsonValue reading::written(const std::optional<Value> &value)
{
    return value ? written(*value) : QJsonValue(QJsonValue::Null);
}

template <typename Value>
QJsonValue reading::written(const QList<Value> &value)
{
    QJsonArray array;
    for (const Value &element : value)
        array.append(written(element));
    return array;
}

template <typename Self>
QJsonValue reading::written(const Record<Self> &value)
{
    return value.toJson();
}
