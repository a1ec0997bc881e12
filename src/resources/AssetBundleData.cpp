#include "resources/AssetBundleData.h"

bool IsStoredName(std::string_view name)
{
    constexpr std::string_view digits = "0123456789abcdef";
    return name.size() == 41 && name[2] == '/' && name.find_first_not_of(digits) == 2 &&
           name.find_first_not_of(digits, 3) == std::string_view::npos;
}
