#pragma once

#include "engine/base/Record.h"

/// What differs from one installation to another, from the settings file beside the program. Holds secrets: never log
/// a value of it.
struct AppSettings : Record
{
    std::string settingFileUrl; // below it lie the "setting.json" files of all app versions
    std::string appVersion;
    std::string streamingAssetPath; // folder of the files that come with the program

    std::string serverPublicKey; // XML
    // The local records of a device can be read only as long as these stay the same.
    std::string saveIvSeed;
    std::string saveKeySeed;
    int scrambledBytes = 256; // at the start of every stored bundle

    std::string storePageUrl;   // where a newer version is to be had, as long as the tables cannot tell
    std::string socialPageUrl;  // where the game tells its news
    std::string supportSiteUrl; // without a "/" at its end

    std::string hiraganaServiceUrl;
    std::string hiraganaAppId;

    FIELDS(Record, settingFileUrl, appVersion, streamingAssetPath, serverPublicKey, saveIvSeed, saveKeySeed,
           scrambledBytes, storePageUrl, socialPageUrl, supportSiteUrl, hiraganaServiceUrl, hiraganaAppId)

    static AppSettings& Current();

    /// Makes the file's content the current settings. Throws std::runtime_error when it cannot be used.
    static void Load(const std::string& path);
};
