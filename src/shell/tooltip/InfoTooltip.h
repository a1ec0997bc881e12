#pragma once

#include "engine/view/ui/Image.h"
#include "resources/LayoutOf.h"

class BaseText;

/// Explains something in a title and a text, until it is tapped away.
class InfoTooltip : public Component
{
public:
    static inline const LayoutOf<InfoTooltip> LAYOUT{LayoutComponentName::INFO_TOOLTIP};

    Ptr<Image> _icon;
    Ptr<BaseText> _title;
    Ptr<BaseText> _description;
    FIELDS(Component, _icon, _title, _description)

    // Both end when it is shown.
    static Task<> ShowInfoTooltip(std::string title, std::string description);
    /// Nothing for a word that the dictionary lacks.
    static Task<> ShowDictionaryInfoTooltip(std::string name);

    void SetData(const std::string& title, const std::string& desc, const std::string& image);
    Task<> OnClickClose();
};
