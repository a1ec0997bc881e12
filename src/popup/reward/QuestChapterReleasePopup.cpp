/*
 * Shows up to two lines of released chapters: the overload for numbers turns them into text for
 * the overload for strings, which hides the node of a blank line.
 */
#include "popup/reward/QuestChapterReleasePopup.h"

#include "controls/text/BaseText.h"
#include "core/util/StringUtil.h"
#include "engine/base/ComponentClass.h"

COMPONENT(QuestChapterReleasePopup)

void QuestChapterReleasePopup::SetData(int normalChapterIndex, int hardChapterIndex)
{
    // 3 and 0 give "・#3 (Normal)" and an empty string, so one line shows.
    SetData(normalChapterIndex < 1 ? "" : fmt::format("・#{} (Normal)", normalChapterIndex),
            hardChapterIndex < 1 ? "" : fmt::format("・#{} (Hard)", hardChapterIndex));
}

void QuestChapterReleasePopup::SetData(const std::string& normalString, const std::string& hardString)
{
    _normalText->GetNode().SetActive(!StringUtil::IsBlank(normalString));
    _normalText->SetText(normalString);
    _hardText->GetNode().SetActive(!StringUtil::IsBlank(hardString));
    _hardText->SetText(hardString);
}
