#pragma once

#include "core/util/StringUtil.h"
#include "masterdata/Cells.h"

#include <stdexcept>

namespace server
{

/// A line of a prepared player, read from left to right. What is missing or no number throws std::runtime_error.
class Words
{
public:
    explicit Words(std::string_view line) : _rest(StringUtil::Trim(line)) {}

    bool More() const { return !_rest.empty(); }

    std::string Word()
    {
        if (!More())
            throw std::runtime_error("a word is missing");
        const std::string word(_rest.substr(0, _rest.find(' ')));
        _rest = StringUtil::Trim(_rest.substr(word.size()));
        return word;
    }

    int Number() { return Cells::Int(Word()); }
    int NumberOr(int otherwise) { return More() ? Number() : otherwise; }
    std::string Rest() { return std::string(std::exchange(_rest, {})); }

private:
    std::string_view _rest;
};

} // namespace server
