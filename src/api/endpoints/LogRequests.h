#pragma once

#include "api/client/BaseYarboStandardRequest.h"

struct LogBehaviorPost : BaseYarboPostBody
{
    std::string type;
    FIELDS(BaseYarboPostBody, type)
};

class LogBehaviorRequest : public BaseStandardRequest<"api/log/behavior", LogBehaviorPost, BaseResponseBody>
{
    bool IsBackgroundApi() const override { return true; }
};

struct LogBehaviorRequestFactory
{
    /// Tells the server what a registered player does: "login", "background", "foreground" or "android_iap_pending".
    /// Nobody waits for it.
    static void PostLog(std::string type);
};

struct LogBgmDownloadPost : BaseYarboPostBody
{
    std::int64_t downloadTime = 0; // seconds since 1970, universal time
    std::string bgmId;             // the pieces' ids, separated by commas
    int bgmNum = 0;                // how many they are
    int type = 0;                  // 1: the device's first download, 2: a later one
    FIELDS(BaseYarboPostBody, downloadTime, bgmId, bgmNum, type)
};

class LogBgmDownloadRequest
    : public BaseYarboStandardRequest<"api/log/bgm/download", LogBgmDownloadPost, BaseYarboResponse>
{
    bool IsBackgroundApi() const override { return true; }
};
