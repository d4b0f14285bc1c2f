/*
 * Judges the texts typed for a contact person and guards the last email row. Each check returns
 * the message for the first rule that a text breaks, or an empty string, and stores nothing.
 */
#include "onboarding/profile/contacts/person_contact.h"
#include "core/translation_service.h"
#include <QRegularExpression>

using namespace Qt::StringLiterals;

QStringList PersonContact::positions()
{
    // These are keys, not texts: QT_TR_NOOP only marks them, so a stored position does not change
    // with the language.
    return {QT_TR_NOOP("positionceo"), QT_TR_NOOP("positionmanager"), QT_TR_NOOP("positiondeveloper"),
            QT_TR_NOOP("positiondesigner")};
}

void PersonContact::removeEmail(int row)
{
    if (m_emails.rowCount() > 1) m_emails.removeRow(row);
}

QString PersonContact::nameError(const QString &name)
{
    return name.isEmpty() ? qsTr("personnamemissing") : QString();
}

QString PersonContact::phoneError(const QString &phone)
{
    // Unlike $, \z does not let a trailing line break through.
    static const QRegularExpression tenDigits(uR"(^[0-9]{10}\z)"_s);
    if (phone.isEmpty()) return qsTr("personphonemissing");
    if (!phone.contains(tenDigits)) return qsTr("personphoneshort");
    // Ten equal digits are refused: in "5555555555" the first one counts ten, which is the size.
    // front() relies on the check for empty above.
    return phone.count(phone.front()) == phone.size() ? qsTr("personphoneinvalid") : QString();
}

QString PersonContact::backupError(const QString &phone)
{
    if (phone.isEmpty()) return qsTr("backupphonemissing");
    return phone.size() == 10 ? QString() : qsTr("backupphoneshort");
}

QString PersonContact::emailError(const QString &email)
{
    static const QRegularExpression beginning(
        uR"(^[a-zA-Z0-9.a-zA-Z0-9.!#$%&'*+-/=?^_`{|}~]+@[a-zA-Z0-9]+\.[a-zA-Z]+)"_s);
    if (email.isEmpty()) return qsTr("personemailmissing");
    return email.contains(beginning) ? QString() : qsTr("personemailinvalid");
}
