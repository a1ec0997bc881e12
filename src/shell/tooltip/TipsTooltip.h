#pragma once

#include "resources/LayoutOf.h"
#include "rules/TipsPages.h"

class AppSnapController;

/// Illustrated help pages, one after the other:
///     co_await TipsTooltip::ShowTips(TipsPages::OfCategory(category));
class TipsTooltip : public Component
{
public:
    static inline const LayoutOf<TipsTooltip> LAYOUT{LayoutComponentName::TIPS_TOOLTIP};
    static constexpr double FADE_TIME = 0.25;

    enum class OpenType : int
    {
        CLOSE_ANY_TIME = 0,
        CLOSE_AT_LAST = 1, // the close button comes with the last page
    };

    Ptr<AppSnapController> _controller;
    Ptr<Node> _goNextButton;
    Ptr<Node> _goCloseButton;
    FIELDS(Component, _controller, _goNextButton, _goCloseButton)

    /// Ends when the player has closed them; at once when there are no pages.
    static Task<> ShowTips(TipsPages::Pages pages, OpenType openType = OpenType::CLOSE_ANY_TIME);

    void SetData(const TipsPages::Pages& pages, OpenType openType);
    void OnClickNext();
    Task<> OnClickClose();
};
