/*
 * Declares the member rows and the accessor that serves names, colour and height type from a
 * member id.
 */
#pragma once

#include "engine/base/Geometry.h"
#include "masterdata/BaseMasterDataAccessor.h"

// The fixed underlying type lets the accessor return this enum without its full definition, which
// Member.cpp includes to name a value.
enum class MemberHeightType : int;

struct DTOMember : BaseDto
{
    std::string name;
    std::string nameRoman;
    std::string period;
    std::string studentImg;
    std::string adultImg;
    int movieOffsetY = 0; // in layout units
    std::string releaseAt;
    std::string endAt;
    FIELDS(BaseDto, name, nameRoman, period, studentImg, adultImg, movieOffsetY, releaseAt, endAt)
};

class MemberMasterAccessor : public BaseMasterDataAccessor<DTOMember, "/member">
{
public:
    // Returns every row, whatever its releaseAt and endAt.
    const std::vector<DTOMember>& GetAvailableList() { return All(); }

    /// The same for every member.
    Color GetMemberColor(int memberId) const;
    // Ignores the id as well, so an unknown member does not throw here.
    MemberHeightType GetHeightType(int memberId) const;

    /// Throws a std::runtime_error for an unknown member.
    std::string GetMemberName(int memberId);

    /// Joined by "&".
    std::string GetMembersName(const std::vector<int>& memberIds);
};
