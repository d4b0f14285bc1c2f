#pragma once

// With each session: finds out what has become of the bills that got no answer, in an earlier one too. A
// draft that is still open goes on with it, of others the user is told.
void followLeftBills();
