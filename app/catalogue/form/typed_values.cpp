#include "catalogue/form/typed_values.h"
#include <QLocale>

void TypedValues::open(const QVariantMap &stored)
{
    m_opened = m_values = stored;
    Q_EMIT changed();
}

void TypedValues::set(const QString &key, const QString &text)
{
    if (m_values.value(key).toString() == text) return;
    m_values.insert(key, text);
    Q_EMIT changed();
}

void TypedValues::preset(const QString &key, const QString &text)
{
    m_opened.insert(key, text);
    set(key, text);
}

void TypedValues::setStored(const QString &key, const QString &text)
{
    if (m_setAside.value(key) == m_opened.value(key)) m_setAside.insert(key, text);
    m_opened.insert(key, text);
    Q_EMIT changed();
}

QVariantMap TypedValues::changes() const
{
    QVariantMap changes;
    for (const QString &key : m_values.keys())
        if (m_doubted.contains(key) || text(key) != storedText(key)) changes.insert(key, text(key));
    return changes;
}

bool TypedValues::isUntouched() const
{
    const QStringList keys = m_values.keys();
    return std::ranges::all_of(keys, [this](const QString &key) { return text(key) == storedText(key); });
}

void TypedValues::askAnew(const QStringList &keys)
{
    for (const QString &key : keys) {
        if (!m_setAside.contains(key)) m_setAside.insert(key, m_values.value(key));
        if (text(key).toDouble() != 0) m_values.insert(key, QString());
    }
    Q_EMIT changed();
}

void TypedValues::takeBack()
{
    m_values.insert(std::exchange(m_setAside, {}));
    Q_EMIT changed();
}

QStringList TypedValues::missing() const
{
    QStringList missing = m_setAside.keys();
    missing.removeIf([this](const QString &key) {
        return m_setAside[key].toString().toDouble() == 0 || !text(key).isEmpty();
    });
    return missing;
}

void TypedValues::doubt()
{
    m_doubted = changes().keys();
}

void TypedValues::setFaults(const QVariantMap &faults)
{
    if (std::exchange(m_faults, faults) != faults) Q_EMIT faultsChanged();
}

QString typedNumber(double number)
{
    const double shown = QString::number(number, 'g', 15).toDouble(); // a sum of fractions leaves more digits
    return QString::number(shown, 'f', QLocale::FloatingPointShortest);
}

QString typedUnlessZero(double number)
{
    return number == 0 ? QString() : typedNumber(number);
}

bool isTypedNumber(const QString &text)
{
    bool isNumber = false;
    text.toDouble(&isNumber);
    return isNumber;
}
