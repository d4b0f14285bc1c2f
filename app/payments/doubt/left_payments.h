#pragma once

// With each session: tells of the payments that an earlier one has left without an answer.
void followLeftPayments();
