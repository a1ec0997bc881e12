#pragma once

#include "Screen.h"

/// A journey's text: one step a line, what follows a # is left out.
struct Step
{
    std::string file;
    int line = 0;
    std::string word;                  // what to do
    std::vector<Screen::Thing> things; // to what

    std::string Text() const;
    /// The number at that place; `otherwise` when there is none.
    double Number(std::size_t place, double otherwise) const;
};

/// Throws std::runtime_error with file and line when a line cannot be read.
std::vector<Step> ReadScript(const std::string& path);
