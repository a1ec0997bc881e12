/*
 * Runs the material quest page, which switches between two views without leaving it: a list of
 * quest kinds, and a carousel of the same kinds beside the stages of the one shown. Both index
 * into _quests, filled in OnCreate, so an index from the list works in the carousel. The view and
 * the kind are kept in the page's context, from which OnCreate restores them. A tap on a stage
 * opens its detail page; a tap on a kind starts the glide into the carousel.
 */
#include "api/userdata/UserBattleMaterialCounter.h"
#include "controls/badge/PeriodBadges.h"
#include "controls/button/BaseButton.h"
#include "controls/carousel/AppSnapController.h"
#include "controls/sprites/SpriteLoader.h"
#include "core/util/GameClock.h"
#include "core/util/StringUtil.h"
#include "engine/base/Animator.h"
#include "engine/base/Wait.h"
#include "engine/view/ui/Image.h"
#include "masterdata/DateUtil.h"
#include "masterdata/Master.h"
#include "masterdata/tables/BattleEnemy.h"
#include "masterdata/tables/BattleMaterialQuest.h"
#include "masterdata/tables/BattleMaterialQuestStage.h"
#include "masterdata/tables/BattleMaterialQuestStageattribute.h"
#include "masterdata/tables/BattleMaterialTerm.h"
#include "masterdata/tables/Message.h"
#include "quest/ChallengeCount.h"
#include "quest/QuestStage.h"
#include "quest/material/MaterialQuestUtil.h"
#include "shell/contexts/QuestContexts.h"
#include "shell/contexts/ShopContexts.h"
#include "shell/page/BaseLayoutSceneController.h"
#include "shell/page/PageScheduler.h"
#include "shell/tooltip/YarboTooltipManager.h"

using MaterialQuestMainPageScheduler =
    PageScheduler<MaterialQuestMainPageContext, LayoutSceneName::MATERIAL_QUEST_MAIN>;
PAGE(MaterialQuestMainPageScheduler)

/// A kind of quest: in the list, in the carousel, and on its way from one to the other.
class MaterialQuestTypeCell : public ListCell<DTOBattleMaterialQuest>
{
public:
    Ptr<Image> _questTypeImage;
    Ptr<BaseText> _nameText;
    Ptr<BaseText> _challengeRemainText;
    Ptr<BaseText> _challengeLimitNormalText;
    Ptr<BaseText> _challengeLimitCampaignText;
    Ptr<Node> _campaignObject;
    Ptr<Image> _campaignAttributeImage;
    Ptr<BaseText> _campaignText;
    Ptr<Node> _badge;
    FIELDS(ListCell, _questTypeImage, _nameText, _challengeRemainText, _challengeLimitNormalText,
           _challengeLimitCampaignText, _campaignObject, _campaignAttributeImage, _campaignText, _badge)

    void UpdateContent(const DTOBattleMaterialQuest& quest) override
    {
        // The kind is padded to two digits, so kind 3 loads quest_img_03_png.
        SpriteLoader::LoadImageFromAssetBundlePath(
            fmt::format("misc/textures/100_page/quest/quest_img_{:02}_png", quest.questKind), _questTypeImage)
            .Forget();
        _nameText->SetText(quest.name);

        const int remaining = MaterialQuestUtil::GetRemainCount(quest);
        ShowRemainChallengeCount(*_challengeRemainText, remaining);
        _badge->SetActive(remaining > 0);
        // The limit goes into both texts, and the quest's term decides which of the two is seen.
        _challengeLimitNormalText->SetText(quest.numberLimit);
        _challengeLimitNormalText->GetNode().SetActive(quest.IsDefaultTerm());
        _challengeLimitCampaignText->SetText(quest.numberLimit);
        _challengeLimitCampaignText->GetNode().SetActive(!quest.IsDefaultTerm());

        const auto* today = MaterialQuestUtil::FindAttributeOfTheDay(quest.questKind);
        _campaignObject->SetActive(today != nullptr);
        if (!today)
            return;
        // The rate is stored in hundredths: 150 shows as 1.5. The float divisor keeps the
        // fraction.
        _campaignText->SetText(FormatText("ドロップ{0}倍！", today->multipleDropReward / 100.f));
        // For ids from AttributeType::Free upward no picture is loaded, and the rate stands
        // without an icon.
        const bool hasIcon = today->id < std::to_underlying(AttributeType::Free);
        _campaignAttributeImage->GetNode().SetActive(hasIcon);
        if (hasIcon)
            SpriteLoader::card.LoadCardAttributeImage(today->id, _campaignAttributeImage).Forget();
    }
};
COMPONENT(MaterialQuestTypeCell, OnClickCell)

class MaterialQuestBattleListCell : public ListCell<DTOBattleMaterialQuestStage>
{
public:
    std::vector<Ptr<Image>> _attributeImages; // of the enemies
    Ptr<BaseText> _titleText;
    Ptr<BaseText> _staminaText;
    std::vector<Ptr<Node>> _missionCheckMarks;
    Ptr<Node> _clearImage;
    Ptr<Node> _grayOutObj;
    Ptr<Node> _newImageNode;
    Ptr<Node> _dropImageNode;
    Ptr<BaseText> _dropText;
    Ptr<BaseButton> _baseButton;
    FIELDS(ListCell, _attributeImages, _titleText, _staminaText, _missionCheckMarks, _clearImage, _grayOutObj,
           _newImageNode, _dropImageNode, _dropText, _baseButton)

    void OnClickLocked()
    {
        // The tooltip names the stage to clear first; with no easier stage found, the tap does
        // nothing.
        if (const auto* easier = MaterialQuestUtil::FindEasierStage(GetItem()))
            YarboTooltipManager::Instance()
                ->ShowPopTooltip(Message(Msg::QUEST_CLEAR_EARLIER_STAGE, easier->title))
                .Forget();
    }

protected:
    void UpdateContent(const DTOBattleMaterialQuestStage& stage) override
    {
        const auto waves = EnemyWave::AllOf(stage);
        for (std::size_t i = 0; i < _attributeImages.size(); i++)
        {
            // Images and waves are paired in order: with 3 images and 2 waves the third image is
            // hidden, and waves beyond the last image aren't shown.
            _attributeImages[i]->GetNode().SetActive(i < waves.size());
            if (i < waves.size())
                SpriteLoader::LoadAttributeImage(waves[i].first->attribute, _attributeImages[i]).Forget();
        }
        _titleText->SetText(stage.title);
        _staminaText->SetText(stage.stamina);

        const bool isReleased = MaterialQuestUtil::IsReleasedBattle(stage.id);
        // GetRecord is asked just for released stages. Others get a blank record, so the lines
        // below need no second case.
        const auto record = isReleased ? MaterialQuestUtil::GetRecord(stage.id) : BaseUserBattleModel();
        _missionCheckMarks.at(0)->SetActive(record.IsClearedMission1());
        _missionCheckMarks.at(1)->SetActive(record.IsClearedMission2());
        _missionCheckMarks.at(2)->SetActive(record.IsClearedMission3());
        // New means released but without a record of play. The release test is needed because a
        // locked stage has a blank record too.
        _newImageNode->SetActive(isReleased && record.battleId == 0);
        _clearImage->SetActive(record.IsFirstCleard());
        _grayOutObj->SetActive(!isReleased);
        _baseButton->SetEnable(isReleased);

        const auto* drop = Master<BattleMaterialQuestStageattributeMasterAccessor>().Find(stage.attribute);
        // Shows only on the weekday of the stage's attribute; the rate is written whenever that
        // attribute has a row.
        _dropImageNode->SetActive(drop && drop->dayOfWeek == GameClock::Now().DayOfWeek());
        if (drop)
            _dropText->SetText(Message(Msg::QUEST_DROP_RATE, drop->multipleDropReward / 100.f));
    }
};
COMPONENT(MaterialQuestBattleListCell, OnClickCell, OnClickLocked)

/// Two views: the kinds of the active term, and one of them beside its stages.
class MaterialQuestMainSceneController : public BaseLayoutSceneController
{
public:
    using PageType = MaterialQuestMainPageContext::PageType;

    Ptr<ScrollRectView> _questTypeScrollRectView;
    Ptr<BaseText> _remainTimeText;
    Ptr<MaterialQuestBadgeUnit> _campaignBadgeUnit;
    Ptr<Node> _campaignTerm;
    Ptr<BaseText> _campaignTermText;
    Ptr<AppSnapController> _questTypeSnapController;
    Ptr<ScrollRectView> _battleCellScrollRectView;
    Ptr<MaterialQuestTypeCell> _animationMaterialQuestTypeCell;
    Ptr<Animator> _pageChangeAnimator;
    // The length of the glide. The gliding cell is hidden when the page animation ends, so a glide
    // longer than that would be cut short.
    float _selectedAnimationTime = 0.2f;
    FIELDS(BaseLayoutSceneController, _questTypeScrollRectView, _remainTimeText, _campaignBadgeUnit, _campaignTerm,
           _campaignTermText, _questTypeSnapController, _battleCellScrollRectView, _animationMaterialQuestTypeCell,
           _pageChangeAnimator, _selectedAnimationTime)

    Task<> OnClickBack() override
    {
        // Back leaves the page only from the top view; from the stages it returns to the kinds.
        if (GetContext().pageType == PageType::Top)
            return BaseLayoutSceneController::OnClickBack();
        ShowTop();
        return {};
    }

    void OnClickItemList() { OpenPage(ItemListSceneContext{}); }

protected:
    Task<> OnCreate() override
    {
        // Done before the cells are filled, as they show what is left of the day's challenges.
        Store<UserBattleMaterialCounter>().UpdateAndResetCountIfDayHasChanged();
        _remainTimeText->SetText(
            StringUtil::GetRemainTimeStr(GameClock::Now(), DateUtil::GetNextResetTime(DateSwitchHourType::TYPE_01)));
        ShowTerm();

        for (const DTOBattleMaterialQuest* quest : MaterialQuestUtil::GetQuests())
            _quests.push_back(*quest);
        _questTypeScrollRectView->SetItems(_quests);
        _questTypeScrollRectView->OnCellClicked([this](int index) { OnClickQuestType(index).Forget(); });
        _battleCellScrollRectView->OnItemClicked<DTOBattleMaterialQuestStage>(
            [](const DTOBattleMaterialQuestStage& stage)
            { OpenPage(QuestDetailPageContext{.stageType = BattleStageType::Material, .battleId = stage.id}); });

        // The context's materialQuestId holds a questKind. One that is not among the quests falls
        // back to the first. With no quests at all the top view is shown, since at(0) would throw
        // on the empty list.
        const auto wanted =
            std::ranges::find(_quests, GetContext().materialQuestId, &DTOBattleMaterialQuest::questKind);
        if (GetContext().pageType == PageType::BattleList && !_quests.empty())
            ShowBattleList(wanted == _quests.end() ? 0 : static_cast<int>(wanted - _quests.begin()));
        else
            ShowTop();
        return {};
    }

private:
    MaterialQuestMainPageContext& GetContext() const { return GetSceneContext<MaterialQuestMainPageContext>(); }

    void ShowTerm()
    {
        // The campaign parts are filled and switched on just for a term other than the default;
        // otherwise they stay as the layout has them.
        const DTOBattleMaterialTerm* term = Master<BattleMaterialTermMasterAccessor>().GetActiveTerm();
        if (!term || term->IsDefaultTerm())
            return;
        _campaignTermText->SetText(Message(Msg::MATERIAL_QUEST_TERM, term->termname,
                                           DateUtil::StringToDateTime(term->startAt),
                                           DateUtil::StringToDateTime(term->endAt)));
        _campaignTerm->SetActive(true);
        _campaignBadgeUnit->UpdateState();
    }

    void ShowTop()
    {
        // The kind is cleared along with the view, so a page made again from this context opens at
        // the top.
        GetContext().pageType = PageType::Top;
        GetContext().materialQuestId = 0;
        _pageChangeAnimator->Play("ShowMaterialQuestTop");
    }

    void ShowBattleList(int index)
    {
        GetContext().pageType = PageType::BattleList;
        _pageChangeAnimator->Play("ShowMaterialQuestBattleList");
        // The callback gets the index of the kind on show, so a turn of the carousel refills the
        // stages.
        _questTypeSnapController->Initialize(_quests, index, [this](int shown) { UpdateBattleList(shown); });
    }

    void UpdateBattleList(int index)
    {
        // Kept up to date here, so a page made again from this context shows the kind last looked
        // at, not the one first tapped.
        GetContext().materialQuestId = _quests.at(index).questKind;
        std::vector<DTOBattleMaterialQuestStage> stages;
        for (const auto* stage : MaterialQuestUtil::GetStages(GetContext().materialQuestId))
            stages.push_back(*stage);
        _battleCellScrollRectView->SetItems(std::move(stages));
    }

    /// The tapped kind glides to its place beside the stages.
    Task<> OnClickQuestType(int index)
    {
        Node& gliding = _animationMaterialQuestTypeCell->GetNode();
        // World coordinates let the cell travel from the list to the carousel whatever their
        // parents are.
        gliding.SetWorldPosition(_questTypeScrollRectView->GetCellNode(index)->WorldPosition());
        gliding.SetActive(true);
        _animationMaterialQuestTypeCell->UpdateContent(_quests.at(index));
        // Starts the page animation that the wait below is for, so the views change while the cell
        // glides.
        ShowBattleList(index);
        Tween::WorldPosition(gliding, _questTypeSnapController->GetNode().WorldPosition(), _selectedAnimationTime);
        // Waits for the page animation, not for the tween. The null test ends the wait if the
        // animator is gone, and the token ties it to the life of this page.
        co_await Until([this] { return !_pageChangeAnimator || _pageChangeAnimator->NormalisedTime() >= 1; },
                       DestroyToken());
        _animationMaterialQuestTypeCell->GetNode().SetActive(false);
    }

    // Its order gives the index that list and carousel share, so a change after OnCreate would
    // mean setting both again.
    std::vector<DTOBattleMaterialQuest> _quests;
};
COMPONENT(MaterialQuestMainSceneController, OnClickItemList)
