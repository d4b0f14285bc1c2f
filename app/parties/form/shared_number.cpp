/*
 * Reduces phone numbers to comparable digits and asks the user before two parties share one. Only
 * the rows already loaded are searched, so callers bring the party list up to date first.
 */
#include "parties/form/shared_number.h"
#include "core/translation_service.h"
#include "dialogs/dialogs.h"
#include "parties/party_list.h"

using namespace Qt::StringLiterals;

QString bareNumber(const QString &number)
{
    QString digits;
    // Takes digits of other scripts by their value, so "९" becomes 9. Keeping the last ten drops a
    // leading zero or country code: "098220 12345" gives 9822012345, while a shorter number stays
    // whole.
    for (const QChar character : number)
        if (character.digitValue() >= 0) digits += QString::number(character.digitValue());
    return digits == u"0" ? QString() : digits.right(10);
}

static QStringList namesBehind(const QString &number, int owner)
{
    QStringList names;
    // Expects a bare number. An empty one matches nobody, or all parties without a number would
    // seem to share it.
    for (const PartyListDatum &party : partyList->rows())
        if (!number.isEmpty() && party.id != owner && bareNumber(party.contactNumber) == number)
            names += party.partyName;
    return names;
}

QCoro::Task<bool> mayShareNumber(QString number, QObject *form, int owner)
{
    const QStringList names = namesBehind(bareNumber(number), owner);
    if (names.isEmpty()) co_return true;
    // Names at most three: of five matches the first three in list order appear.
    const QString some = names.first(std::min<qsizetype>(3, names.size())).join(u", "_s);
    co_return co_await dialogs::ask({.title = qsTr("numbertaken"),
                                     .message = qsTr("numbertakenby", {{"number", number}, {"names", some}}),
                                     .confirm = qsTr("saveanyway"),
                                     .suggestsCancel = true,
                                     .comesByItself = true, // the next party may be typed already
                                     .about = form});
}
