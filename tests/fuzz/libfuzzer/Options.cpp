/// libFuzzer looks for leaks between two inputs. When the program ends, what still waits for a frame would look like
/// one.
extern "C" const char* __asan_default_options()
{
    return "leak_check_at_exit=0";
}
