/*
 * Lets QML set the use and the search text of a contact list and read back its rows and options,
 * with one signal to announce a change in either direction.
 */
#pragma once
#include <QCoroTask>
#include <QVariant>
#include <QtQml/qqmlregistration.h>

// The contacts of this device, as one of the list's uses shows them.
class ContactListState : public QObject {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(ContactAddType type MEMBER type NOTIFY changed)
    Q_PROPERTY(QString query MEMBER query NOTIFY changed)
    Q_PROPERTY(bool hasAppBar READ hasAppBar NOTIFY changed)
    Q_PROPERTY(bool offersNewGroup READ offersNewGroup NOTIFY changed)
    Q_PROPERTY(QVariantList contacts READ contacts NOTIFY changed) // each with `name` and `mobile`
public:
    // The values index the table of uses in the source file, so a change of order here must be
    // made there too.
    enum ContactAddType { PartyCreate, NewChat, ContactSend, RovadOruz, GroupCreate };
    Q_ENUM(ContactAddType)

    explicit ContactListState(QObject *parent = nullptr);

    bool hasAppBar() const;
    bool offersNewGroup() const;
    QVariantList contacts() const;

    Q_INVOKABLE void refresh();
    Q_INVOKABLE void allowPermission();

    // As a MEMBER property it emits `changed` when QML writes a new value; a plain assignment in
    // C++ does not.
    ContactAddType type = PartyCreate;
    QString query;

Q_SIGNALS:
    void changed();
};
