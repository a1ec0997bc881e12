#pragma once

#include <string>

/// What requests tell of the device, worked out once.
struct DeviceReport
{
    std::string systemLanguage; // an English word: "Japanese"
    std::string identifier;     // the same for every run on this device
    std::string operatingSystem;
    std::string model;

    static const DeviceReport& Get();

    /// As it is now: "Wifi" for any local network, "Carrier" for mobile data alone, or empty.
    static std::string NetworkType();
};
