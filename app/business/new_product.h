#pragma once

// A product belongs to one of the business's categories. False: it has none, and the user is offered to
// choose them.
bool mayBeginProduct();
