#pragma once

#include "engine/base/Node.h"

class BaseText;
class CardData;

/// Where the player chooses a card's skill. A tap on the chosen one closes it; one that cannot be used tells why.
class SkillSelectPanel final : public Component
{
public:
    std::function<void()> onSkillChanged;
    std::function<void()> onClose;

    void Show(CardData& card);
    void Hide();
    /// Null while it is closed.
    const CardData* card() const { return _card; }

    FIELDS(Component, _title, _spInfo, _skillName, _description, _statusMessage, _skillButton)

private:
    void OnClickSkill(int index);
    void UpdateSkillDetails(int index);

    Ptr<BaseText> _title;
    Ptr<BaseText> _spInfo;
    Ptr<BaseText> _skillName;
    Ptr<BaseText> _description;
    Ptr<BaseText> _statusMessage;
    Ptr<Node> _skillButton; // hidden; copied for each skill

    CardData* _card = nullptr;
    std::vector<Ptr<Node>> _skillButtons;
};
