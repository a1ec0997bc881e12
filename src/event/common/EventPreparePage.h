#pragma once

#include "battle/log/QuestAnalyticsUtil.h"
#include "event/common/EventBattleSkipConfirmPopup.h"
#include "event/common/EventStage.h"
#include "shell/contexts/BattleContexts.h"
#include "shell/page/BaseLayoutSceneController.h"

class EventPrepareSheet;

/// The page before any stage of an event: what awaits the player there, and the ways to play or to skip it. What it
/// says and allows follows the kind of the stage. A page's layout is its controller, with `sheet="Sheet"`, and
/// `<use layout="ui/event/prepare" name="Sheet"/>`; its OnCreate awaits ShowStage.
class BaseEventBattlePrepareLayoutSceneController : public BaseLayoutSceneController
{
public:
    Ptr<EventPrepareSheet> _sheet;
    FIELDS(BaseLayoutSceneController, _sheet)

    Task<> OnClickSkip();
    void OnClickDisableSkipButton();
    void OnClickGotoQuestDeck();
    Task<> OnClickDisableGoToDeck();

protected:
    using SkipData = EventBattleSkipConfirmPopup::Data;
    /// What the result page is to show; nothing when the server refused.
    using SkipResult = std::optional<InGameResultSceneContext>;

    /// Builds all of the page. The tag, such as the difficulty, stands over the stage's title unless it is empty.
    Task<> ShowStage(EventStage stage, std::string tag);

    /// `return Post<EventMesBattleSkipRequest>(skip, &InGameResultSceneContext::responseEventMesSkip);`
    virtual Task<SkipResult> PostSkip(SkipData skip) = 0;
    /// A further limit of both counters.
    virtual int GetSkipCap() const { return QuestStage::Unlimited; }
    // Asked before a skip is offered and before it is sent, and before a deck page opens. Who says no tells why.
    virtual bool MaySkip() { return true; }
    virtual bool MayGoToDeck() { return true; }

    template<class Request, class Answer>
    static Task<SkipResult> Post(SkipData skip, std::shared_ptr<const Answer> InGameResultSceneContext::* place)
    {
        decltype(Request::requestBody) post;
        post.eventId = skip.eventId;
        if constexpr (requires { post.memberId; })
            post.memberId = skip.memberId;
        post.battleId = skip.battleId;
        post.deckNo = skip.deckNo;
        post.consumeItem.itemId = skip.skipTicketId;
        post.consumeItem.quantity = skip.skipCount;
        post.analyticsBattleParams = QuestAnalyticsUtil::GetAnalyticsBattleParamsForSkip(skip.deckNo);
        InGameResultSceneContext result = ResultOf(skip);
        auto answer = co_await Request().Post(post);
        if (!answer.ok)
            co_return std::nullopt;
        result.*place = std::make_shared<Answer>(std::move(answer.body));
        co_return result;
    }

private:
    /// As it is known before the answer, which may bring cards that raise the bonus.
    static InGameResultSceneContext ResultOf(const SkipData& skip);

    Task<> InitializeCounters();
    void OnUpdateStamina();
    SkipData CreateSkipData() const;
    Task<> OnClickSkipExe(SkipData skip);
    void OnClickDisableSpecial();
    bool DisableSkip() const;

    std::optional<EventStage> _stage;
};
