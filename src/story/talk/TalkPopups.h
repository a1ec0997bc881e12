#pragma once

#include "shell/popup/BasePopup.h"

class BaseText;

/// Which of a route's three talks are read: <use layout="ui/talk_marks"/>.
class KeyTalkMarks final : public Component
{
public:
    void Show(int memberId, int routeId);

    FIELDS(Component, _readMarks)

private:
    std::vector<Ptr<Node>> _readMarks; // each over the mark of an unread talk
};

/// Tells where the talks stand in the story, and leads back to the member's page.
class TalkMenuPopup final : public BasePopup
{
public:
    static inline const LayoutOf<TalkMenuPopup> LAYOUT{LayoutPopupName::TALK_MENU_POPUP};

    struct Data
    {
        int memberId = 0;
        int routeId = 0;
    };

    static Task<Ptr<TalkMenuPopup>> ShowTalkMenuPopup(Data data) { return OpenPopup<TalkMenuPopup>(data); }

    void SetData(const Data& data);
    Task<> OnClickPositive() override;

    FIELDS(BasePopup, _chapterText, _storyNameText, _caution, _marks)

private:
    bool IsAllRead() const;

    Ptr<BaseText> _chapterText;
    Ptr<BaseText> _storyNameText;
    Ptr<Node> _caution;
    Ptr<KeyTalkMarks> _marks;
    Data _data;
};

/// Asks whether a talk is to be played again from its beginning.
class TalkReplayPopup final : public BasePopup
{
public:
    static inline const LayoutOf<TalkReplayPopup> LAYOUT{LayoutPopupName::TALK_REPLAY_POPUP};

    static Task<bool> ShowTalkReplayPopup() { return Ask<TalkReplayPopup>(); }
};
