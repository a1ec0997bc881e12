#include "tests/support/SourcePath.h"

// Only this file knows the folder, so that the compiler's cache serves all other tests in any clone.
std::string SourcePath(std::string_view relative)
{
    return std::string(SOURCE_FOLDER "/").append(relative);
}
