#pragma once

#include <string>

struct BitUtil
{
    /// Digit 1 is the lowest bit.
    static bool IsBitOn(int value, int digit) { return (static_cast<unsigned>(value) >> (digit - 1) & 1) != 0; }

    /// The binary text, filled with "0" on the left to a multiple of `baseBit`, and its length.
    static std::string BitNum(int value, int baseBit);
    static int BitLength(int value, int baseBit) { return static_cast<int>(BitNum(value, baseBit).size()); }

    /// In base 2, 8, 10 or 16, filled with "0" to four groups of `length` digits: "0000 0000 0000 1010". Without a
    /// length there are no groups.
    static std::string ToAnyBase(int value, int baseNum, int length);
};
