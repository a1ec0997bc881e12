#pragma once

#include "engine/base/Layout.h"
#include "event/smr/box/BoxGacha.h"
#include "shell/popup/BasePopup.h"

class BaseRadioGroup;
class BaseText;
class RewardStockCell;
class TabControllerWithSelectionAnimation;
namespace engine
{
class Image;
class ScrollArea;
} // namespace engine

/// Asks before tickets are used.
class EventGachaDrawPopup : public BasePopup
{
public:
    static inline const LayoutOf<EventGachaDrawPopup> LAYOUT{LayoutPopupName::EVENT_SMR_GACHA_DRAW_POPUP};

    Ptr<BaseText> _titleMessage;
    Ptr<BaseText> _gachaIntro;
    Ptr<BaseText> _times;
    Ptr<Image> _ticketItemImage;
    Ptr<BaseText> _beforeTotalTicket;
    Ptr<BaseText> _afterTotalTicket;
    FIELDS(BasePopup, _titleMessage, _gachaIntro, _times, _ticketItemImage, _beforeTotalTicket, _afterTotalTicket)

    void SetData(const BoxGacha::GachaDetail& gacha);
};

/// Tells that an emptied box was replaced, or refilled.
class BoxGachaUpdateConfirmPopup : public BasePopup
{
public:
    static inline const LayoutOf<BoxGachaUpdateConfirmPopup> LAYOUT{LayoutPopupName::BOX_GACHA_UPDATE_POPUP};

    Ptr<Node> _toNextObj;
    Ptr<Node> _loopObj;
    Ptr<BaseText> _beforeBox;
    Ptr<BaseText> _afterBox;
    FIELDS(BasePopup, _toNextObj, _loopObj, _beforeBox, _afterBox)

    void SetData(int beforBoxId, int afterBoxId);
};

/// How many the second button draws. The identifiers of its buttons are ids of draw counts.
class EventSmrBoxGachaSettingPopup : public BasePopup
{
public:
    static inline const LayoutOf<EventSmrBoxGachaSettingPopup> LAYOUT{
        LayoutPopupName::EVENT_SMR_BOXGACHA_SETTING_POPUP};

    Ptr<BaseRadioGroup> _drawCountToggleGroup;
    FIELDS(BasePopup, _drawCountToggleGroup)

    void SetData(const EventSmrUserGachaModel& gacha);
    Task<> OnClickPositive() override;

private:
    EventSmrUserGachaModel _gacha;
};

class BoxGachaDetailPopup : public BasePopup
{
public:
    static inline const LayoutOf<BoxGachaDetailPopup> LAYOUT{LayoutPopupName::BOX_GACHA_DETAIL_POPUP};

    Ptr<BaseText> aboutText;
    FIELDS(BasePopup, aboutText)

    void SetData(const BoxGacha::GachaDetail& gacha);
};

/// What is left in each box. It is answered positively when the player wants to leave the current one.
class BoxGachaListConfirmPopup : public BasePopup
{
public:
    static inline const LayoutOf<BoxGachaListConfirmPopup> LAYOUT{LayoutPopupName::BOX_GACHA_LIST_CONFIRM_POPUP};

    struct CellLayout : Record
    {
        Ptr<Node> _header;
        Ptr<Node> _group;
        FIELDS(Record, _header, _group)

        /// Shown while it has cells.
        void HeaderEnable(bool hasCells);
    };

    Ptr<BaseText> _about;
    Ptr<TabControllerWithSelectionAnimation> _tab;
    Ptr<ScrollArea> _scroll;
    std::shared_ptr<const Layout> _origin;
    std::shared_ptr<const Layout> _pickupOrigin;
    CellLayout _reset;
    CellLayout _normal;
    FIELDS(BasePopup, _about, _tab, _scroll, _origin, _pickupOrigin, _reset, _normal)

    void SetData(const BoxGacha::GachaDetail& gacha);

private:
    void UpdateBoxList(int settingId);
    void SetUpdateEnable(int settingId);

    BoxGacha::GachaDetail _gacha;
};

/// Asks before a box is left for good.
class BoxGachaResetPopup : public BasePopup
{
public:
    static inline const LayoutOf<BoxGachaResetPopup> LAYOUT{LayoutPopupName::BOX_GACHA_RESET_POPUP};

    Ptr<BaseText> _description;
    FIELDS(BasePopup, _description)

    void SetData(const BoxGacha::GachaDetail& gacha);
};
