/*
 * Holds the editable data of one contact person for QML: plain fields bound to members, and two
 * lists of text rows for further phones and for emails. The person starts with one empty email row
 * and keeps at least one, while the further phones may be none. The error checks are static and
 * take the text as an argument, so a text can be judged before it is stored.
 */
#pragma once
#include "onboarding/profile/contacts/text_rows.h"

// One of the people by whom a business is reached.
class PersonContact : public QObject {
    Q_OBJECT
    QML_ELEMENT
    QML_UNCREATABLE("BusineesContactAddState has them.")
    Q_PROPERTY(QString name MEMBER m_name NOTIFY changed)
    Q_PROPERTY(QString position MEMBER m_position NOTIFY changed) // the key of its text
    Q_PROPERTY(QString phone MEMBER m_phone NOTIFY changed)
    Q_PROPERTY(bool isPrimary MEMBER m_isPrimary NOTIFY changed)
    Q_PROPERTY(bool receiveCalls MEMBER m_receiveCalls NOTIFY changed)
    Q_PROPERTY(bool receiveNotifications MEMBER m_receiveNotifications NOTIFY changed)
    Q_PROPERTY(TextRows *extraMobiles READ extraMobiles CONSTANT)
    Q_PROPERTY(TextRows *emails READ emails CONSTANT)
    Q_PROPERTY(QStringList positions READ positions CONSTANT)
public:
    explicit PersonContact(QObject *parent) : QObject(parent) { addEmail(); }

    static QStringList positions();
    TextRows *extraMobiles() { return &m_extraMobiles; }
    TextRows *emails() { return &m_emails; }

    Q_INVOKABLE void addAdditionalMobile() { m_extraMobiles.append(); }
    // This may go down to no rows; a row that does not exist is ignored by the model.
    Q_INVOKABLE void removeAdditionalMobile(int row) { m_extraMobiles.removeRow(row); }
    Q_INVOKABLE void addEmail() { m_emails.append(); }
    Q_INVOKABLE void removeEmail(int row); // but not the last one

    // What is wrong with a text; empty: nothing.
    Q_INVOKABLE static QString nameError(const QString &name);
    Q_INVOKABLE static QString phoneError(const QString &phone);
    Q_INVOKABLE static QString backupError(const QString &phone);
    Q_INVOKABLE static QString emailError(const QString &email);

Q_SIGNALS:
    void changed();

private:
    QString m_name;
    QString m_position = positions().first();
    QString m_phone;
    bool m_isPrimary = true;
    bool m_receiveCalls = true;
    bool m_receiveNotifications = false;
    // Both lists are members and also have this as parent. Members are destroyed before the
    // QObject base deletes its children, so they have left the list of children by then.
    TextRows m_extraMobiles{this};
    TextRows m_emails{this};
};
