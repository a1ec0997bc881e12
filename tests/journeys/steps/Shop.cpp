// The contents of a stamina recovery that no page hosts.

#include "shop/stamina/StaminaRecoveryContents.h"
#include "tests/journeys/run/Verb.h"

namespace
{

void Recovery(Player& player, const Step& step)
{
    using Content = StaminaRecoveryContentPopup::Content;
    const Content content = step.Says(0, "gems")    ? Content::Currency
                            : step.Says(0, "items") ? Content::Item
                                                    : Content::Shop;
    OpenPopup<StaminaRecoveryContentPopup>(content, StaminaType::STAMINA).Forget();
    player.Do("wait StaminaContents");
}

const Verb verbs[]{{"recovery", Recovery}};

} // namespace
