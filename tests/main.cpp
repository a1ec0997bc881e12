#define DOCTEST_CONFIG_IMPLEMENT_WITH_MAIN
#include <doctest/doctest.h>

/// Libraries that keep some memory until the program ends; asked for by the leak check of the sanitizers.
extern "C" const char* __lsan_default_suppressions()
{
    return "leak:libfontconfig\n"
           "leak:<unknown module>\n"; // graphics drivers, unloaded by then
}
