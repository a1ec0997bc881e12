/*
 * Shows what a card has gained, as views that are awaited one after another. ShowLevelUp opens the
 * level view with values and newly released skills, then looks for a picture released in the same
 * range of levels and hands it to ShowNewImage. That one shows the old and new picture side by
 * side and, while the view is open, sends the request that makes the card use the new one. Both
 * work on copies of the card from before and after, so the store may already have moved on.
 */
#include "card/raise/CardResultViews.h"

#include "api/endpoints/CardRequests.h"
#include "card/raise/ResultView.h"
#include "card/skill/CardSkillDetailUnit.h"
#include "card/view/CardUnits.h"
#include "controls/icon/CardSUnit.h"
#include "controls/icon/IDisableEffect.h"
#include "controls/sound/YarboSoundManager.h"
#include "controls/text/BaseText.h"
#include "engine/base/ComponentClass.h"
#include "engine/base/Layout.h"
#include "engine/view/asset/AssetSource.h"
#include "masterdata/Master.h"
#include "masterdata/tables/Card.h"
#include "masterdata/tables/CardActiveskill.h"
#include "masterdata/tables/CardPassiveskill.h"

class CardLevelUpTooltipView final : public ResultView, public IDisableEffect
{
public:
    static inline const LayoutOf<CardLevelUpTooltipView> LAYOUT{
        "misc/prefabs/page/card_detail/popup/status/card_level/level_up_view_prefab"};
    static constexpr bool takesTapsAtOnce = true; // after a battle there may be five in a row

    Ptr<CardSUnit> _cardSUnit;
    Ptr<BaseText> _beforeLevelText;
    Ptr<BaseText> _afterLevelText;
    Ptr<BaseText> _maxLevelText;
    std::vector<Ptr<BaseText>> _gainTexts; // hp, attack, defense
    Ptr<Node> _sheet;
    Ptr<Node> _skillBlock;
    Ptr<Node> _skillParent;
    std::shared_ptr<const Layout> _skillLayout;
    FIELDS(ResultView, _cardSUnit, _beforeLevelText, _afterLevelText, _maxLevelText, _gainTexts, _sheet, _skillBlock,
           _skillParent, _skillLayout)

    Task<> SetData(UserCardModel before, UserCardModel after)
    {
        // Adds a line for each skill whose level lies above the old level and at most at the new
        // one. From level 9 to 12, skills of level 10 and 12 appear, but one of level 9 does not,
        // as the card had it already.
        const auto addSkills = [&](const auto& skills, CardSkillType type)
        {
            for (const auto& entry : skills)
                if (entry.skill && before.level < entry.level && entry.level <= after.level)
                    _skillLayout->Instantiate(*_skillParent)
                        .Get<CardSkillDetailUnit>()
                        ->SetData({entry.skill->id, type, entry.level});
        };
        addSkills(CardUtil::ConvertCardActiveSkill(before.cardId), CardSkillType::ACTIVE_SKILL);
        addSkills(CardUtil::ConvertCardPassiveSkill(before.cardId), CardSkillType::PASSIVE_SKILL);
        // Counts the lines that were just added, so _skillParent has to be empty in the layout and
        // both addSkills calls must come first.
        const bool hasSkills = !_skillParent->Children().empty();
        _skillBlock->SetActive(hasSkills);
        // The sheet grows by the height of the skill block, which is shown only when there is
        // something in it.
        if (hasSkills)
            _sheet->SetHeight(_sheet->Height() + _skillBlock->Height());

        _beforeLevelText->SetText(before.level);
        _afterLevelText->SetText(after.level);
        _maxLevelText->SetText(fmt::format("/{}", CardUtil::GetCurrentMaxLevel(after)));
        const auto was = CardUtil::GetStatus(before), is = CardUtil::GetStatus(after);
        // The order of _gainTexts is fixed by position, and at() throws if the layout supplies
        // fewer than three.
        _gainTexts.at(0)->SetText(fmt::format("+{}", is.hp - was.hp));
        _gainTexts.at(1)->SetText(fmt::format("+{}", is.attack - was.attack));
        _gainTexts.at(2)->SetText(fmt::format("+{}", is.defense - was.defense));
        // The sound waits until SetData of the card icon is through.
        co_await _cardSUnit->SetData({before.cardId, before.imageId});
        YarboSoundManager::Instance().PlaySe("se_levelup");
    }
};
COMPONENT(CardLevelUpTooltipView)

class GetCardScenePopBar final : public ResultView
{
public:
    static inline const LayoutOf<GetCardScenePopBar> LAYOUT{
        "misc/prefabs/page/card_detail/popup/getcardscenepopbar_prefab"};

    Ptr<CardLUnit> _cardBeforeImage;
    Ptr<CardLUnit> _cardAfterImage;
    FIELDS(ResultView, _cardBeforeImage, _cardAfterImage)

    Task<> SetData(UserCardModel card, int imageId)
    {
        co_await _cardBeforeImage->SetData({card.cardId, card.imageId});
        co_await _cardAfterImage->SetData({card.cardId, imageId});
    }
};
COMPONENT(GetCardScenePopBar)

Task<> CardResultViews::ShowLevelUp(UserCardModel before, UserCardModel after)
{
    co_await ResultView::Show<CardLevelUpTooltipView>(before, after);
    // 0 stands for no new picture. The last match in the list wins, so after a jump over several
    // releases just one picture is shown. With releases from 10 and 20, a rise from 5 to 25 ends
    // with the one from 20.
    int newest = 0;
    for (const auto& image : CardUtil::Releases(Master<CardMasterAccessor>().Require(before.cardId).imageLevelId))
        if (before.level < image.from && image.from <= after.level)
            newest = image.id;
    if (newest != 0)
        co_await ShowNewImage(before, newest);
}

Task<> CardResultViews::ShowNewImage(UserCardModel before, int imageId)
{
    const auto view =
        co_await YarboTooltipManager::Instance()->ShowCustomView(GetCardScenePopBar::LAYOUT, before, imageId);
    // The picture is his whether or not the card could be told to show it.
    [[maybe_unused]] const auto answer =
        co_await UserCardImageRequest().Post({.userCardId = before.userCardId, .imageId = imageId});
    // The task ends only when the view is closed, so callers can go on with the next step directly
    // after it.
    co_await YarboTooltipManager::WaitForClose(view);
}
