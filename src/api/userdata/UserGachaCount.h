#pragma once

#include "api/userdata/BaseLocalData.h"

/// How often one way to draw a gacha was used.
struct UserGachaCountModel : Record
{
    std::string userId;
    int gachaId = 0;
    int gachaDetailId = 0;
    int drawCount = 0;
    std::string resetAt; // when the count of the day began
    std::string createdAt;
    FIELDS(Record, userId, gachaId, gachaDetailId, drawCount, resetAt, createdAt)
};

class UserGachaCount : public BaseLocalData<UserGachaCountModel>
{
public:
    Rows<UserGachaCountModel> GetUserGachaCounts(int gachaId) const;

    /// Null when there is none.
    Row<UserGachaCountModel> GetUserGachaCount(int gachaId, int gachaDetailId) const;

    /// A daily count is 0 again from the reset hour of the next day on.
    int GetUserGachaDrawCount(int gachaId, int gachaDetailId, bool isDaily) const;

    /// Whether every draw of a beginners' gacha was used up; false for other gachas.
    bool IsBeginnerGachaDone(int gachaId) const;

protected:
    void CreateMapData(const Rows<UserGachaCountModel>& list) override;
};
