#pragma once

/// What every request says of the device.
struct VyxConfig
{
    static constexpr const char* GetMarket() { return "Google play"; }
    static constexpr const char* GetOsType() { return "2"; }
};
