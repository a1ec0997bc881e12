/*
 * Fills the enemy and reward cells of the page shown before a stage. The enemy cell serves as a
 * template: ShowCopies clones it for each wave, and every clone sets its own health, gauge marks
 * and pictures. The reward cell sits in a list, and its Fill ends once the icon is there.
 */
#include "quest/detail/QuestDetailCells.h"

#include "controls/icon/IconUnitComponent.h"
#include "controls/list/ListCell.h"
#include "controls/sprites/SpriteLoader.h"
#include "controls/text/BaseText.h"
#include "engine/base/ComponentClass.h"
#include "masterdata/Master.h"
#include "masterdata/tables/BattleEnemy.h"
#include "masterdata/tables/BattleIngamemember.h"
#include "masterdata/tables/Message.h"

COMPONENT(QuestDetailEnemyCell)

Task<> QuestDetailEnemyCell::ShowCopies(const std::vector<EnemyWave>& waves)
{
    // The tasks are gathered and awaited together, so the returned one ends when the pictures of
    // all waves are there; no waves, no copies.
    std::vector<Task<>> pictures;
    for (const EnemyWave& wave : waves)
        pictures.push_back(CopyOf(*this).Initialize(wave));
    return WhenAll(std::move(pictures));
}

Task<> QuestDetailEnemyCell::Initialize(const EnemyWave& wave)
{
    _hpText->SetText(wave.totalHp);
    // A share is a part of the gauge's width: 0.25 on a parent 400 wide puts the mark at x 100.
    for (const float share : wave.marks)
        _mark->Copy().SetX(share * _mark->Parent()->Width());
    const auto& looks = Master<BattleIngamememberMasterAccessor>().Require(wave.first->action);
    return WhenAll(SpriteLoader::member.LoadStoryMemberImage(wave.first->memberId, looks.image, _enemyImage),
                   SpriteLoader::LoadAttributeImage(wave.first->attribute, _attributeImage));
}

class QuestDetailRewardCell : public WaitingListCell<QuestStage::Reward>
{
public:
    Ptr<IconUnitComponent> _icon;
    Ptr<Node> _firstClearIconObj;
    Ptr<Node> _missionIconObj;
    Ptr<BaseText> _countNormal;
    Ptr<BaseText> _countCampaign;
    FIELDS(WaitingListCell, _icon, _firstClearIconObj, _missionIconObj, _countNormal, _countCampaign)

protected:
    Task<> Fill(QuestStage::Reward reward) override
    {
        _firstClearIconObj->SetActive(reward.dropType == QuestStage::DropType::FirstClear);
        _missionIconObj->SetActive(reward.dropType == QuestStage::DropType::Mission);
        _countNormal->SetText(Message(Msg::COMMON_COUNT_X, reward.rewardData.number));
        // At most one count shows: number 3 with bonus 0 shows the plain one, number 3 with bonus
        // 2 the campaign one alone.
        _countNormal->GetNode().SetActive(reward.bonusCount < 1 && reward.rewardData.number > 0);
        _countCampaign->SetText(Message(Msg::COMMON_COUNT_X, reward.bonusCount));
        _countCampaign->GetNode().SetActive(reward.bonusCount > 0);
        // The icon gets a copy with its number at 0, since the count stands in the cell's own
        // texts.
        DataConvertUtil::RewardData uncounted = reward.rewardData;
        uncounted.number = 0;
        co_await _icon->SetData(uncounted);
        _icon->SetGrayMaskEnabled(reward.isGot);
    }
};
COMPONENT(QuestDetailRewardCell)
