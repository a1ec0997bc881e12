#pragma once

#include "engine/base/Record.h"

/// The bases of what a request sends and what it gets back.
struct BasePostBody : Record
{
};
struct BaseResponseBody : Record
{
};

/// What every request says of the app, the device and the player.
struct RequestCommonData : Record
{
    std::string appLanguage;
    std::string osType;
    std::string appVersion;
    std::string playerId;
    std::string deviceId;
    std::string deviceAdid;
    std::string osVersion;
    std::string deviceModel;
    std::string osLocation;
    std::string market;
    std::string resourceVersion;
    std::string masterVersion;
    std::string maskData;
    std::string authorization;
    std::string requestId;
    std::string signature;
    FIELDS(Record, appLanguage, osType, appVersion, playerId, deviceId, deviceAdid, osVersion, deviceModel, osLocation,
           market, resourceVersion, masterVersion, maskData, authorization, requestId, signature)
};

/// What every answer says beside its body.
struct ResponseCommonData : Record
{
    int r = 0; // result code; 1 and above are errors
    std::string authorizationKey;
    std::string sessionKey;
    std::string ed; // what went wrong
    std::string t;  // server time, "yyyy-MM-dd HH:mm:ss"
    FIELDS(Record, r, authorizationKey, sessionKey, ed, t)
};
