/*
 * Shows the values of one card and keeps the raise buttons in line with what it can still gain.
 * UpdateContent redraws everything from the card it is given: the level, the rank, the status
 * values, the accessory slots and then the badges. Whether a button is enabled follows from the
 * card's own limits, while its badge follows from a separate question to BadgeUtil. The click
 * handlers read GetCard when they run and hand its id to the popup that does the raising.
 */
#include "api/userdata/UserAccessory.h"
#include "card/accessory/AccessoryChangePopup.h"
#include "card/detail/CardDetailBase.h"
#include "card/raise/CardRaisePopups.h"
#include "card/view/CardStatusUnit.h"
#include "card/view/CardUnits.h"
#include "controls/badge/BadgeUnit.h"
#include "controls/button/BaseTextButton.h"
#include "controls/icon/IconUnitComponent.h"
#include "controls/text/BaseText.h"
#include "masterdata/Master.h"
#include "masterdata/tables/Accessory.h"
#include "masterdata/tables/Card.h"
#include "masterdata/tables/Message.h"
#include "rules/BadgeUtil.h"
#include "shell/tooltip/YarboTooltipManager.h"

/// Level, rank, values and accessories of the card, and the three ways to raise it.
class CardDetailStatus final : public CardDetailBase
{
public:
    Ptr<BaseText> _level;
    Ptr<BaseText> _maxLevel;
    Ptr<Node> _levelMaxGo; // level and limit are both at their top
    Ptr<CardEvolveIconUnit> evolveIcon;
    Ptr<CardBaseStatus> _cardBaseStatus;
    std::vector<Ptr<IconUnitComponent>> _acceIcons; // by slot
    std::vector<Ptr<Node>> _noneAcces;
    Ptr<BaseTextButton> _levelUpButton;
    Ptr<BaseTextButton> _levelMaxButton;
    Ptr<BaseTextButton> _boardButton; // the rank-up
    Ptr<BadgeUnit> _lvUpBtnBadge;
    Ptr<BadgeUnit> _lvLimitOpenBtnBadge;
    Ptr<BadgeUnit> _evoRankUpBtnBadge;
    FIELDS(CardDetailBase, _level, _maxLevel, _levelMaxGo, evolveIcon, _cardBaseStatus, _acceIcons, _noneAcces,
           _levelUpButton, _levelMaxButton, _boardButton, _lvUpBtnBadge, _lvLimitOpenBtnBadge, _evoRankUpBtnBadge)

    Task<> OnClickLevelUp() { return Raise(CardRaisePopups::ShowLevelUp(GetCard().cardId)); }
    Task<> OnClickLevelLimitOpen() { return Raise(CardRaisePopups::ShowLevelLimitOpen(GetCard().cardId)); }
    Task<> OnClickRankupEvolution() { return Raise(CardRaisePopups::ShowRankupEvolution(GetCard().cardId)); }
    Task<> OnClickAccessory(int slot) { return Raise(Ask<AccessoryChangePopup>(GetCard().cardId, slot)); }

    // These three give the reason for a button that is off, so each text has to match the
    // condition under which UpdateCardLv or UpdateEvoRank disables that button.
    void OnClickLevelUpDisable() { Explain(Message(Msg::CARD_LEVEL_IS_MAX)); }
    void OnClickLevelLimitOpenDisable() { Explain(Message(Msg::CARD_LEVEL_LIMIT_IS_MAX)); }
    void OnClickRankupEvolutionDisable() { Explain(Message(Msg::CARD_RANK_IS_MAX)); }

protected:
    void UpdateContent(const UserCardModel& card) override
    {
        UpdateCardLv(card);
        UpdateEvoRank(card);
        // The card's own values and those of its accessories are handed over apart, next to the
        // highest that the card can reach.
        _cardBaseStatus->SetValues({.own = CardUtil::GetStatus(card),
                                    .plus = Store<UserCard>().GetCardAccessoryStatus(card.cardId),
                                    .max = CardUtil::GetMaxStatus(card.cardId),
                                    .showBg = true});
        for (int slot = 0; slot < std::ssize(_acceIcons); slot++)
            UpdateUnitAcce(slot, AccessoryUtil::InSlot(card.userAccessoryIds, slot));
        _lvUpBtnBadge->SetActive(BadgeUtil::CanLevelUp(card.cardId));
        _lvLimitOpenBtnBadge->SetActive(BadgeUtil::CanLevelLimitOpen(card.cardId));
        _evoRankUpBtnBadge->SetActive(BadgeUtil::CanRankupEvolution(card.cardId));
    }

private:
    // The handlers return at once and do not wait for the tooltip.
    static void Explain(std::string text) { YarboTooltipManager::Instance()->ShowPopTooltip(std::move(text)).Forget(); }

    void UpdateCardLv(const UserCardModel& card)
    {
        // The cap is the limit that the card has now, which can be lower than the highest level of
        // the card. At level 40 with a cap of 40 and a highest level of 60, level-up is off,
        // limit-open is on and the max mark is hidden. At level 60 with a cap of 60, both are off
        // and the mark shows.
        const int cap = CardUtil::GetCurrentMaxLevel(card);
        // Greater-or-equal also covers a level above the cap, which then counts as full.
        const bool isLvMax = card.level >= cap;
        const bool isLvLimitOpenMax = cap == Master<CardMasterAccessor>().GetCardMaxLevel(card.cardId);
        _level->SetText(card.level);
        _maxLevel->SetText(fmt::format("/{}", cap));
        _levelMaxGo->SetActive(isLvMax && isLvLimitOpenMax);
        _levelUpButton->SetEnable(!isLvMax);
        _levelMaxButton->SetEnable(!isLvLimitOpenMax);
    }

    void UpdateEvoRank(const UserCardModel& card)
    {
        // Shared by the icon and the button, so that both agree on when the top rank is reached.
        const int top = CardUtil::GetTopRank(card.cardId);
        evolveIcon->SetEvolve(card.evolve, top);
        _boardButton->SetEnable(card.evolve < top);
    }

    void UpdateUnitAcce(int slot, const std::string& userAccessoryId)
    {
        const auto worn = Store<UserAccessory>().GetByUserAccessoryId(userAccessoryId);
        // An accessory counts as worn only if the player's data has it and the master data knows
        // its id. Otherwise the slot is drawn as empty, and worn, which may be null, is not read
        // any further.
        const bool isWorn = worn && Master<AccessoryMasterAccessor>().IsExistsId(worn->accessoryId);
        IconUnitComponent& icon = *_acceIcons[slot];
        icon.GetNode().SetActive(isWorn);
        // This throws if there are fewer empty-slot nodes than icons, so the layout has to give
        // one for each icon.
        _noneAcces.at(slot)->SetActive(!isWorn);
        // The icon keeps its former picture and click handler, which does no harm while its node
        // is hidden.
        if (!isWorn)
            return;
        // Assigned anew at each update, so handlers do not pile up. The slot is captured by value
        // because the caller's loop has moved on by the time of the click.
        icon.onClick = [this, slot] { OnClickAccessory(slot).Forget(); };
        icon.SetAccessory(worn->accessoryId, worn->level, userAccessoryId);
    }
};
COMPONENT(CardDetailStatus, OnClickLevelUp, OnClickLevelLimitOpen, OnClickRankupEvolution, OnClickAccessory,
          OnClickLevelUpDisable, OnClickLevelLimitOpenDisable, OnClickRankupEvolutionDisable)
