#include "cart/sheets/serial_picker.h"
#include "core/translation_service.h"
#include "stock/stock_list.h"

SerialPicker::SerialPicker(QObject *parent) : LineWatch(parent)
{
    connect(this, &LineWatch::lineChanged, this, &SerialPicker::offerNumbers);
}

void SerialPicker::setTyped(const QString &typed)
{
    if (std::exchange(m_typed, typed) == typed) return;
    m_refusal.clear();
    offerNumbers();
    Q_EMIT changed();
}

QString SerialPicker::refusalOf(BillDraft::SerialOutcome outcome, const QString &number)
{
    using enum BillDraft::SerialOutcome;
    const QVariantMap which{{"number", number.trimmed()}};
    return outcome == Sold            ? qsTr("serialsold", which)
           : outcome == InStock       ? qsTr("serialinstock", which)
           : outcome == AlreadyOnBill ? qsTr("serialonbill", which)
                                      : QString();
}

bool SerialPicker::add(const QString &number)
{
    using enum BillDraft::SerialOutcome;
    const BillDraft::SerialOutcome outcome = draft() ? draft()->addSerial(stockId(), number) : Refused;
    m_refusal = refusalOf(outcome, number);
    Q_EMIT changed();
    return outcome == Added;
}

void SerialPicker::toggle(const QString &number)
{
    QStringList chosen = line().serialNumbers();
    const auto isIt = [&](const QString &other) { return other.compare(number, Qt::CaseInsensitive) == 0; };
    if (chosen.removeIf(isIt) == 0) // it may have been typed before a reload listed it
        add(number);
    else if (draft())
        draft()->updateSelectedSerials(stockId(), chosen);
}

// A number that was typed and not entered is not lost. A part of a listed one was only a search.
bool SerialPicker::finishTyping()
{
    const QString number = m_typed.trimmed();
    const bool isWhole = std::ranges::any_of(m_numbers.rows(), [&](const SerialOffer &offer) {
        return offer.number.compare(number, Qt::CaseInsensitive) == 0;
    });
    if (number.isEmpty() || line().hasSerial(number) || (m_numbers.count() > 0 && !isWhole)) return true;
    return add(number);
}

QCoro::Task<void> SerialPicker::fetch()
{
    if (m_loading || !line().record().imei.isEmpty()) co_return;
    m_loading = true;
    Q_EMIT changed();

    const QPointer self = this;
    const bool came = (co_await stock->Getstock_imei_list(stockId())).has_value();
    if (!self) co_return;
    // What was typed meanwhile may be in the list, and then gets its id.
    if (draft()) draft()->updateSelectedSerials(stockId(), line().serialNumbers());
    m_loading = false;
    m_failed = !came;
    Q_EMIT changed();
}

void SerialPicker::offerNumbers()
{
    const QString wanted = m_typed.trimmed();
    QSet<QString> chosen, seen;
    for (const QString &number : line().serialNumbers()) {
        chosen.insert(number.toCaseFolded());
        if (!m_newNumbers.contains(number)) m_newNumbers.prepend(number);
    }
    const auto offer = [&](QList<SerialOffer> &offers, const QString &number, bool isNew, bool isSold) {
        const QString key = number.toCaseFolded();
        if (number.isEmpty() || seen.contains(key)) return;
        seen.insert(key);
        const bool isChosen = chosen.contains(key), isRefused = line().refuses(number);
        if (isRefused && !isSold && !isChosen) return;
        if (wanted.isEmpty() ? isChosen || !isSold : number.contains(wanted, Qt::CaseInsensitive))
            offers.append({number, isChosen, isNew, isSold, isRefused});
    };

    QList<SerialOffer> listed, fresh;
    for (const ImeiDatum &serial : line().record().imei)
        offer(listed, serial.imeiNumber, false, serial.isSold());
    for (const QString &number : std::as_const(m_newNumbers))
        offer(fresh, number, true, false);
    m_numbers.replaceRows(fresh + listed);
}
