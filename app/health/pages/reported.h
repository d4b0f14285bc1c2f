#pragma once
#include <QJsonValue>
#include <optional>

// A place in the server's snapshot, which may be empty or hold anything: `health["cpu"]["cores"].asSent()`.
class Reported {
public:
    explicit Reported(const QJsonValue &value) : m_value(value) {}

    Reported operator[](const char *key) const { return Reported(m_value[QLatin1StringView(key)]); }
    QList<Reported> list() const;

    std::optional<double> number() const;
    double real() const { return number().value_or(0); }
    qint64 integer() const; // 0 if it is none
    bool is(const QJsonValue &exactly) const { return m_value == exactly; }

    std::optional<QString> scalar() const;
    QString asSent(const QString &otherwise = unknown) const { return scalar().value_or(otherwise); }
    QString amount(const QString &unit = {}) const { return asSent(QStringLiteral("0")) + unit; }

    static inline const QString unknown = QStringLiteral("—");

private:
    QJsonValue m_value;
};

namespace healthNumbers {
QString realText(double number); // every decimal that it has, and at least one
QString oneDecimal(double number);
QString integerPart(double number);
QString formatNum(qint64 number); // "12,000"
} // namespace healthNumbers
