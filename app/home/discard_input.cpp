#include "home/discard_input.h"
#include "business/business_part.h"
#include "core/pages/pages.h"
#include "navigation/discard_question.h"

static QCoro::Task<bool> mayDiscard(bool hasInput)
{
    co_return !hasInput || co_await agreesToDiscard();
}

QCoro::Task<bool> mayDiscardInput()
{
    return mayDiscard(Pages::anyHoldsUnsavedInput());
}

QCoro::Task<bool> mayLeaveBusiness()
{
    return mayDiscard(Pages::anyHoldsUnsavedInput() || BusinessPart::anyHoldsUnsavedInput());
}
