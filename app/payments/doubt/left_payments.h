#pragma once

// With each session: tells of the payments that got no answer, in an earlier one too.
void followLeftPayments();
