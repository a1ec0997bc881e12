#pragma once

#include "shell/popup/BasePopup.h"

class BaseText;

/// Tells which chapters can be played from now on.
class QuestChapterReleasePopup : public BasePopup
{
public:
    static inline const LayoutOf<QuestChapterReleasePopup> LAYOUT{LayoutPopupName::QUEST_CHAPTER_RELEASE_POPUP};

    Ptr<BaseText> _normalText;
    Ptr<BaseText> _hardText;
    Ptr<BaseText> _description;
    FIELDS(BasePopup, _normalText, _hardText, _description)

    // A number below 1 and a blank text have no line.
    void SetData(int normalChapterIndex, int hardChapterIndex);
    void SetData(const std::string& normalString, const std::string& hardString);
};
