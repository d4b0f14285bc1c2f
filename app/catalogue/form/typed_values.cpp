#include "catalogue/form/typed_values.h"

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
        if (m_doubted.contains(key) || text(key) != m_opened.value(key).toString().trimmed())
            changes.insert(key, text(key));
    return changes;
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
    return QString::number(number, 'g', 15);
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
