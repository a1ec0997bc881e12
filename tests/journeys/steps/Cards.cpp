// The popups of cards that other rooms open.

#include "api/userdata/UserCard.h"
#include "card/detail/CardDetailPopup.h"
#include "card/detail/PlainCardPopups.h"
#include "card/list/CardListPopup.h"
#include "card/list/MemberFilterPopups.h"
#include "card/list/MemberPhotoListSelectPopup.h"
#include "card/view/CardFactUnits.h"
#include "card/view/CardUnits.h"
#include "card/view/FullScreenCardViewController.h"
#include "shell/tooltip/YarboTooltipManager.h"
#include "tests/journeys/run/Verb.h"

namespace
{

void Tell(std::string text)
{
    YarboTooltipManager::Instance()->ShowPopTooltip(std::move(text)).Forget();
}

void Pick(SupportTab supportType)
{
    OpenPopup<CardListPopup>({.onClickCard = [](int cardId) { Tell(fmt::format("picked {}", cardId)); },
                              .onUnlockCard = [](int cardId) { Tell(fmt::format("took off {}", cardId)); },
                              .onClickSupportCard = [](Row<SupportersModel>) { Tell("borrowed a card"); },
                              .lockCardId = 10231,
                              .lockMemberIdList = {101, 102},
                              .organizedCardList = {10131, 10231, 0},
                              .supportType = supportType})
        .Forget();
}

/// Those of the sheet "kit cards".
void FillUnits()
{
    Tree::FindFirst<CardDetailStatusBox>()->SetData(Store<UserCard>().GetCardByCardId(10131));
    Tree::FindFirst<CardElementUnit>()
        ->Initialize()
        .SetMemberName(101, CardElementUnit::ColorType::Pink)
        .SetGauge(0.6f);
    Tree::FindFirst<CardCollectionPhotoUnit>()->ApplyPossess(false);
    Tree::FindFirst<StoryCollectionBanner>()
        ->SetData({.episordId = 2, .title = "雨あがりの約束"})
        .SetOnOff(false)
        .ClickCallBack([](const auto& story) { Tell(fmt::format("episode {}", story.episordId)); });
    Tree::FindFirst<VoiceCollectionBanner>()->SetVoiceText("おはよう", 101002);
    Tree::FindFirst<CardSellIconNumberComponent>()->SetData(CardRarity::SR, 500, 505);
    Tree::FindFirst<MemberFilterToggleUnit>()->Initialize({.memberId = 102, .isSelected = true});
    Tree::FindFirst<AutoSkillContent>()->SetData("夕暮れの余韻", 20, true);
    Tree::FindFirst<CardDetailCautionUnit>()->SetData("使った素材はもとに戻せません。");
    Tree::FindFirst<BonusRewardsUnit>()->SetData(10131);
    Tree::FindFirst<CardMCellUnit>()->UpdateContent({.cardId = 10431,
                                                     .imageId = 104311,
                                                     .isSpecialEffect = true,
                                                     .isShowExceed = false,
                                                     .cardHoldType = CardMCellData::CardHoldType::NOT_HOLD});
    Tree::FindFirst<CardBaseStatus>()->SetValues({{900, 400, 200}, {{20, 10, 5}}, {300, 150, 70}, {999, 999, 999}});
}

void CardSample(Player&, const Step& step)
{
    const std::map<std::string, std::function<void()>> samples{
        {"picker", [] { Pick(SupportTab::NORMAL); }},
        {"picker-alone", [] { Pick(SupportTab::BRANCH_BATTLE); }},
        {"at-most", [] { CardDetailPopup::ShowCardDetailPopup(10431, DisplayStatusType::MAX_STATUS).Forget(); }},
        {"pictures", [] { FullScreenCardViewController::ShowFullScreenCard(101312, {101311, 101312}).Forget(); }},
        {"units", FillUnits},
        {"level-up-confirm", [] { OpenPopup<LevelUpConfirmPopup>().Forget(); }},
        {"auto-skill", [] { OpenPopup<AutoSkillPopup>().Forget(); }},
        {"members", [] { OpenPopup<MemberFilterPopup>(std::vector{102}).Forget(); }},
        {"photos", [] { OpenPopup<MemberPhotoListSelectPopup>().Forget(); }},
    };
    if (!samples.contains(step.Word(0)))
        throw std::runtime_error("there is no such sample");
    samples.at(step.Word(0))();
}

const Verb UNNAMED[]{{"card-sample", CardSample}};

} // namespace
