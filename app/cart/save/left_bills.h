#pragma once

// With each session: tells of the bills that an earlier one has left without an answer.
void followLeftBills();
