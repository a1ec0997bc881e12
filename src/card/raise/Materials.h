#pragma once

#include "core/util/Constants.h"
#include "engine/base/Layout.h"
#include "engine/view/asset/AssetSource.h"
#include "rules/RaiseCosts.h"
#include "shell/popup/BasePopup.h"

class BaseText;
class IconUnitComponent;

/// A material with the number that is needed, and under it the number that the player holds: ui/material.
class UnitIcon_Posse final : public Component
{
public:
    void SetData(Constants::RewardType type, int masterId, int requNum, int posseNum, bool isEnough, int imageId = 0);

    FIELDS(Component, _iconUnit, _posseNumText)

private:
    Ptr<IconUnitComponent> _iconUnit;
    Ptr<BaseText> _posseNumText;
};

/// Asks before materials are used up, and shows what is left of each.
class MaterialConfirmPopup final : public BasePopup
{
public:
    static inline const LayoutOf<MaterialConfirmPopup> LIMIT_OPEN{LayoutPopupName::MEMORY_LEVEL_LIMIT_OPEN_CONFIRM};
    static inline const LayoutOf<MaterialConfirmPopup> RANK_UP{LayoutPopupName::MEMORY_RANKUP_CONFIRM};

    struct Data
    {
        std::string question = {}; // empty: that of the layout
        Constants::RewardType type = Constants::RewardType::ITEM;
        std::vector<RaiseMaterial> materials;
        /// Sends the request. The popup stays when that fails.
        std::function<Task<bool>()> pay;
    };

    /// A `pay` for the requests that name nothing but the card.
    template<class Request>
    static Task<bool> Post(std::string userCardId)
    {
        const auto answer = co_await Request().Post({.userCardId = userCardId});
        co_return answer.ok;
    }

    void SetData(const Data& data);
    Task<> OnClickPositive() override;

    FIELDS(BasePopup, _subTitleText, _lineLayout, _lineParent)

private:
    Ptr<BaseText> _subTitleText;
    std::shared_ptr<const Layout> _lineLayout;
    Ptr<Node> _lineParent;
    std::function<Task<bool>()> _pay;
};
