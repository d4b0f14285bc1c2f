/*
 * Lets tests compare values without stopping at the first difference: each mismatch adds to a
 * shared count and is written to stderr with its place, the expression and both values.
 */
#pragma once
#include <iostream>

// Inline, so that all test files share a single count, which wmain() turns into the exit code.
inline int failures = 0;

// Tells a difference and goes on.
#define CHECK_EQUAL(actual, expected)                                                                        \
    do {                                                                                                     \
        const auto is = actual;                                                                              \
        const decltype(is) wanted = expected;                                                                \
        if (is == wanted) break;                                                                             \
        ++failures;                                                                                          \
        std::cerr << __FILE__ << ':' << __LINE__ << ": " #actual "\n  is     " << is << "\n  wanted "        \
                  << wanted << std::endl;                                                                    \
    } while (false)
// The cast makes the condition a bool that can be compared with true and printed.
#define CHECK(condition) CHECK_EQUAL(static_cast<bool>(condition), true)
