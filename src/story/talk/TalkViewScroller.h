#pragma once

#include "engine/base/Node.h"
#include "engine/view/asset/AssetSource.h"
#include "masterdata/TalkCellData.h"

class RecyclingList;

namespace Sns
{

/// The messages of a talk so far, the newest at the bottom.
class TalkViewScroller final : public Component
{
public:
    /// With its sound. It is seen after the next reload.
    void AddTalk(TalkCellData data);
    void AddWritingMemberAnimation(int memberId);
    void RemoveWritingMemberAnimation();
    /// Shows what was added, and goes or glides to the end.
    void ReloadScroller(bool animation);
    /// Leaves so much room below it, beyond what its layout leaves.
    void MakeRoom(float height);

    FIELDS(Component, _list, _messageBlank, _messageUnitPadding, _messageLineHeight, _memberMessage, _userMessage,
           _memberImage, _memberMovie, _memberStamp, _memberWriting, _remind, _allRead, _dateTime)

private:
    using Template = std::shared_ptr<const Layout>;

    void Append(TalkCellData data);
    /// Null for an unknown kind.
    const Layout* TemplateOf(int talkType) const;
    float CaculateDataSize(const TalkCellData& data) const;
    void ScrollToEnd(double seconds);

    Ptr<RecyclingList> _list;
    float _messageBlank = 14;       // above and below a balloon
    float _messageUnitPadding = 40; // inside it
    float _messageLineHeight = 24;
    Template _memberMessage;
    Template _userMessage;
    Template _memberImage;
    Template _memberMovie;
    Template _memberStamp;
    Template _memberWriting;
    Template _remind;
    Template _allRead;
    Template _dateTime;

    std::vector<TalkCellData> _data; // with the texts as they are shown
    float _room = 0;
};

} // namespace Sns
