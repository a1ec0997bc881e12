/*
 * Runs the page of the box gacha. The scheduler refuses an event without one or a failed info
 * request; after that the description fills itself from the stores. A draw goes from the button's
 * own check through a confirming popup, the request, the animation and the list of prizes, then
 * the page is filled anew and an empty box is replaced. The gacha is read from the stores again at
 * the start of each action, since a draw, a reset or a changed setting can alter it.
 */
#include "api/client/AnswerChanges.h"
#include "api/endpoints/EventSmrGachaRequests.h"
#include "api/userdata/EventUserItem.h"
#include "api/userdata/Store.h"
#include "controls/button/BaseTextButton.h"
#include "controls/sprites/SpriteLoader.h"
#include "controls/text/BaseText.h"
#include "engine/view/ui/Image.h"
#include "event/smr/box/BoxGachaPopups.h"
#include "masterdata/DateUtil.h"
#include "masterdata/Master.h"
#include "masterdata/tables/EventSmrGacha.h"
#include "masterdata/tables/Events.h"
#include "masterdata/tables/Message.h"
#include "popup/reward/RewardListPopup.h"
#include "resources/LayoutOf.h"
#include "rules/EventUtil.h"
#include "shell/contexts/EventContexts.h"
#include "shell/header/YarboHeaderManager.h"
#include "shell/page/BaseLayoutSceneController.h"
#include "shell/page/PageScheduler.h"
#include "shell/tooltip/YarboTooltipManager.h"

using BoxGacha::GachaDetail;

class EventSmrBoxGachaTopSceneScheduler
    : public PageScheduler<EventSmrBoxGachaTopSceneContext, LayoutSceneName::EVENT_SMR_GACHA>
{
    Task<> Prepare() override
    {
        const int eventId = GetContext().eventId;
        // The controller dereferences this gacha to find its background, so an event without one
        // must not get that far.
        if (!BoxGacha::Find(eventId))
            Refuse("the event has no box gacha");
        // Awaited before the page is built: SetData reads the stores and asks the server for
        // nothing itself.
        if (!(co_await EventSmrGachaInfoRequest().Post({.eventId = eventId})).ok)
            Refuse("the server keeps the box gacha closed");
    }
};
PAGE(EventSmrBoxGachaTopSceneScheduler)

/// One of the two buttons that draw. It is never disabled: a tap that cannot draw says why.
class EventSmrGachaDraw : public Component
{
public:
    Ptr<Image> _ticketImage;
    Ptr<BaseText> _ticketNum;
    Ptr<BaseTextButton> _drawNum;
    FIELDS(Component, _ticketImage, _ticketNum, _drawNum)

    Task<> Initialize(GachaDetail gacha, std::function<void(const GachaDetail&)> clickGachaDraw)
    {
        // SetData comes here again after each draw, reset or changed setting, and a tap uses what
        // was kept last.
        _gacha = gacha;
        _clickGachaDraw = std::move(clickGachaDraw);
        const int times = BoxGacha::GetTimes(gacha);
        _drawNum->SetText(Message(Msg::GACHA_DRAW_COUNT, times));
        // A ticket id of 0 means that there is no ticket to show; number and picture then stay as
        // the layout has them.
        if (gacha.ticketId == 0)
            co_return;
        _ticketNum->SetText(times);
        co_await SpriteLoader::reward.LoadEventItemImage(gacha.ticketId, _ticketImage);
    }

    Task<> OnClickGachaDraw()
    {
        // Tested at the tap and not in Initialize, because the tickets can change in between. A
        // reason of 0 lets the draw go on.
        if (const int reason = BoxGacha::WhyNotDraw(_gacha))
            co_await YarboTooltipManager::Instance()->ShowPopTooltip(Message(reason));
        else
            _clickGachaDraw(_gacha);
    }

private:
    GachaDetail _gacha;
    std::function<void(const GachaDetail&)> _clickGachaDraw;
};
COMPONENT(EventSmrGachaDraw, OnClickGachaDraw)

/// The body of the page: the current box, and all that can be done with it.
class EventSmrGachaDescription : public Component
{
public:
    Ptr<BaseText> _nameText;
    Ptr<BaseText> _dateText;
    Ptr<BaseText> _detailText;
    Ptr<BaseText> _boxName;
    Ptr<BaseText> _itemNumInBox;
    Ptr<BaseText> _maxNumInBox;
    Ptr<Node> _canUpdate;
    Ptr<EventSmrGachaDraw> _drawButton1;
    Ptr<EventSmrGachaDraw> _drawButton2;
    Ptr<Node> _gachaDrawAnimation;
    Ptr<Image> _ticketImage;
    Ptr<BaseText> _ticketNumText;
    FIELDS(Component, _nameText, _dateText, _detailText, _boxName, _itemNumInBox, _maxNumInBox, _canUpdate,
           _drawButton1, _drawButton2, _gachaDrawAnimation, _ticketImage, _ticketNumText)

    /// Shows what the stores say now.
    Task<> SetData()
    {
        // The draw count is already one that the event knows, so the buttons can look up its
        // times.
        const GachaDetail gacha = BoxGacha::GetChosenDraw();
        const DateTime end =
            DateUtil::StringToDateTime(Master<EventsMasterAccessor>().Require(gacha.eventId).completedAt);
        _nameText->SetText(gacha.name);
        _dateText->SetText(Message(Msg::GACHA_CLOSE_AT, end.Format("yyyy/MM/dd HH:mm")));
        _detailText->SetText(gacha.shortDescription);
        _boxName->SetText(Message(Msg::BOX_NUMBER, gacha.settingId));
        // The two texts read together, such as 85 and "/100".
        _itemNumInBox->SetText(BoxGacha::GetItemNumInBox(gacha.eventId, gacha.settingId));
        _maxNumInBox->SetText(fmt::format("/{}", BoxGacha::GetMaxNumInBox(gacha.eventId, gacha.settingId)));
        _canUpdate->SetActive(EventUtil::IsBoxGachaReset(gacha.eventId, gacha.settingId));
        ShowTickets();

        // The callback returns nothing, so the draw is started here and runs on without being
        // awaited.
        const auto draw = [this](const GachaDetail& wanted) { OnClickGachaDraw(wanted).Forget(); };
        // Both buttons get the same gacha and differ only in the draw count. They load their
        // pictures side by side.
        co_await WhenAll(_drawButton2->Initialize(gacha, draw),
                         _drawButton1->Initialize(BoxGacha::CreateOneDrawGachaDetail(gacha), draw));
        if (gacha.ticketId != 0)
            co_await SpriteLoader::reward.LoadEventItemImage(gacha.ticketId, _ticketImage);
    }

    Task<> OnClickGachaDetail() { co_await OpenPopup<BoxGachaDetailPopup>(BoxGacha::GetChosenDraw()); }

    Task<> OnClickBoxDetail()
    {
        const GachaDetail gacha = BoxGacha::GetChosenDraw();
        // The second popup only opens after a yes in the first. The same gacha serves both and the
        // request, so the box that is reset is the one the player was asked about.
        if (!co_await Ask<BoxGachaListConfirmPopup>(gacha) || !co_await Ask<BoxGachaResetPopup>(gacha))
            co_return;
        if (const auto box = co_await ResetBoxRequest(gacha))
            co_await YarboTooltipManager::Instance()->ShowPopTooltip(Message(Msg::BOX_NEXT_OPENED, *box));
    }

    Task<> OnClickGachaSetting()
    {
        // A new draw count changes the text and the price on the second button, so the page is
        // filled again.
        if (co_await Ask<EventSmrBoxGachaSettingPopup>(Store<EventSmrUserGacha>().GetData()))
            co_await SetData();
    }

    /// An empty box makes room for the next, also one that was left in the middle of its last draw. The player is told
    /// once the list of what was drawn is closed.
    Task<> ReplaceEmptyBox(Ptr<RewardListPopup> drawn = {})
    {
        const GachaDetail gacha = BoxGacha::GetChosenDraw();
        if (BoxGacha::GetItemNumInBox(gacha.eventId, gacha.settingId) != 0)
            co_return;
        // The new box is fetched and shown while the list of prizes may still be open; only the
        // message waits.
        const auto box = co_await ResetBoxRequest(gacha);
        if (!box)
            co_return;
        // There is no list when the page has just been opened or the draw brought no rewards.
        if (drawn)
            co_await drawn->WaitForClose();
        // The page may have gone during the wait, and then no popup may open.
        DestroyToken().ThrowIfCancelled();
        // gacha was read before the reset, so it still names the old box: 3 and 4 for a next box,
        // 3 and 3 for a refilled one.
        co_await OpenPopup<BoxGachaUpdateConfirmPopup>(gacha.settingId, *box);
    }

    bool IsDrawing() const { return _gachaDrawAnimation->IsActive(); }
    // Hiding the node is the signal that ConfirmGachaDraw waits for. The tap on the animation and
    // the page's back button both end here.
    void OnClickCloseAnim() { _gachaDrawAnimation->SetActive(false); }

protected:
    void Created() override
    {
        // Keeps the ticket number right also when items change without a call of SetData.
        Keep(ServerObverver::EventUserItem::UpdateSubject.Subscribe([this](const auto&) { ShowTickets(); }));
    }

private:
    // The draw count plays no part in counting tickets, so the stored gacha is used as it is.
    void ShowTickets() { _ticketNumText->SetText(BoxGacha::GetTickets(Store<EventSmrUserGacha>().GetGachaDetail())); }

    // Taken by value: the button's own gacha, which the callback refers to, is overwritten by
    // SetData while this task still runs.
    Task<> OnClickGachaDraw(GachaDetail gacha)
    {
        if (co_await Ask<EventGachaDrawPopup>(gacha))
            co_await ConfirmGachaDraw(gacha);
    }

    Task<> ConfirmGachaDraw(GachaDetail gacha)
    {
        const auto drawn = co_await EventSmrGachaDrawRequest().Post(
            {.eventId = gacha.eventId, .settingId = gacha.settingId, .drawCountId = gacha.drawCountId});
        // After a refusal the page stays as it was, with no animation and no list.
        if (!drawn.ok)
            co_return;
        YarboHeaderManager::Instance()->ShowMenu(false); // who left now would not see the prizes
        // The server has already answered, so the animation decides nothing and can be cut short.
        _gachaDrawAnimation->SetActive(true);
        co_await Until([this] { return !_gachaDrawAnimation->IsActive(); }, DestroyToken());
        YarboHeaderManager::Instance()->ShowMenu(true);

        // Stays null when the answer has no rewards; ReplaceEmptyBox then has nothing to wait for.
        Ptr<RewardListPopup> list;
        if (const auto& rewards = drawn->changes->reward; !rewards.empty())
            list =
                co_await OpenPopup<RewardListPopup>(RewardListPopup::InitParam{.rewards = BoxGacha::DataSort(rewards)});
        // The page is brought up to date behind the open list. The list is passed on so that the
        // message about a new box does not cover it.
        co_await SetData();
        co_await ReplaceEmptyBox(list);
    }

    /// The box that is open, and shown, afterwards; none when the server refused.
    Task<std::optional<int>> ResetBoxRequest(GachaDetail gacha)
    {
        const auto reset =
            co_await EventSmrGachaResetRequest().Post({.eventId = gacha.eventId, .currentSettingId = gacha.settingId});
        if (!reset.ok)
            co_return std::nullopt;
        // The page shows the new box before the caller tells the player about it.
        co_await SetData();
        // The number comes from the server's answer and not from GetNextBox.
        co_return reset->event_smr_user_gacha.currentSettingId;
    }
};
COMPONENT(EventSmrGachaDescription, OnClickGachaDetail, OnClickBoxDetail, OnClickGachaSetting, OnClickCloseAnim)

class EventSmrBoxGachaTopSceneController : public BaseLayoutSceneController
{
public:
    Ptr<EventSmrGachaDescription> description;
    Ptr<Node> _bgRoot;
    FIELDS(BaseLayoutSceneController, description, _bgRoot)

    /// What was drawn is shown here, and an empty box leads to the next, so the draw only ends sooner.
    Task<> OnClickBack() override
    {
        if (!description->IsDrawing())
            return BaseLayoutSceneController::OnClickBack();
        // This lets ConfirmGachaDraw go on to the list of prizes; the page itself stays open.
        description->OnClickCloseAnim();
        return {};
    }

protected:
    Task<> OnCreate() override
    {
        co_await CreateBackGround();
        co_await description->SetData();
        // Comes after SetData, so that a message about a replaced box opens over a filled page.
        co_await description->ReplaceEmptyBox();
    }

private:
    Task<> CreateBackGround()
    {
        const int type = BoxGacha::Find(GetSceneContext<EventSmrBoxGachaTopSceneContext>().eventId)->topAnimationType;
        // The gacha's animation type is put into the path, so the table chooses the background.
        const std::string path = FormatText(YarboLayoutPathConfig::LayoutAnimationName::BoxGacha::BOXGACHA_BG, type);
        co_await NamedLayout::Instantiate({path}, _bgRoot);
    }
};
COMPONENT(EventSmrBoxGachaTopSceneController)
