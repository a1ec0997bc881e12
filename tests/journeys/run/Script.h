#pragma once

#include "Screen.h"

/// A line of a journey. What asks for a place that the line does not have throws std::runtime_error.
struct Step
{
    std::string file;
    int line = 0;
    std::string word;                  // what to do
    std::vector<Screen::Thing> things; // to what; a JSON object, which takes the rest of the line, is one of them
    std::vector<Step> part;            // of a line that ends with "follow NAME"

    /// Empty without a word. Throws std::runtime_error when the line cannot be read.
    static Step Read(std::string_view text, std::string file = {}, int line = 0);

    /// "file:line: tap Ok"
    std::string Text() const;

    const Screen::Thing& Thing(std::size_t place) const;
    const std::string& Word(std::size_t place) const { return Thing(place).word; }
    /// Whether this very word stands there, not in quotes.
    bool Says(std::size_t place, std::string_view keyword) const;
    bool IsNumber(std::size_t place) const;
    double Number(std::size_t place) const;
    double Number(std::size_t place, double otherwise) const;
    /// What stands behind "name=" anywhere in the line; an empty text for the name alone.
    std::optional<std::string> Option(std::string_view name) const;
    /// The line from that place on, as a step of its own.
    Step From(std::size_t place) const;
};

/// Throws std::runtime_error with file and line when a line cannot be read.
std::vector<Step> ReadScript(const std::string& path);
