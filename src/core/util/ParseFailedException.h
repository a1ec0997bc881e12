#pragma once

#include <stdexcept>

/// A text that should hold data cannot be read.
struct ParseFailedException : std::runtime_error
{
    using std::runtime_error::runtime_error;
};
