/*
 * Turns a request for a card into a flat CardDescription and paints the detail block from it.
 * CardDescription::Of has one of four builders fill in level, values, accessories and active
 * skills, then adds for all of them the highest values and the passive skills. ReloadData builds
 * that description anew on each call and writes it to texts, icons and skill rows, so the unit
 * itself keeps no card data between calls. SetData sets up the tabs before it does the same, so it
 * has to come before the first ReloadData if the tabs are to respond.
 */
#include "card/view/CardDetailUnit.h"

#include "api/userdata/UserAccessory.h"
#include "api/userdata/UserCard.h"
#include "card/view/CardUnits.h"
#include "controls/icon/IconUnitComponent.h"
#include "controls/tab/TabControllerWithSelectionAnimation.h"
#include "controls/text/BaseText.h"
#include "engine/view/ui/ScrollArea.h"
#include "masterdata/Master.h"
#include "masterdata/tables/Card.h"
#include "masterdata/tables/CardActiveskill.h"
#include "masterdata/tables/CardLevel.h"
#include "masterdata/tables/CardPassiveskill.h"
#include "masterdata/tables/Member.h"
#include "masterdata/tables/Message.h"
#include "rules/EventCardUtil.h"

COMPONENT(CardDetailUnit)

namespace
{
constexpr std::size_t ActiveSlots = 3;
constexpr int Crowns = 3;

using SkillRow = CardSkillUnit::CardSkillUnitParam;

/// An open skill; none for an entry without its row.
template<class Skill>
void AddRow(std::vector<SkillRow>& rows, const Skill& entry, CardSkillType type)
{
    // Level and step are the conditions that release the skill, not its present state. Both lock
    // flags start as false, although enableLockImage is true by default; FillPassiveRows and Of
    // set them later where needed.
    if (entry.skill)
        rows.push_back({entry.skill->id, type, entry.level, entry.step, false, false, false});
}

void FillActiveSlots(CardDescription& card, const std::vector<CardUtil::CardActiveSkillData>& skills)
{
    for (const auto& entry : skills)
        AddRow(card.activeRows, entry, CardSkillType::ACTIVE_SKILL);
    // This must be read before the resize, after which the list is never empty. One skill gives
    // one row and two blank ones; no skill gives three blank rows and no header above them.
    card.hasActiveSkills = !card.activeRows.empty();
    card.activeRows.resize(ActiveSlots, {.isNoneSetSkill = true});
}

/// All that the card can have, with a lock on those that it has not reached.
void FillPassiveRows(CardDescription& card)
{
    for (const auto& entry : CardUtil::ConvertCardPassiveSkill(card.cardId))
        AddRow(card.passiveRows, entry, CardSkillType::PASSIVE_SKILL);
    // Both conditions have to be met. At level 15 and evolve 1, a row with level 20 and step 0 is
    // locked, since 15 < 20, while one with level 0 and step 1 is open.
    for (SkillRow& row : card.passiveRows)
        row.enableLockImage = row.isLockSkill = card.level < row.level || card.evolve < row.step;
}

CardDescription OfOwn(const UserCardModel& own, int eventId)
{
    const UserCard& cards = Store<UserCard>();
    CardDescription card{own.cardId, own.imageId, own.level, CardUtil::GetCurrentMaxLevel(own), own.evolve};
    card.status = {CardUtil::GetStatus(own), cards.GetCardAccessoryStatus(own.cardId),
                   EventCardUtil::GetCourtedCardBonus(eventId, own.cardId)};
    // A slot whose id finds no accessory keeps accessoryId 0, which ReloadData takes as empty.
    for (const int slot : {0, 1})
        if (const auto worn =
                Store<UserAccessory>().GetByUserAccessoryId(AccessoryUtil::InSlot(own.userAccessoryIds, slot)))
            card.accessories[slot] = {worn->accessoryId, worn->level, worn->userAccessoryId};
    FillActiveSlots(card, cards.GetActiveSkill(own.cardId));
    return card;
}

CardDescription OfSupporter(const SupportersModel& supporter)
{
    const SupportUserCardModel& lent = supporter.support_user_card;
    // The limit is worked out from a temporary model that carries just the id and the exceed
    // count; its other fields have their defaults.
    const int maxLevel = CardUtil::GetCurrentMaxLevel({.cardId = lent.cardId, .exceed = lent.exceed});
    CardDescription card{lent.cardId, lent.imageId, lent.level, maxLevel, lent.evolve};
    card.status = {CardUtil::GetStatus(supporter), UserSupporter::GetCardAccessoryStatus(supporter)};
    // The supporter's accessories come as a list in no assumed order, so each slot looks for its
    // own id. The user accessory id is left blank in the result.
    for (const int slot : {0, 1})
        for (const SupportUserAccessoryModel& worn : supporter.support_user_accessory)
            if (worn.userAccessoryId == AccessoryUtil::InSlot(lent.userAccessoryIds, slot))
                card.accessories[slot] = {worn.accessoryId, worn.level};
    FillActiveSlots(card, UserSupporter::GetActiveSkill(supporter));
    return card;
}

CardDescription AtLeast(int cardId)
{
    // Takes the first row of the level table as the lowest level, and so relies on the table's
    // order.
    const int firstLevel = Master<CardLevelMasterAccessor>().All().at(0).id;
    CardDescription card{cardId, CardUtil::GetFirstImageId(cardId), firstLevel,
                         CardUtil::GetCurrentMaxLevel({.cardId = cardId})};
    card.status = {CardUtil::GetMinStatus(cardId)};
    auto skills = CardUtil::ConvertCardActiveSkill(cardId);
    // A new card shows its first active skill alone, and FillActiveSlots blanks the other two
    // slots. An empty list grows to one default entry here, so AddRow's check for a skill matters.
    skills.resize(1);
    FillActiveSlots(card, skills);
    return card;
}

CardDescription AtMost(int cardId)
{
    const int topLevel = Master<CardMasterAccessor>().GetCardMaxLevel(cardId);
    CardDescription card{cardId, CardUtil::GetFirstImageId(cardId), topLevel, topLevel, Crowns};
    card.status = {CardUtil::GetMaxStatus(cardId)};
    // The rows are neither cut nor padded to ActiveSlots here: this view lists each skill that has
    // its row, and no blank slots.
    for (const auto& entry : CardUtil::ConvertCardActiveSkill(cardId))
        AddRow(card.activeRows, entry, CardSkillType::ACTIVE_SKILL);
    card.hasActiveSkills = !card.activeRows.empty();
    return card;
}

// The order of the cases matters, as AtLeast takes whatever is left: a card of the player's that
// is not in the store, and also OTHER without a supporter row.
CardDescription WithoutPassiveSkills(const CardDescription::Request& request)
{
    if (request.displayType == DisplayStatusType::MAX_STATUS)
        return AtMost(request.cardId);
    if (request.displayType == DisplayStatusType::OTHER && request.supporterModel)
        return OfSupporter(*request.supporterModel);
    const bool isOwn =
        request.displayType == DisplayStatusType::USER || request.displayType == DisplayStatusType::USER_INGAME;
    const auto own = isOwn ? Store<UserCard>().GetCardByCardId(request.cardId) : nullptr;
    return own ? OfOwn(*own, request.eventId) : AtLeast(request.cardId);
}
} // namespace

CardDescription CardDescription::Of(const Request& request)
{
    CardDescription card = WithoutPassiveSkills(request);
    // The builders assign status as a whole, which would wipe an earlier max, so it is set after
    // them. The id comes from the card, not the request, because a supporter's card may differ
    // from the requested one.
    card.status.max = CardUtil::GetMaxStatus(card.cardId);
    FillPassiveRows(card);
    if (request.displayType == DisplayStatusType::MAX_STATUS) // every skill tells what releases it
        for (auto* rows : {&card.activeRows, &card.passiveRows})
            for (SkillRow& row : *rows)
            {
                // The flag serves here to show the release condition, even for skills that a card
                // at its top has open; that is why the lock image is turned off with it.
                row.isLockSkill = true;
                row.enableLockImage = false;
            }
    return card;
}

void CardDetailUnit::SetData(const Data& data)
{
    _tab->Initialize(0, [this](int index) { OnClickTab(index); });
    // Sets the panels and the note to match the start index 0 given to the tab.
    OnClickTab(0);
    ReloadData(data);
}

void CardDetailUnit::ReloadData(const Data& data)
{
    const CardDescription card = CardDescription::Of(data);
    auto& cards = Master<CardMasterAccessor>();
    _memberName->SetText(Master<MemberMasterAccessor>().GetMemberName(cards.Require(card.cardId).memberId));
    _seriesName->SetText("【" + cards.GetCardSeriesName(card.cardId) + "】");
    _level->SetText(card.level);
    _maxLevel->SetText(fmt::format("/{}", card.maxLevel));
    _evolveIcon->SetEvolve(card.evolve, Crowns);
    _baseStatus->SetValues(card.status);
    ChangeImage(card.cardId, card.imageId);

    const bool isMax = data.displayType == DisplayStatusType::MAX_STATUS;
    _maxStatusNote->GetNode().SetActive(isMax);
    _accessoryRoot->SetActive(!isMax);
    // Runs for the maximum view too, where both slots are empty and the icons are thus hidden. The
    // layout must supply at least two icons, or at() throws.
    for (std::size_t slot = 0; slot < card.accessories.size(); slot++)
    {
        const CardDescription::Accessory& worn = card.accessories[slot];
        IconUnitComponent& icon = *_accessoryIcons.at(slot);
        icon.GetNode().SetActive(worn.accessoryId > 0);
        icon.SetStatusType(data.displayType);
        if (worn.accessoryId > 0)
            icon.SetAccessory(worn.accessoryId, worn.level, worn.userAccessoryId);
    }

    // Rows are added to the content, so the old ones have to go first. The scroll returns to its
    // start on every reload, even when the tab stays.
    _scrollContent->DestroyChildren();
    _skillScroll->SetOffset({});
    if (card.hasActiveSkills)
        AddHeader(Message(Msg::COMMON_LABEL_ACTIVE_SKILL));
    AddSkillRows(card.activeRows);
    if (!card.passiveRows.empty())
        AddHeader(Message(Msg::COMMON_LABEL_PASSIVE_SKILL));
    AddSkillRows(card.passiveRows);
}

void CardDetailUnit::ChangeImage(int cardId, int imageId)
{
    // Neither load is awaited. The role goes by the card id alone, so another image of the same
    // card leaves it as it was.
    _card->SetData({cardId, imageId}, DestroyToken()).Forget();
    _roleType->SetRoleType(cardId).Forget();
}

void CardDetailUnit::OnClickTab(int index)
{
    // The note stands outside the choice of panel: its text follows the tab, while ReloadData
    // decides whether it is seen.
    _maxStatusNote->SetText(index == 0 ? Message(Msg::CARD_MAX_STATUS_NOTE) : Message(Msg::CARD_MAX_SKILL_NOTE));
    _statusPanel->SetActive(index == 0);
    _skillPanel->SetActive(index == 1);
}

void CardDetailUnit::AddHeader(std::string text)
{
    _headerLayout->Instantiate(*_scrollContent).GetInChildren<BaseText>()->SetText(std::move(text));
}

void CardDetailUnit::AddSkillRows(const std::vector<SkillRow>& rows)
{
    for (const SkillRow& row : rows)
        _skillLayout->Instantiate(*_scrollContent).Get<CardSkillUnit>()->SetData(row, DestroyToken()).Forget();
}
