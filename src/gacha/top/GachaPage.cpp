/*
 * Runs the gacha page: a strip of banners, and the background, ticket counts and panel of the
 * gacha in focus. ReloadGachaData builds the list and selects a banner; each selection runs
 * OnChangeSelectedBanner, which waits for the background, fades the old panel out, fills it and
 * fades it in. These runs overlap, and the counter _focus tells an outdated one to stop. A check
 * every second rebuilds the list when a gacha in it has expired, and ticket changes refresh the
 * counts and the draw buttons.
 */
#include "api/localsave/LocalSaveGacha.h"
#include "api/userdata/UserTicket.h"
#include "controls/badge/BadgeUnit.h"
#include "controls/image/BaseAsyncImage.h"
#include "controls/list/FocusOnScrollView.h"
#include "controls/sprites/SpriteLoader.h"
#include "core/util/StringUtil.h"
#include "engine/view/ui/Fade.h"
#include "gacha/draw/DrawButtons.h"
#include "gacha/draw/GachaDraw.h"
#include "gacha/popup/GachaCardPopups.h"
#include "gacha/popup/GachaDetailPopup.h"
#include "gacha/popup/TicketGachaPopup.h"
#include "gacha/top/GachaBg.h"
#include "gacha/top/GachaSelectionArea.h"
#include "masterdata/Cells.h"
#include "masterdata/DateUtil.h"
#include "masterdata/Master.h"
#include "masterdata/tables/Gacha.h"
#include "rules/TutorialManager.h"
#include "shell/contexts/GachaContexts.h"
#include "shell/contexts/ShopContexts.h"
#include "shell/page/BaseLayoutSceneController.h"
#include "shell/page/PageScheduler.h"

class GachaPageScheduler : public PageScheduler<GachaSceneContext, LayoutSceneName::GACHA>
{
    Task<> Prepare() override { return GachaDraw::GetGachaInfoTask(); }
};
PAGE(GachaPageScheduler)

/// A banner of the strip. The `id` of its item is the gacha's.
class GachaBannerSelectCellView final : public FocusOnCell
{
public:
    Ptr<BaseAsyncImage> _bannerImage;
    Ptr<BaseText> _remainTxt;
    Ptr<BadgeUnit> _badgeUnit;
    Ptr<Node> _selected;
    float _minScale = 0.6f;
    float _maxScale = 0.6f;
    float _offsetY = 240;
    FIELDS(FocusOnCell, _bannerImage, _remainTxt, _badgeUnit, _selected, _minScale, _maxScale, _offsetY)

    void UpdateContent(const FocusOnCellItemData& item) override
    {
        // The mark is set before the early return, because the selection can change while the cell
        // keeps its gacha.
        _selected->SetActive(IsSelected());
        if (std::exchange(_gachaId, item.id) == item.id)
            return;
        _bannerImage->Load(SpriteLoader::LoadGachaBannerImage(_gachaId, _bannerImage->GetImage())).Forget();
        // Fills in the time and badge of the new gacha at once instead of leaving those of the old
        // one.
        Update();
    }

    void UpdatePosition(float position) override
    {
        // The distance from the middle of the strip, full from 0.2 away: position 0.5 gives 0, 0.4
        // gives 0.5, and 0.3 or less gives 1. While both scales are 0.6 the size does not change.
        const float distance = std::min(std::abs(0.5f - position) * 5, 1.0f);
        GetNode().SetScale(std::max(std::lerp(_maxScale, _minScale, distance), _minScale));
        // Position 0 lies at 240, 0.5 at 0 and 1 at -240.
        GetNode().SetY(std::lerp(_offsetY, -_offsetY, std::clamp(position, 0.0f, 1.0f)));
    }

private:
    void Update() override
    {
        // A cell that has not been given a gacha has nothing to look up.
        if (_gachaId == 0)
            return;
        const DTOGacha& gacha = Master<GachaMasterAccessor>().Require(_gachaId);
        // A gacha past its closing time can still be in the strip through a held ticket; it then
        // shows dashes, as do ticket gachas and those with a hidden term.
        const bool showsTime =
            !GachaRules::IsTicketGacha(gacha.type) && gacha.isTermHidden != 1 && !GachaRules::IsClosed(_gachaId);
        _remainTxt->SetText(showsTime ? DateUtil::RemainingTimeStr(GachaRules::CloseAt(gacha),
                                                                   Message(Msg::COMMON_LABEL_REMAINING), "---", 3650)
                                      : "---");
        _badgeUnit->SetActive(LocalSaveGacha::Instance().isNewGacha(_gachaId));
    }

    int _gachaId = 0;
};
COMPONENT(GachaBannerSelectCellView, OnClickCell)

/// The panel of the gacha in focus: its period, its words, and a button for each way to draw it.
class GachaDescription final : public Component
{
public:
    Ptr<BaseText> _nameText;
    Ptr<BaseText> _detailText;
    Ptr<Node> _date;
    Ptr<BaseText> _dateText;
    Ptr<Node> _buttonFrames;
    std::shared_ptr<const Layout> _drawButton;
    std::shared_ptr<const Layout> _otherDrawButton;
    std::shared_ptr<const Layout> _paidDrawButton;
    Ptr<Node> _ticketGachaButtonObj;
    Ptr<Node> _exchangeButton;
    Ptr<Node> _cardIntroduceObj;
    Ptr<Node> _gachaDetailButton;
    Ptr<GachaSelectionArea> _gachaSelectionArea;
    FIELDS(Component, _nameText, _detailText, _date, _dateText, _buttonFrames, _drawButton, _otherDrawButton,
           _paidDrawButton, _ticketGachaButtonObj, _exchangeButton, _cardIntroduceObj, _gachaDetailButton,
           _gachaSelectionArea)

    void SetData(const UserGachaModel& model)
    {
        // The id and _isTicketGacha must both be set before NormalButtonSet, which reads them.
        _gachaId = model.id;
        const DTOGacha& gacha = Master<GachaMasterAccessor>().Require(_gachaId);
        _nameText->SetText(model.name);
        _detailText->SetText(Cells::WithLineBreaks(model.description));
        _date->SetActive(model.isTermHidden == 0);
        _dateText->SetText(Message(Msg::GACHA_CLOSE_AT, GachaRules::CloseAt(gacha).Format("yyyy/MM/dd HH:mm")));
        _exchangeButton->SetActive(gacha.exchange != 0);

        _isTicketGacha = GachaRules::IsTicketGacha(model.type);
        _ticketGachaButtonObj->SetActive(_isTicketGacha);
        _cardIntroduceObj->SetActive(!_isTicketGacha);
        _gachaDetailButton->SetActive(!_isTicketGacha);
        _gachaSelectionArea->GetNode().SetActive(model.type == "Selection");
        // The selection area gets a callback with which it can have the buttons rebuilt.
        if (model.type == "Selection")
            _gachaSelectionArea->SetSelectionInfo(_gachaId, [this] { NormalButtonSet(); });
        NormalButtonSet();
        LocalSaveGacha::Instance().UpdateReadGacha(_gachaId);
    }

    Task<> OnClickGachaDetail() { return GachaDetailPopup::ShowGachaDetailPopup(_gachaId, false, 0); }
    Task<> OnClickTicketGacha() { co_await OpenPopup<TicketGachaPopup>(_gachaId); }

    Task<> OnClickGachaIntroduce()
    {
        // When a selection is lacking, that is told instead and the popup stays shut.
        if (!TellOfLackingSelection(_gachaId, Msg::GACHA_POPUP_SELECTION_SELECT_MEMBER))
            co_await OpenPopup<GachaCardIntroducePopup>(_gachaId,
                                                        LocalSaveGacha::Instance().GetSelectGroupId(_gachaId));
    }

    void OnClickShop()
    {
        // The exchange value is the shop's id; where it is 0, SetData hides the button that leads
        // here.
        OpenPage(ShopItemSceneContext{.shopId = Master<GachaMasterAccessor>().Require(_gachaId).exchange});
    }

private:
    void Created() override
    {
        // Tickets can change while the panel is open, and the buttons have to follow without a new
        // SetData.
        Keep(Store<UserTicket>().Changed().Subscribe([this](int, const auto&) { NormalButtonSet(); }));
    }

    void NormalButtonSet()
    {
        // Removes the old buttons first, so that repeated calls do not pile them up.
        _buttonFrames->DestroyChildren();
        if (_isTicketGacha)
            return;
        std::vector<const GachaDetail*> details;
        // The buttons follow the order of GachaButtonType. Types without a detail are left out,
        // and after closing time so are the draws that take no ticket.
        for (int type = 0; type < static_cast<int>(GachaButtonType::MAX); ++type)
            if (const auto* detail = Store<UserGacha>().GetGachaDetail(_gachaId, static_cast<GachaButtonType>(type));
                detail && (detail->UseTicket() || !GachaRules::IsClosed(_gachaId)))
                details.push_back(detail);
        // Paid-only is tested before last place. Three ordinary draws get the other, other and
        // main button; if the last is paid-only, it gets the paid button and there is no main one.
        for (const GachaDetail* detail : details)
        {
            // The last, which draws most, is the page's main action.
            const Layout& button = detail->IsPaidOnly()       ? *_paidDrawButton
                                   : detail == details.back() ? *_drawButton
                                                              : *_otherDrawButton;
            button.Instantiate(*_buttonFrames).Get<GachaDrawButton>()->Initialize(*detail).Forget();
        }
    }

    int _gachaId = 0;
    bool _isTicketGacha = false;
};
COMPONENT(GachaDescription, OnClickGachaDetail, OnClickTicketGacha, OnClickGachaIntroduce, OnClickShop)

/// The gachas that can be drawn now: their banners, and the background and panel of the one in focus.
class GachaLayoutSceneController final : public BaseLayoutSceneController
{
public:
    Ptr<FocusOnScrollView> _bannerSelectScroller;
    Ptr<GachaBgComponent> _background;
    Ptr<CanvasGroup> _contentGroup;
    Ptr<GachaDescription> _gachaDescription;
    Ptr<GachaTicketCounts> _tickets;
    Ptr<Node> _empty;
    FIELDS(BaseLayoutSceneController, _bannerSelectScroller, _background, _contentGroup, _gachaDescription, _tickets,
           _empty)

private:
    static constexpr double fadeSeconds = 0.2;

    Task<> OnCreate() override
    {
        const auto& context = GetSceneContext<GachaSceneContext>();
        // Registered before the first load, so that the selection made there finds its handler.
        _bannerSelectScroller->OnSelectionChanged([this](int index)
                                                  { OnChangeSelectedBanner(_gachaList[index]).Forget(); });
        // The context can name a gacha or a ticket to open on; the ticket is tried first.
        ReloadGachaData(context.initGachaId, context.initTicketId);
        Keep(Store<UserTicket>().Changed().Subscribe([this](int, const auto&) { _tickets->Show(_gachaInFocus); }));
        Every(1, [this] { UpdateGachaData(); });
        // An empty list has no banner whose background could finish loading, so without the second
        // condition the tutorial would wait forever.
        co_await Until([this] { return _firstLoadDone || _gachaList.empty(); }, DestroyToken());
        co_await TutorialManager::PlayTutorial(TutorialDefine::GACHA);
    }

    void ReloadGachaData(int gachaId, int ticketId)
    {
        _gachaList = GachaRules::Listed();
        // Makes the changes still waiting on the old list outdated, so that they do not fill the
        // panel.
        ++_focus;
        _empty->SetActive(_gachaList.empty());
        _contentGroup->GetNode().SetActive(!_gachaList.empty());
        _background->GetNode().SetActive(!_gachaList.empty());
        // No gacha is in focus until the selection handler sets one.
        _tickets->Show(_gachaInFocus = 0);

        std::vector<FocusOnCellItemData> banners(_gachaList.size());
        for (std::size_t i = 0; i < banners.size(); ++i)
            banners[i].id = _gachaList[i]->id;
        // The order matters: the old index is dropped and the new banners handed over before an
        // index into the new list is selected.
        _bannerSelectScroller->ResetSelectedIndex();
        _bannerSelectScroller->UpdateData(std::move(banners));
        _bannerSelectScroller->SelectCell(GachaRules::FirstInFocus(_gachaList, gachaId, ticketId), 0);
    }

    void UpdateGachaData()
    {
        // One expired gacha is enough to rebuild everything. Ids of 0 ask for no particular gacha,
        // so the focus goes to the first banner.
        if (std::ranges::any_of(_gachaList, [](const auto& gacha) { return GachaRules::IsExpired(gacha->id); }))
            ReloadGachaData(0, 0);
    }

    /// Changes overlap; only the newest fills the panel, and until it has, the old buttons take no tap.
    Task<> OnChangeSelectedBanner(Row<UserGachaModel> gacha)
    {
        // Each run remembers its own number; any later selection or reload makes it differ from
        // _focus.
        const int focus = ++_focus;
        _contentGroup->SetInteractable(false);
        // The ticket counts change at once and do not wait for the background.
        _tickets->Show(_gachaInFocus = gacha->id);
        co_await _background->SetGachaBg(gacha->id);
        // The exchange stands first so that it runs even in an outdated call, since OnCreate waits
        // for this flag. The first time it gives false and the fade-out is skipped, as no earlier
        // panel has to leave.
        if (std::exchange(_firstLoadDone, true) && focus == _focus)
            co_await Fade(0);
        // Checked after the fade as well, because another banner can be chosen during it. The call
        // that took over is the one to make the panel tappable again.
        if (focus != _focus)
            co_return;
        _gachaDescription->SetData(*gacha);
        _contentGroup->SetInteractable(true);
        // Not awaited, so the new buttons take taps while the panel is still fading in.
        Fade(1);
    }

    Tween Fade(float alpha)
    {
        // Ends a fade still under way, so that two do not pull the alpha in different directions.
        _fade.Kill();
        _fade = engine::Fade(*_contentGroup, alpha, fadeSeconds);
        return _fade.SetEase(Ease::Linear);
    }

    Rows<UserGachaModel> _gachaList;
    int _gachaInFocus = 0;
    int _focus = 0; // counts its changes
    // Set when the first wait for a background is over, whether or not one could be loaded.
    bool _firstLoadDone = false;
    Tween _fade;
};
COMPONENT(GachaLayoutSceneController)
