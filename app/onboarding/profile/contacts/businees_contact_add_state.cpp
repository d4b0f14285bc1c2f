#include "onboarding/profile/contacts/businees_contact_add_state.h"

void BusineesContactAddState::removePerson(PersonContact *person)
{
    // It stays our child: its fields read it until they are gone themselves.
    if (m_persons.rowCount() > 1) m_persons.take(person);
}
