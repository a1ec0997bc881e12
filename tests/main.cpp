/*
 * Runs the registered doctest cases and returns doctest's exit code.
 */
#define DOCTEST_CONFIG_IMPLEMENT
#include "tests/support/LeakCheck.h"

#include <doctest/doctest.h>

int main(int count, char** arguments)
{
    // Declared first, so it is destroyed after the doctest context and spans the whole run.
    const LeakCheck leakCheck;
    return doctest::Context(count, arguments).run();
}
