#define DOCTEST_CONFIG_IMPLEMENT
#include "engine/base/Engine.h"

#include <doctest/doctest.h>

/// Libraries that keep some memory until the program ends; asked for by the leak check of the sanitizers.
extern "C" const char* __lsan_default_suppressions()
{
    return "leak:libfontconfig\n"
           "leak:<unknown module>\n"; // graphics drivers, unloaded by then
}

int main(int count, char** arguments)
{
    const int result = doctest::Context(count, arguments).run();
    engine::Engine::ShutDown(); // what still waits would look like a leak
    return result;
}
