/*
 * Collects the rows of a talk and shows them in a recycling list. Append gives a row its height
 * and drops kinds without a template; ReloadScroller then hands the list a copy of the rows, so
 * additions and removals are seen only after it. The list fills a cell through
 * TalkCellView::SetData, which stores the row and calls Init for what is special to its kind. Each
 * reload, and each change of the room below, also moves to the newest row.
 */
#include "story/talk/TalkViewScroller.h"

#include "controls/list/RecyclingList.h"
#include "controls/sound/YarboSoundManager.h"
#include "controls/sprites/SpriteLoader.h"
#include "controls/text/BaseText.h"
#include "engine/base/ComponentClass.h"
#include "engine/base/Layout.h"
#include "engine/view/ui/Image.h"
#include "engine/view/ui/Label.h"
#include "rules/StoryText.h"
#include "story/script/StoryScript.h"
#include "story/talk/TalkScript.h"
#include "ui/image/FullScreenImageViewController.h"
#include "ui/movie/FullScreenMovieViewController.h"

namespace Sns
{

COMPONENT(TalkViewScroller)

/// A row of a talk. As it stands it shows no more than who speaks.
class TalkCellView : public Component
{
public:
    OptionalPtr<Node> _speaker; // his face and the balloon's tail: only beside the first of his messages in a row
    OptionalPtr<Image> _icon;
    FIELDS(Component, _speaker, _icon)

    void SetData(const TalkCellData& cellData, bool isFirstInRow)
    {
        // Stored first, because Init reads it. Cells are used again for other rows, so the speaker
        // is switched both on and off here.
        _cellData = cellData;
        if (_speaker)
            _speaker->SetActive(isFirstInRow);
        if (_icon && isFirstInRow && cellData.memberId > 0)
            SpriteLoader::member.LoadMemberImage(_icon, MemberSizeType::S, cellData.memberId).Forget();
        Init();
    }

protected:
    virtual void Init() {}

    TalkCellData _cellData;
};
COMPONENT(TalkCellView)

/// Words on a balloon that is as broad as they are: his, the player's, or a date.
class TalkMessageUnit final : public TalkCellView
{
public:
    Ptr<BaseText> _text;
    Ptr<Node> _balloon;
    float _maxWidth = 540; // of the words; longer ones shrink
    FIELDS(TalkCellView, _text, _balloon, _maxWidth)

private:
    void Init() override
    {
        _text->SetText(_cellData.message);
        // Measured after the text is set. A preferred width of 200.3 gives 202; if the text is 150
        // wide now, growth is 52. A reused cell can also get a negative growth and shrink.
        const float width = std::min(std::ceil(_text->GetTextComponent().PreferredSize().x) + 1, _maxWidth);
        const float growth = width - _text->GetNode().Width();
        const float toTheLeft = growth * _balloon->AnchorMin().x; // away from the side that it hangs on
        // The two shifts add up to growth: with an anchor of 1 and a growth of 52 the left edge
        // moves out by 52 and the right one stays; with 0.5 each moves by 26.
        _balloon->SetOffsets(_balloon->OffsetMin() - Vec2{toTheLeft, 0},
                             _balloon->OffsetMax() + Vec2{growth - toTheLeft, 0});
    }
};
COMPONENT(TalkMessageUnit)

/// A photograph, a stamp or a movie's thumbnail; a tap shows it in full.
class TalkPictureUnit final : public TalkCellView
{
public:
    Ptr<Image> _picture;
    FIELDS(TalkCellView, _picture)

    void OnClick()
    {
        if (_cellData.talkType == TALK_TYPE_MEMBER_MOVIE)
            OpenView<FullScreenMovieViewController>({fmt::format("raw/movie/talk/{}_mp4", _cellData.message)}).Forget();
        else
            OpenView<FullScreenImageViewController>(Rule().Name(_cellData.message)).Forget();
    }

private:
    const SpriteRule<std::string>& Rule() const
    {
        const auto& sns = SpriteLoader::sns;
        return _cellData.talkType == TALK_TYPE_MEMBER_MOVIE   ? sns.LoadTalkMovieThumbnail
               : _cellData.talkType == TALK_TYPE_MEMBER_STAMP ? sns.LoadTalkMemberStamp
                                                              : sns.LoadTalkMemberImage;
    }

    void Init() override
    {
        // exchange stores the new name and returns the old one. If they are equal the picture has
        // been asked for already, and a reload does not load it again.
        if (std::exchange(_shown, _cellData.message) == _cellData.message)
            return;
        // Otherwise a reused cell would show the picture of its former row until the new one has
        // arrived.
        _picture->SetSprite({});
        Rule()(_cellData.message, _picture).Forget();
    }

    std::string _shown;
};
COMPONENT(TalkPictureUnit, OnClick)

void TalkViewScroller::AddTalk(TalkCellData data)
{
    YarboSoundManager::Instance().PlaySe(data.memberId != 0 ? "se_keytalk_rece" : "se_keytalk_send");
    // The text must be final before Append, which counts its line breaks to find the height.
    if (data.talkType == TALK_TYPE_MEMBER_MESSAGE)
        data.message = StoryUtil::ReplaceUserName(StoryUtil::WithLineBreaks(data.message));
    else if (data.talkType == TALK_TYPE_USER_MESSAGE)
        data.message = StoryUtil::ReplaceUserName(data.message);
    Append(std::move(data));
}

void TalkViewScroller::Append(TalkCellData data)
{
    // Keeps the rule that a row in _data has a template; CaculateDataSize and the list's layoutOf
    // use it without a test for null.
    if (!TemplateOf(data.talkType))
        return;
    data.size = CaculateDataSize(data);
    _data.push_back(std::move(data));
}

void TalkViewScroller::AddWritingMemberAnimation(int memberId)
{
    Append({.memberId = memberId, .talkType = TALK_TYPE_WAIT_MEMBER_WRITING});
    ReloadScroller(true);
}

void TalkViewScroller::RemoveWritingMemberAnimation()
{
    // Does nothing when another row is last, and leaves the reload to the caller.
    if (!_data.empty() && _data.back().talkType == TALK_TYPE_WAIT_MEMBER_WRITING)
        _data.pop_back();
}

const Layout* TalkViewScroller::TemplateOf(int talkType) const
{
    const std::pair<TalkType, const Template&> templates[] = {
        {TALK_TYPE_MEMBER_MESSAGE, _memberMessage}, {TALK_TYPE_USER_MESSAGE, _userMessage},
        {TALK_TYPE_MEMBER_IMAGE, _memberImage},     {TALK_TYPE_MEMBER_MOVIE, _memberMovie},
        {TALK_TYPE_MEMBER_STAMP, _memberStamp},     {TALK_TYPE_WAIT_MEMBER_WRITING, _memberWriting},
        {TALK_TYPE_MEMBER_REMIND, _remind},         {TALK_TYPE_ALL_READ, _allRead},
        {TALK_TYPE_DATE_TIME, _dateTime},
    };
    for (const auto& [type, layout] : templates)
        if (type == talkType)
            return layout.get();
    return nullptr;
}

float TalkViewScroller::CaculateDataSize(const TalkCellData& data) const
{
    const float least = TemplateOf(data.talkType)->Size().y;
    if (data.talkType != TALK_TYPE_MEMBER_MESSAGE && data.talkType != TALK_TYPE_USER_MESSAGE)
        return least;
    const auto lines = static_cast<float>(std::ranges::count(data.message, '\n') + 1);
    // With the default measures three lines need 40 + 2 * 14 + 24 * 3 = 140. A taller template
    // wins, and an empty text counts as one line.
    return std::max(least, _messageUnitPadding + 2 * _messageBlank + _messageLineHeight * lines);
}

void TalkViewScroller::ReloadScroller(bool animation)
{
    // The list gets the rows as they are now: more may be added, or one removed, before it hears of them.
    const auto rows = std::make_shared<const std::vector<TalkCellData>>(_data);
    // The functions share one copy of the rows, which lives as long as the list holds any of them.
    _list->SetSource(
        {.count = static_cast<int>(rows->size()),
         .fill =
             [rows](Node& cell, int index)
         {
             const TalkCellData& row = rows->at(index);
             cell.SetHeight(row.size);
             // Rows by members 7, 7, 0, 7 count as first, not first, first, first: the player's
             // answer in between brings the face back.
             cell.Get<TalkCellView>()->SetData(row, index == 0 || rows->at(index - 1).memberId != row.memberId);
         },
         .layoutOf = [this, rows](int index) -> const Layout& { return *TemplateOf(rows->at(index).talkType); },
         .sizeOf = [rows](int index) { return rows->at(index).size; }});
    ScrollToEnd(animation ? 0.25 : 0);
}

void TalkViewScroller::MakeRoom(float height)
{
    Node& view = _list->GetNode();
    // Only the difference to the last height moves the lower edge. 300 after 0 lifts it by 300,
    // then 120 lowers it by 180, and 0 puts it back.
    view.SetOffsets(view.OffsetMin() + Vec2{0, height - std::exchange(_room, height)}, view.OffsetMax());
    // The new height of the view must be in force before the jump to the end is worked out.
    view.ArrangeNow();
    ScrollToEnd(0);
}

void TalkViewScroller::ScrollToEnd(double seconds)
{
    // A list under the player's finger is not pulled away.
    if (!_list->GetScrollArea().IsDragged())
        _list->JumpToDataIndex(_list->DataCount() - 1, {.alignment = 1, .seconds = seconds});
}

} // namespace Sns
