/*
 * Keeps the list of contact persons for QML, which starts with one person and refuses to lose its
 * last.
 */
#pragma once
#include "core/lists/object_list.h"
#include "onboarding/profile/contacts/person_contact.h"

// The contact persons of the profile: at least one.
class BusineesContactAddState : public QObject {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(ObjectList *persons READ persons CONSTANT)
public:
    explicit BusineesContactAddState(QObject *parent = nullptr) : QObject(parent) { addNewPerson(); }

    ObjectList *persons() { return &m_persons; }
    // Each new person is a child of this state, which so owns it.
    Q_INVOKABLE void addNewPerson() { m_persons.append(new PersonContact(this)); }
    Q_INVOKABLE void removePerson(PersonContact *person);

private:
    ObjectList m_persons{"person", this};
};
