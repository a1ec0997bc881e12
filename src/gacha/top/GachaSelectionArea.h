#pragma once

#include "engine/base/Layout.h"

class BaseText;

/// Shows several members, or one, by portrait and name.
class GachaMemberRow final : public Component
{
public:
    void Show(const std::vector<int>& memberIds);

    FIELDS(Component, _member)

private:
    std::shared_ptr<const Layout> _member; // with a MemberSUnit and a label Name
};

/// The member or group that the player has chosen in a selection gacha, and the button to choose another.
class GachaSelectionArea final : public Component
{
public:
    void SetSelectionInfo(int gachaId, std::function<void()> selectCallBack);
    Task<> OnClickSelectionGroup();

    FIELDS(Component, _selectText, _members, _notSelected)

private:
    void Reload();

    Ptr<BaseText> _selectText;
    Ptr<GachaMemberRow> _members;
    Ptr<Node> _notSelected;

    int _gachaId = 0;
    std::function<void()> _selectCallBack;
};
