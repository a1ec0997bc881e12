#pragma once

#include <vector>

struct DTOMypageCharacter;

/// Picks what the members say on my page, by the time and by how far the player has read.
class MypageLines
{
public:
    /// A line of the member for now; null when none fits.
    static const DTOMypageCharacter* FindMypageTargetMember(int memberId);

    /// A line of any of the members. GetTarget then goes on with the next one each time.
    const DTOMypageCharacter* FindMypageTargetMember(std::vector<int> memberIds);
    const DTOMypageCharacter* GetTarget();

private:
    std::vector<int> memberList;
    std::size_t targetIndex = 0;
};
