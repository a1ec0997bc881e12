#pragma once

#include "core/corelib/DateTime.h"
#include "engine/base/Record.h"

/// A piece of news.
struct InformationModel : Record
{
    std::string miscInformationId;
    std::string title;
    std::string content;
    std::string sBannerImage;
    std::string mBannerImage;
    int category = 0;
    int targetOs = 0;
    int targetUser = 0;
    std::string targetUserCondition;
    int priority = 0;
    std::string displayAt;
    std::string startAt;
    std::string endAt;
    FIELDS(Record, miscInformationId, title, content, sBannerImage, mBannerImage, category, targetOs, targetUser,
           targetUserCondition, priority, displayAt, startAt, endAt)

    /// One of its three times; the zero date for a text that cannot be read.
    static DateTime TimeOf(std::string_view text);
};

/// All news in one file, as the title page fetches them.
struct InformationDocument : Record
{
    std::vector<InformationModel> informationList;
    FIELDS(Record, informationList)
};
