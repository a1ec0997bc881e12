// The rows of the ranking page's lists.
#include "api/userdata/UserInfo.h"
#include "controls/button/BaseButton.h"
#include "controls/icon/IconUnitComponent.h"
#include "controls/list/ListCell.h"
#include "controls/portrait/PlayerUnit.h"
#include "controls/sprites/SpriteLoader.h"
#include "controls/text/BaseText.h"
#include "core/util/StringUtil.h"
#include "engine/base/ComponentClass.h"
#include "engine/base/Format.h"
#include "engine/view/ui/Image.h"
#include "event/ranking/BaseRankupComponent.h"
#include "shell/contexts/HomeContexts.h"
#include "shell/page/OpenPage.h"

/// A player in a ranking.
class RankupListCell : public ListCell<Row<EventRankingUserModel>>
{
public:
    Ptr<Node> _ownMark;
    Ptr<Image> _rankingImage;
    Ptr<PlayerUnit> _playerImage;
    Ptr<BaseText> _rankingNum, _name, _level, _event, _eventPtLabel;
    Ptr<BaseButton> _rankingButton;
    FIELDS(ListCell, _ownMark, _rankingImage, _playerImage, _rankingNum, _name, _level, _event, _eventPtLabel,
           _rankingButton)

    void OnClick() { OpenPage(UserProfileSceneContext{.userId = GetItem()->userId}, {.add = true}); }

private:
    // A row with this status still shows its name, level and points, but gets portrait 0 and a
    // disabled button.
    static constexpr int withdrawnStatus = 9;
    // Ranks 1 to this number are drawn as an image, and from 4 on the rank is written as text.
    static constexpr int medals = 3;

    // Each element that can be hidden or disabled gets its state from a bool on every call, not
    // only when it is switched on. A cell that is given a second row therefore keeps no own mark,
    // medal or disabled button from the first.
    void UpdateContent(const Row<EventRankingUserModel>& row) override
    {
        const UserModel& own = *Store<UserInfo>().user;
        const bool isOwn = row->userId == own.id;
        const bool hasWithdrawn = row->status == withdrawnStatus;
        _ownMark->SetActive(isOwn);
        _rankingButton->SetEnable(!hasWithdrawn);
        if (isOwn)
            ShowPlayer(own, hasWithdrawn); // he may have changed his profile since the answer came
        else
            ShowPlayer(*row, hasWithdrawn);
        // The label is the same for the whole list, so it comes from the list's context data and
        // not from the row.
        _eventPtLabel->SetText(GetContext().Data<BaseRankupComponent::ListData>().pointLabel);
        _event->SetText(StringUtil::ToPriceFormat(row->point));

        const bool hasMedal = row->ranking <= medals;
        _rankingImage->GetNode().SetActive(hasMedal);
        _rankingNum->GetNode().SetActive(!hasMedal);
        _rankingNum->SetText(StringUtil::ToPriceFormat(row->ranking));
        // The path has a fixed 0 before the rank, which fits because only ranks of one digit get
        // here: rank 2 loads common_icon_rank_02. The load is not waited for, so the rest of the
        // row shows without it.
        if (hasMedal)
            SpriteLoader::LoadImageFromAssetBundlePath(sprites::Icons,
                                                       fmt::format("common_icon_rank_0{}", row->ranking), _rankingImage)
                .Forget();
    }

    // This is a template because the player is a UserModel for the own row and an
    // EventRankingUserModel for the others. Both need profileCardImageIds, nickName and level.
    // Rank, points and status are not read from here, since they come from the ranking row in
    // either case.
    void ShowPlayer(const auto& player, bool hasWithdrawn)
    {
        // The condition covers both tests before the ?, so a withdrawn player and one without card
        // images both get 0. The first id is read only when the list has one.
        _playerImage->SetData(hasWithdrawn || player.profileCardImageIds.empty() ? 0 : player.profileCardImageIds[0]);
        _name->SetText(AsPlainText(player.nickName));
        _level->SetText(player.level);
    }
};
COMPONENT(RankupListCell, OnClick)

class RewardListCell : public ListCell<RewardTables::Single>
{
public:
    Ptr<IconUnitComponent> _iconUnit;
    Ptr<BaseText> _name, _goalLabel, _goal;
    Ptr<Node> _pickup, _getIcon;
    FIELDS(ListCell, _iconUnit, _name, _goalLabel, _goal, _pickup, _getIcon)

private:
    void UpdateContent(const RewardTables::Single& row) override
    {
        // Only rows built from a memory rank's prize carry an icon name. The others leave it empty
        // and are drawn from the reward itself.
        if (row.prizeIconName.empty())
            _iconUnit->SetData(row.reward).Forget();
        else
            _iconUnit
                ->SetDataForEventPrize(row.reward.rewardType, row.prizeIconName, row.reward.eventId, row.prizeType,
                                       row.lotReward)
                .Forget();
        _iconUnit->SetGrayMaskEnabled(row.hasGot);
        _name->SetText(row.name);
        _goalLabel->SetText(row.goalLabel);
        _goal->SetText(row.goal);
        _pickup->SetActive(row.isPickup);
        _getIcon->SetActive(row.hasGot);
    }
};
COMPONENT(RewardListCell)

class RewardListCellWithMultiItems : public ListCell<RewardTables::Multi>
{
public:
    std::vector<Ptr<IconUnitComponent>> _iconUnits;
    Ptr<BaseText> _info, _ownStanding;
    Ptr<Image> _emblem, _iconRanking;
    Ptr<Node> _realReward, _getIcon;
    FIELDS(ListCell, _iconUnits, _info, _ownStanding, _emblem, _iconRanking, _realReward, _getIcon)

private:
    void UpdateContent(const RewardTables::Multi& row) override
    {
        _info->SetText(row.info);
        // Only the tables that fill in a standing show this label, and an empty text hides it.
        _ownStanding->GetNode().SetActive(!row.ownStanding.empty());
        _ownStanding->SetText(row.ownStanding);
        _realReward->SetActive(row.isRealReward);
        _getIcon->SetActive(row.hasGot);

        _emblem->GetNode().SetActive(!row.emblemImageId.empty());
        // The id is tested again so that no load is started for a row without an emblem, whose
        // image has just been hidden.
        if (!row.emblemImageId.empty())
            SpriteLoader::LoadEmblemImage(row.emblemImageId, _emblem).Forget();
        _iconRanking->GetNode().SetActive(row.rankIcon != 0);
        // Icons are numbered from 1 in table order, which leaves 0 free to mean that the row has
        // none.
        if (row.rankIcon != 0)
            SpriteLoader::events.LoadFirstHalfTotalRank(_iconRanking, row.rankIcon).Forget();

        IconUnitComponent::SetRow(_iconUnits, row.rewards);
        // A row is received as a whole, so its one flag masks all icons alike.
        for (const auto& icon : _iconUnits)
            icon->SetGrayMaskEnabled(row.hasGot);
    }
};
COMPONENT(RewardListCellWithMultiItems)
