/*
 * Fills the panel that shows an accessory at a level, and wraps it in a popup that icons open
 * through a door. ShowFromIcon waits for that popup; if the player presses its positive button, it
 * closes all popups and leads to the accessory page with the same accessory.
 */
#include "card/accessory/AccessoryDetail.h"

#include "api/userdata/AccessoryUtil.h"
#include "controls/icon/IconDoors.h"
#include "controls/icon/IconUnitComponent.h"
#include "controls/text/BaseText.h"
#include "engine/base/ComponentClass.h"
#include "masterdata/Master.h"
#include "masterdata/tables/Accessory.h"
#include "masterdata/tables/AccessoryPassiveskill.h"
#include "masterdata/tables/Message.h"
#include "shell/Ask.h"
#include "shell/contexts/CardContexts.h"
#include "shell/page/OpenPage.h"
#include "shell/popup/BasePopup.h"
#include "shell/popup/YarboUiPopupManager.h"

COMPONENT(AccessoryDetail)

void AccessoryDetail::Initialize(int accessoryId, int level, bool tellsLastUnlock)
{
    _icon->SetAccessory(accessoryId, level);
    _nameText->SetText(Master<AccessoryMasterAccessor>().Require(accessoryId).name);
    const auto status = AccessoryUtil::GetStatus(accessoryId, level);
    _statusTexts.at(0)->SetText(status.hp);
    _statusTexts.at(1)->SetText(status.attack);
    _statusTexts.at(2)->SetText(status.defense);

    std::string effects;
    int first = 0, last = 0;
    for (const auto& entry : AccessoryUtil::ConvertPassiveSkill(accessoryId))
    {
        // Finds the lowest and the highest unlock level, in whatever order the skills come. The
        // text is empty only at the first entry, which therefore sets `first` instead of being
        // compared with its 0.
        first = effects.empty() ? entry.level : std::min(first, entry.level);
        last = std::max(last, entry.level);
        effects += "・" + entry.skill->description + "\n";
    }
    _effectText->SetText(effects);
    // With skills at levels 10 and 40, an accessory at level 5 names 10, and at level 10 nothing;
    // with tellsLastUnlock it names 40 at any level. Without skills both bounds are 0 and the
    // condition stays hidden.
    const int told = tellsLastUnlock ? last : first > level ? first : 0;
    _unlockCondition->SetActive(told > 0);
    _unlockText->SetText(Message(Msg::CARD_SKILL_RELEASE_BY_LEVEL, told));
    _skillDisableObj->SetActive(told > 0 && !tellsLastUnlock);
}

class AccessoryDetailPopup final : public BasePopup
{
public:
    static inline const LayoutOf<AccessoryDetailPopup> LAYOUT{LayoutPopupName::ACCESSORY_DETAIL_POPUP};

    Ptr<AccessoryDetail> _accessoryDetail;
    Ptr<Node> _maxStatusCautionNode;
    FIELDS(BasePopup, _accessoryDetail, _maxStatusCautionNode)

    void SetData(int accessoryId, int level, DisplayStatusType type)
    {
        const bool isMax = type == DisplayStatusType::MAX_STATUS;
        // The given level counts only for USER and is raised to at least 1, so a 0 is shown as
        // level 1.
        _accessoryDetail->Initialize(accessoryId,
                                     isMax                                   ? AccessoryUtil::GetMaxLevel(accessoryId)
                                     : type == DisplayStatusType::MIN_STATUS ? 1
                                                                             : std::max(level, 1),
                                     isMax);
        _maxStatusCautionNode->SetActive(isMax);
        // The button leads to raising the accessory, which makes sense only for one that the
        // player owns.
        _showPositiveButton = type == DisplayStatusType::USER;
    }
};
COMPONENT(AccessoryDetailPopup)

static Task<> ShowFromIcon(int accessoryId, int level, DisplayStatusType type, std::string userAccessoryId)
{
    if (!co_await Ask<AccessoryDetailPopup>(accessoryId, level, type))
        co_return;
    YarboUiPopupManager::Instance()->CloseAll();
    // The message is for an accessory page that is already open; the context below carries the
    // same id to the page being opened.
    Messages<AccessoryToRaise>().Publish({userAccessoryId});
    OpenPage(AccessoryTopPageContext{.userAccessoryId = userAccessoryId}, {.add = true});
}
FILL_DOOR(IconDoors::accessoryDetail, &ShowFromIcon)
