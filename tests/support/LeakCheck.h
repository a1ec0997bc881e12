#pragma once

// For the one file of a test program that has its main.

#include "engine/base/Engine.h"

/// Libraries that keep some memory until the program ends; asked for by the leak check of the sanitizers.
extern "C" [[gnu::used]] inline const char* __lsan_default_suppressions()
{
    return "leak:libfontconfig\n"
           "leak:<unknown module>\n"; // graphics drivers, unloaded by then
}

/// Ends all tasks when it goes: what still waits would look like a leak.
struct LeakCheck
{
    ~LeakCheck() { engine::Engine::ShutDown(); }
};
