#pragma once

#include "controls/button/BaseTextButton.h"
#include "controls/text/BaseText.h"
#include "engine/view/ui/Image.h"
#include "gacha/rules/GachaRules.h"
#include "masterdata/tables/Message.h"
#include "resources/LayoutOf.h"

namespace engine
{
class CanvasGroup;
}

/// What all draw buttons say: the price, and over it the draws that are left or the step.
class GachaDrawFace final : public Component
{
public:
    /// Ends when its pictures stand there. The draws that are left are told only if `showsRemain`.
    Task<> Show(GachaDetail detail, bool showsRemain);

    FIELDS(Component, _icon, _price, _paidLabel, _remainBalloon, _remainBalloonText, _stepObject, _stepValue,
           _stepDescObject, _stepDescText)

private:
    Ptr<Image> _icon;
    Ptr<BaseText> _price;
    Ptr<Node> _paidLabel;
    Ptr<Node> _remainBalloon;
    Ptr<BaseText> _remainBalloonText;
    Ptr<Node> _stepObject;
    Ptr<Image> _stepValue;
    Ptr<Node> _stepDescObject;
    Ptr<BaseText> _stepDescText;
};

/// One way to draw, on the gacha's panel. It is seen when all its pictures are there.
class GachaDrawButton final : public Component
{
public:
    Task<> Initialize(GachaDetail detail);

    Task<> OnClickGachaDraw();
    void OnClickGachaDrawDisable();

    FIELDS(Component, _button, _face, _canvasGroup, _drawNum, _drawLimit, _drawLimitText, _balloonBonus,
           _balloonBonusImage, _balloonBonusCount, _limitBalloon, _balloonText, _faceTexts)

private:
    void ShowLimits();

    Ptr<BaseButton> _button;
    Ptr<GachaDrawFace> _face;
    Ptr<CanvasGroup> _canvasGroup;
    Ptr<BaseText> _drawNum;
    Ptr<Node> _drawLimit;
    Ptr<BaseText> _drawLimitText;
    Ptr<Node> _balloonBonus;
    Ptr<Image> _balloonBonusImage;
    Ptr<BaseText> _balloonBonusCount;
    Ptr<Node> _limitBalloon;
    Ptr<BaseText> _balloonText;
    std::vector<Ptr<BaseText>> _faceTexts; // grey on a disabled button

    GachaDetail _gachaDetail;
};

/// A way to draw that takes a ticket, with nothing but its picture and the number of cards.
class GachaDrawTicketButton final : public Component
{
public:
    static inline const LayoutOf<GachaDrawTicketButton> LAYOUT{"misc/prefabs/page/gacha/gachadrawticketbutton_prefab"};

    Task<> Initialize(GachaDetail detail, std::function<void(const GachaDetail&)> clickGachaDraw);
    void OnClickGachaDraw();

    FIELDS(Component, _button, _iconImage)

private:
    Ptr<BaseTextButton> _button;
    Ptr<Image> _iconImage;

    GachaDetail _gachaDetail;
    std::function<void(const GachaDetail&)> _clickGachaDraw;
};

/// How many tickets for one card and for ten the player holds of a gacha.
class GachaTicketCounts final : public Component
{
public:
    struct Count : Record
    {
        int times = 0;
        Ptr<Node> node;
        Ptr<Image> image;
        Ptr<BaseText> number;
        FIELDS(Record, times, node, image, number)
    };

    /// None for gacha 0.
    void Show(int gachaId);

    FIELDS(Component, _counts)

private:
    std::vector<Count> _counts;
};

/// Tells the player that a selection gacha wants a member or a group first, if it does.
bool TellOfLackingSelection(int gachaId, Msg::Id ofMember = Msg::GACHA_SELECT_MEMBER_FIRST);
