#include "core/util/BitUtil.h"

namespace
{
std::string Digits(int value, int base)
{
    const auto bits = static_cast<unsigned>(value); // negative numbers as the device holds them
    switch (base)
    {
    case 2:
        return fmt::format("{:b}", bits);
    case 8:
        return fmt::format("{:o}", bits);
    case 16:
        return fmt::format("{:X}", bits);
    default:
        assert(base == 10);
        return std::to_string(value);
    }
}

std::string PadLeft(std::string digits, std::size_t length)
{
    digits.insert(0, std::max(length, digits.size()) - digits.size(), '0');
    return digits;
}
} // namespace

std::string BitUtil::BitNum(int value, int baseBit)
{
    const std::string digits = Digits(value, 2);
    const std::size_t groups = (digits.size() + baseBit - 1) / baseBit;
    return PadLeft(digits, groups * baseBit);
}

std::string BitUtil::ToAnyBase(int value, int baseNum, int length)
{
    std::string text = PadLeft(Digits(value, baseNum), 4 * length);
    if (length > 0)
        for (std::size_t end = (text.size() - 1) / length * length; end > 0; end -= length)
            text.insert(end, 1, ' ');
    return text;
}
