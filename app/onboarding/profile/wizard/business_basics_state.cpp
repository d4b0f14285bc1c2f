/*
 * Reads the phone of the record's first contact, or of a default contact if there is none.
 */
#include "onboarding/profile/wizard/business_basics_state.h"
#include "business/saving/business_contact.h"

QString BusinessBasicsState::phone() const
{
    return BusinessContact::firstOf(m_business.contactDetails).value_or(BusinessContact()).phone;
}
