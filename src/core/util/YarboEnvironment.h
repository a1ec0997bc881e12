#pragma once

#include "engine/base/Record.h"
#include "engine/base/Task.h"

/// Where the servers are, as the settings file of this app version says. Fetched anew at every start.
class YarboEnvironment
{
public:
    struct Environment : Record
    {
        std::string apiServerUrl;
        std::string resourceUrl;
        std::string masterDataUrl;
        std::string staticNewsUrl;
        int isReview = 0; // 1 hides what the store's reviewers shall not see
        FIELDS(Record, apiServerUrl, resourceUrl, masterDataUrl, staticNewsUrl, isReview)
    };

    /// Empty until Prepare has succeeded.
    static Environment data;

    /// Throws a std::runtime_error when the file cannot be fetched or read; `data` stays as it was then.
    static Task<> Prepare();
};
