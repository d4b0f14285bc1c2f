#pragma once
#include <QJsonValue>
#include <optional>

// A place in the server's snapshot, which may be empty or hold anything: `health["cpu"]["cores"].asSent()`.
// What the server didn't say reads "—", never 0.
class Reported {
public:
    explicit Reported(const QJsonValue &value) : m_value(value) {}

    Reported operator[](const char *key) const { return Reported(m_value[QLatin1StringView(key)]); }
    QList<Reported> list() const;

    std::optional<double> number() const;
    double real() const { return number().value_or(0); } // for a bar or ring, which is then empty
    bool isList() const { return m_value.isArray(); }
    bool is(const QJsonValue &exactly) const { return m_value == exactly; }

    std::optional<QString> scalar() const;
    QString asSent(const QString &otherwise = unknown) const { return scalar().value_or(otherwise); }
    QString amount(const QString &unit) const { return scalar() ? asSent() + unit : unknown; }
    QString figure(QString (*format)(double), const QString &unit = {}) const;
    Reported gigabytes() const; // of megabytes

    static inline const QString unknown = QStringLiteral("—");

private:
    QJsonValue m_value;
};

namespace healthNumbers {
QString realText(double number); // every decimal that it has, and at least one
QString oneDecimal(double number);
QString integerPart(double number);
QString formatNum(double number); // "12,000"
} // namespace healthNumbers
