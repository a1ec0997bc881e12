/*
 * Lets the player pick one hint per line at a branch of a love route and starts the battle that
 * follows. The scheduler first refuses routes that are not a branch; OnCreate then builds a
 * HintChoice from the route's hints and the tried combinations. A tap changes that object and
 * ShowChoice redraws buttons, links and start button from it, so the choice is kept in one place.
 * Starting posts the hints, and an accepted answer opens the deck page with the battle id from the
 * store. The history popup builds a HintChoice of its own from the same data.
 */
#include "api/endpoints/LoveRequests.h"
#include "api/userdata/Store.h"
#include "controls/button/BaseButton.h"
#include "controls/display/NodeSwitches.h"
#include "controls/portrait/MemberSUnit.h"
#include "controls/text/BaseText.h"
#include "engine/base/Layout.h"
#include "engine/view/asset/AssetSource.h"
#include "masterdata/Master.h"
#include "masterdata/tables/LoveHint.h"
#include "masterdata/tables/LoveKeytalk.h"
#include "masterdata/tables/LoveRoute.h"
#include "masterdata/tables/Member.h"
#include "masterdata/tables/Message.h"
#include "member/love/HintChoice.h"
#include "shell/contexts/MemberContexts.h"
#include "shell/contexts/QuestContexts.h"
#include "shell/page/BaseLayoutSceneController.h"
#include "shell/page/PageScheduler.h"
#include "shell/popup/BasePopup.h"
#include "shell/tooltip/YarboTooltipManager.h"
#include "story/StoryUtil.h"

namespace
{

const std::string& HintName(int hintId)
{
    return Master<LoveHintMasterAccessor>().Require(hintId).name;
}

HintChoice ChoiceOf(int memberId, int routeId)
{
    // A member without a stored route has tried nothing, so the history is empty then.
    const auto reached = Store<UserLoveRoute>().GetByMemberId(memberId);
    return HintChoice(Master<LoveRouteMasterAccessor>().GetAllHints(memberId, routeId),
                      reached ? reached->clearedBattleHints : std::vector<std::string>());
}

} // namespace

class LoveChoicePageScheduler : public PageScheduler<LoveChoicePageContext, LayoutSceneName::LOVE_CHOICE_MAIN>
{
    Task<> Prepare() override
    {
        const LoveChoicePageContext& context = GetContext();
        auto& routes = Master<LoveRouteMasterAccessor>();
        // The order matters: the route is dereferenced only after both checks have found it.
        if (!routes.IsExists(context.memberId) || !routes.IsExistsId(context.memberId, context.routeId) ||
            routes.Find(context.memberId, context.routeId)->type != std::to_underlying(LoveStoryType::Branch))
            Refuse("there is no such turning point");
        co_return;
    }
};
PAGE(LoveChoicePageScheduler)

class HintUnit : public Component
{
public:
    Ptr<BaseText> _text;
    Ptr<Node> _hintButtonDisable;
    Ptr<Node> _hintButtonFrame; // of the chosen one
    Ptr<Node> _imageFrame;
    Ptr<BaseButton> _button;
    FIELDS(Component, _text, _hintButtonDisable, _hintButtonFrame, _imageFrame, _button)

    void SetText(const std::string& text) { _text->SetText(text); }

    // The two frames take turns, while touchable and chosen are independent of each other.
    void Show(bool isTouchable, bool isChosen)
    {
        _hintButtonFrame->SetActive(isChosen);
        _imageFrame->SetActive(!isChosen);
        _hintButtonDisable->SetActive(!isTouchable);
        _button->SetEnable(isTouchable);
    }
};
COMPONENT(HintUnit)

class ChoiceAnswerHistoryCell : public Component
{
public:
    Ptr<BaseText> _title;
    std::vector<Ptr<BaseText>> _answerList;
    FIELDS(Component, _title, _answerList)

    void SetData(int index, const std::vector<int>& hintIds)
    {
        _title->SetText(Message(Msg::COMMON_LABEL_TIMES, index));
        // Goes by the labels, not the ids, so labels without a hint are blanked and ids beyond the
        // labels are not shown.
        for (std::size_t i = 0; i < _answerList.size(); ++i)
            _answerList[i]->SetText(i < hintIds.size() ? HintName(hintIds[i]) : "");
    }
};
COMPONENT(ChoiceAnswerHistoryCell)

/// The combinations that the player has tried.
class ChoiceAnswerHistoryPopup : public BasePopup
{
public:
    static inline const LayoutOf<ChoiceAnswerHistoryPopup> LAYOUT{LayoutPopupName::KEY_TALK_ANSWER_HISTORY_POPUP};

    std::shared_ptr<const Layout> _historyCell;
    Ptr<Node> _contentTransform;
    FIELDS(BasePopup, _historyCell, _contentTransform)

    void SetData(int memberId, int routeId)
    {
        // The choice needs a name here: History returns a reference into it, and before C++23 a
        // temporary in the loop header would be destroyed before the first pass.
        const HintChoice choice = ChoiceOf(memberId, routeId);
        // Raised before each use, so the rows are numbered from 1.
        int index = 0;
        for (const std::vector<int>& hintIds : choice.History())
            _historyCell->Instantiate(*_contentTransform).Get<ChoiceAnswerHistoryCell>()->SetData(++index, hintIds);
    }
};
COMPONENT(ChoiceAnswerHistoryPopup)

/// The turning point: one hint of each key talk, and the battle to which the three lead.
class LoveChoiceMainSceneController : public BaseLayoutSceneController
{
public:
    std::vector<Ptr<MemberSUnit>> _memberIconUnits; // who speaks first in each talk
    std::vector<Ptr<HintUnit>> _hintButtonList;
    std::vector<Ptr<LineLinkUnit>> _linkedLine;
    Ptr<Node> _startButton;
    Ptr<BaseText> _message;
    Ptr<BaseButton> _answerHistoryButton;
    FIELDS(BaseLayoutSceneController, _memberIconUnits, _hintButtonList, _linkedLine, _startButton, _message,
           _answerHistoryButton)

    /// The buttons count from 1.
    void OnClick(int id)
    {
        // A second tap in the same line replaces the first: buttons 3 and 4 both give index 1 in
        // LineOf. Lines further down keep their buttons.
        _choice.Choose(id);
        ShowChoice();
        // ShowChoice has just hidden the start button for such a choice, and this tells the player
        // why.
        if (_choice.IsCleard())
            Tell(Msg::LOVE_CHOICE_BEFORE_CLEARD);
    }

    Task<> OnClickStart()
    {
        const int memberId = Context().memberId;
        const auto answer = co_await LoveTurningpointJudgeRequest().Post(
            {.loveRouteId = Context().routeId, .memberId = memberId, .hintIds = _choice.HintIds()});
        // The battle id is read from the store only now, after the answer, and not before the
        // request. If the answer is not ok, the player stays on this page with the choice intact.
        if (answer.ok)
            OpenPage(QuestDeckSceneContext{
                .stageType = BattleStageType::Branch,
                .memberId = memberId,
                .battleId = Store<UserLoveRoute>().GetByMemberId(memberId)->occurrencedBranchBattleId});
    }

    void OnClickOpenKeyTalk()
    {
        StoryUtil::GoToTalks(Context().memberId, Context().routeId, SnsTopSceneContext::BackType::TurningPointPage);
    }

    Task<> OnClickAnswerHistory()
    {
        co_await OpenPopup<ChoiceAnswerHistoryPopup>(Context().memberId, Context().routeId);
    }
    void OnClickDisableAnswerHistory() { Tell(Msg::EVENT_NO_SELECTION_YET); }

protected:
    Task<> OnCreate() override
    {
        const LoveChoicePageContext& context = Context();
        auto& routes = Master<LoveRouteMasterAccessor>();
        // Must come first, as the history button, the hint names and ShowChoice all read _choice.
        _choice = ChoiceOf(context.memberId, context.routeId);
        _message->SetText(routes.Find(context.memberId, context.routeId)->turningpointMessage);
        // The history is filled only when a HintChoice is built, so this is set once here and not
        // in ShowChoice.
        _answerHistoryButton->SetEnable(!_choice.History().empty());
        // The button at index i shows hint i and must report i + 1 to OnClick, which HintIds turns
        // back into hint i. Fewer hints than buttons would make at() throw.
        for (std::size_t i = 0; i < _hintButtonList.size(); ++i)
            _hintButtonList[i]->SetText(HintName(_choice.AllHints().at(i)));

        const std::vector<int> talkIds = routes.GetKeyTalkIds(context.memberId, context.routeId);
        // Icon i belongs to the key talk at the same index, so there must be at least as many
        // talks as icons.
        for (std::size_t i = 0; i < _memberIconUnits.size(); ++i)
            _memberIconUnits[i]
                ->SetData({.memberId = Master<LoveKeytalkMasterAccessor>().GetFirstMessageMemberId(talkIds.at(i))})
                .Forget();
        ShowChoice();
        co_return;
    }

private:
    const LoveChoicePageContext& Context() const { return GetSceneContext<LoveChoicePageContext>(); }
    static void Tell(int messageId) { YarboTooltipManager::Instance()->ShowPopTooltip(Message(messageId)).Forget(); }

    // Draws from _choice alone, so it must run after each change of it.
    void ShowChoice()
    {
        // Each line widget is given both links, whether or not their buttons are chosen yet.
        for (const auto& line : _linkedLine)
        {
            line->Reset();
            for (const std::string& link : _choice.Links())
                line->SetLinked(link);
        }
        // HintChoice counts buttons from 1, hence the id beside the loop. At first only buttons 1
        // and 2 are available; choosing either opens 3 and 4, and one of those opens 5 and 6.
        for (int id = 1; const auto& hint : _hintButtonList)
        {
            hint->Show(_choice.IsAvailable(id), _choice.IsChosen(id));
            ++id;
        }
        _startButton->SetActive(_choice.CanStart());
    }

    HintChoice _choice;
};
COMPONENT(LoveChoiceMainSceneController, OnClick, OnClickStart, OnClickOpenKeyTalk, OnClickAnswerHistory,
          OnClickDisableAnswerHistory)
