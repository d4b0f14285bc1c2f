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

QVariantMap TypedValues::changes() const
{
    QVariantMap changes;
    for (const QString &key : m_values.keys())
        if (m_doubted.contains(key) || text(key) != storedText(key)) changes.insert(key, text(key));
    return changes;
}

void TypedValues::askAnew(const QStringList &keys)
{
    for (const QString &key : keys)
        if (text(key).toDouble() != 0) {
            m_values.insert(key, QString());
            if (!m_askedAnew.contains(key)) m_askedAnew += key;
        }
    Q_EMIT changed();
}

void TypedValues::takeBack()
{
    for (const QString &key : std::exchange(m_askedAnew, {}))
        m_values.insert(key, m_opened.value(key));
    Q_EMIT changed();
}

QStringList TypedValues::missing() const
{
    QStringList missing = m_askedAnew;
    missing.removeIf([this](const QString &key) { return !text(key).isEmpty(); });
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
