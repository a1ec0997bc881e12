#pragma once

#include "api/userdata/UserSupporter.h"
#include "card/view/CardSkillUnit.h"
#include "card/view/CardStatusUnit.h"
#include "engine/base/Layout.h"

class CardEvolveIconUnit;
class CardLUnit;
class CardRoleType;
class IconUnitComponent;
class TabControllerWithSelectionAnimation;
namespace engine
{
class ScrollArea;
}

/// All that the detail block says about a card, for each way to look at it.
struct CardDescription
{
    struct Request
    {
        int cardId = 0;  // OTHER: that of the supporter counts
        int eventId = 0; // whose bonus may apply
        DisplayStatusType displayType = DisplayStatusType::USER;
        Row<SupportersModel> supporterModel = {}; // for OTHER
    };
    struct Accessory
    {
        int accessoryId = 0; // 0: the slot is empty
        int level = 0;
        std::string userAccessoryId = {}; // of the player's own
    };

    /// A card of the player's that he does not own is described as new.
    static CardDescription Of(const Request& request);

    int cardId = 0;
    int imageId = 0;
    int level = 0;
    int maxLevel = 0;
    int evolve = 0;
    CardBaseStatus::Values status = {};
    std::array<Accessory, 2> accessories = {};
    bool hasActiveSkills = false;
    std::vector<CardSkillUnit::CardSkillUnitParam> activeRows = {};
    std::vector<CardSkillUnit::CardSkillUnitParam> passiveRows = {};
};

/// One card in full, with a tab for its values and one for its skills: ui/card_detail.
class CardDetailUnit final : public Component
{
public:
    using Data = CardDescription::Request;

    /// All texts stand when it returns; the pictures follow.
    void SetData(const Data& data);
    /// The same, but the tab stays.
    void ReloadData(const Data& data);
    void ChangeImage(int cardId, int imageId);

    FIELDS(Component, _statusPanel, _skillPanel, _skillScroll, _scrollContent, _headerLayout, _skillLayout, _tab,
           _level, _maxLevel, _baseStatus, _evolveIcon, _card, _memberName, _seriesName, _accessoryRoot,
           _accessoryIcons, _maxStatusNote, _roleType)

private:
    void OnClickTab(int index);
    void AddSkillRows(const std::vector<CardSkillUnit::CardSkillUnitParam>& rows);
    void AddHeader(std::string text);

    Ptr<Node> _statusPanel;
    Ptr<Node> _skillPanel;
    Ptr<ScrollArea> _skillScroll;
    Ptr<Node> _scrollContent;
    std::shared_ptr<const Layout> _headerLayout;
    std::shared_ptr<const Layout> _skillLayout;
    Ptr<TabControllerWithSelectionAnimation> _tab;
    Ptr<BaseText> _level;
    Ptr<BaseText> _maxLevel;
    Ptr<CardBaseStatus> _baseStatus;
    Ptr<CardEvolveIconUnit> _evolveIcon;
    Ptr<CardLUnit> _card;
    Ptr<BaseText> _memberName;
    Ptr<BaseText> _seriesName;
    Ptr<Node> _accessoryRoot;
    std::vector<Ptr<IconUnitComponent>> _accessoryIcons;
    Ptr<BaseText> _maxStatusNote;
    Ptr<CardRoleType> _roleType;
};
