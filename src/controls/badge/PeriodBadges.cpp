/*
 * Shows a badge with the label that PeriodLabels gives for a campaign or a material term, and
 * hides it with an empty text when there is no label.
 */
#include "controls/badge/PeriodBadges.h"

#include "controls/text/BaseText.h"
#include "rules/PeriodLabels.h"

COMPONENT(CampaignBadgeUnit)
COMPONENT(MaterialQuestBadgeUnit)

namespace
{

void Show(Node& badge, BaseText& text, const std::optional<std::string>& label)
{
    badge.SetActive(label.has_value());
    text.SetText(label.value_or(""));
}

} // namespace

void CampaignBadgeUnit::UpdateState(int eventId)
{
    Show(GetNode(), *_text, PeriodLabels::Campaign(static_cast<int>(_location), eventId));
}

void MaterialQuestBadgeUnit::UpdateState()
{
    Show(GetNode(), *_text, PeriodLabels::MaterialTerm(_mode == ViewMode::ShortName));
}
