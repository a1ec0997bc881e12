/*
 * Keeps level and stamina current, by the player's data and by a timer. A layout may hold just one
 * of the two, so Refresh asks which texts are there, and does nothing before the user is known.
 */
#include "shell/header/HeaderUserInfo.h"

#include "api/userdata/StaminaUtil.h"
#include "api/userdata/Store.h"
#include "api/userdata/UserInfo.h"
#include "controls/text/BaseText.h"
#include "engine/view/ui/Image.h"
#include "rules/UserUtil.h"

COMPONENT(HeaderUserInfo, OnClickStamina)

using FontSize = BaseText::FontSize;

void HeaderUserInfo::Created()
{
    Keep(Store<UserInfo>().userInfoObservable.Subscribe([this](const UserInfo&) { Refresh(); }));
    // The time left runs down without any change of the user data, so the subscription alone would
    // let it stand still.
    Every(1, [this] { Refresh(); });
}

void HeaderUserInfo::Refresh()
{
    if (!Store<UserInfo>().user)
        return;
    if (_userRankText)
        ShowLevel();
    if (_staminaText)
        ShowStamina();
}

void HeaderUserInfo::ShowLevel()
{
    const UserUtil::UserExpData level = UserUtil::GetExpData();
    _userRankText->SetText(level.level);
    _userRankText->SetFontSize(level.level < 100 ? FontSize::SIZE_28 : FontSize::SIZE_24);
    // At the highest level, or when no experience is needed, the bar is empty and nothing is
    // divided by zero. Otherwise 30 of 120 fill a quarter.
    const bool canRise = level.level < level.maxLevel && level.needExp > 0;
    _userExpSlider->SetAmount(canRise ? static_cast<float>(level.exp) / static_cast<float>(level.needExp) : 0);
}

void HeaderUserInfo::ShowStamina()
{
    const int stamina = Store<UserInfo>().GetStaminaCount(StaminaType::STAMINA);
    const int most = StaminaUtil::GetMaxAutoRecoveryStaminaValue();
    _staminaText->SetText(fmt::format("{}/{}", stamina, most));
    // The smaller type is for two numbers of three digits: 120/90 keeps SIZE_20, 120/100 gets
    // SIZE_18.
    _staminaText->SetFontSize(std::min(stamina, most) < 100 ? FontSize::SIZE_20 : FontSize::SIZE_18);

    _staminaRecoveryText->GetNode().SetActive(stamina < most);
    if (stamina >= most)
        return;
    // Never below 0, so no minus sign is shown; 754 seconds read 12:34.
    const std::int64_t seconds = std::max<std::int64_t>(StaminaUtil::GetStaminaRecoveryRemainingTime(), 0);
    _staminaRecoveryText->SetText(fmt::format("あと{:02}:{:02}", seconds / 60 % 60, seconds % 60));
}
