/*
 * Shows the voices that belong to one event as a scrolling list and plays an owned one when its
 * row is tapped. Entries builds a flat list that mixes member headers with voice rows. SetData
 * stores that list, writes the count from it and gives the scroller callbacks that read it by
 * index. IsPlayAllVoice builds the same list without a popup, and it shares IsUnheard with the row
 * badges, so the two agree.
 */
#include "event/mes/ConfirmVoiceGetStatusPopup.h"

#include "api/localsave/LocalSaveVoiceCollection.h"
#include "api/userdata/UserVoice.h"
#include "controls/badge/BadgeUnit.h"
#include "controls/button/BaseButton.h"
#include "controls/display/NodeSwitches.h"
#include "controls/list/ScrollRectView.h"
#include "controls/sound/YarboSoundManager.h"
#include "controls/text/BaseText.h"
#include "core/util/CollectionExtensions.h"
#include "engine/base/ComponentClass.h"
#include "masterdata/Master.h"
#include "masterdata/Rows.h"
#include "masterdata/tables/Member.h"
#include "masterdata/tables/Voice.h"

using RewardVoiceData = ConfirmVoiceGetStatusPopup::RewardVoiceData;

namespace
{

// Headers and voices not owned both have hasVoice false, so neither can count as unheard.
bool IsUnheard(const RewardVoiceData& entry)
{
    return entry.hasVoice && !LocalSaveVoiceCollection::Instance().IsVoicePlayed(entry.voiceId);
}

} // namespace

class VoiceMemberNameHeaderCellView final : public Component
{
public:
    Ptr<BaseText> _title;
    FIELDS(Component, _title)

    void SetData(const RewardVoiceData& entry)
    {
        // A header carries no member id of its own; it is found through the voice below it.
        const int memberId = Master<VoiceMasterAccessor>().Require(entry.voiceId).memberId;
        _title->SetText(Master<MemberMasterAccessor>().Require(memberId).name);
    }
};
COMPONENT(VoiceMemberNameHeaderCellView)

class ConfirmRewardVoiceListCellView final : public Component
{
public:
    Ptr<BaseText> _text;
    Ptr<BaseButton> _button;
    Ptr<Node> _lock;
    Ptr<VoiceIcon> _voiceIcon;
    Ptr<BadgeUnit> _badge;
    FIELDS(Component, _text, _button, _lock, _voiceIcon, _badge)

    void SetData(const RewardVoiceData& entry)
    {
        _data = entry;
        _text->SetText(Master<VoiceMasterAccessor>().Require(entry.voiceId).title);
        _button->SetEnable(entry.hasVoice);
        _lock->SetActive(!entry.hasVoice);
        ShowState();
    }

    Task<> OnClick()
    {
        // A tap while this cell or anything else plays a voice is dropped, not queued.
        if (_playing != 0 || YarboSoundManager::Instance().IsPlayingVoice())
            co_return;
        struct Playing
        {
            ConfirmRewardVoiceListCellView& cell;
            // Runs however the coroutine ends, by exception too. The cell may be gone by then, so
            // its widgets are touched only if it still exists.
            ~Playing()
            {
                cell._playing = 0;
                if (cell.Exists())
                    cell.ShowState();
            }
        } const playing{*this};
        _playing = _data.voiceId;
        ShowState();
        co_await VoiceUtil::PlayVoice(_playing);
    }

private:
    void ShowState()
    {
        // After the cell is refilled with another voice the two ids differ, and the icon goes off
        // although the sound continues.
        _voiceIcon->SetPlaying(_playing == _data.voiceId);
        _badge->SetActive(IsUnheard(_data));
    }

    RewardVoiceData _data;
    int _playing = 0; // the voice that this cell started; it may show another by now
};
COMPONENT(ConfirmRewardVoiceListCellView, OnClick)

std::vector<RewardVoiceData> ConfirmVoiceGetStatusPopup::Entries(int eventId)
{
    const std::vector<int> owned = Store<UserVoice>().GetUserVoice();
    std::vector<RewardVoiceData> entries;
    int memberId = 0;
    for (const DTOVoice* voice : AllWith(Master<VoiceMasterAccessor>().All(), &DTOVoice::eventId, eventId))
    {
        // The exchange stores the new member and returns the old one. Voices of members 5, 5, 7
        // give five entries: header, voice, voice, header, voice.
        if (std::exchange(memberId, voice->memberId) != voice->memberId)
            entries.push_back({.voiceId = voice->id, .isHeader = true});
        entries.push_back({.voiceId = voice->id, .hasVoice = CollectionExtensions::Contains(owned, voice->id)});
    }
    return entries;
}

bool ConfirmVoiceGetStatusPopup::IsPlayAllVoice(int eventId)
{
    // Also true for an event without voices, or when none is owned.
    return std::ranges::none_of(Entries(eventId), IsUnheard);
}

void ConfirmVoiceGetStatusPopup::SetData(int eventId)
{
    // Must be filled before SetSource, as both callbacks index into it.
    _rewardVoiceData = Entries(eventId);
    // Two headers and three voices, two of them owned, give "2/3".
    _getCount->SetText(fmt::format("{}/{}", std::ranges::count(_rewardVoiceData, true, &RewardVoiceData::hasVoice),
                                   std::ranges::count(_rewardVoiceData, false, &RewardVoiceData::isHeader)));

    const auto fill = [this](Node& cell, int index)
    {
        if (const RewardVoiceData& entry = _rewardVoiceData[index]; entry.isHeader)
            cell.Get<VoiceMemberNameHeaderCellView>()->SetData(entry);
        else
            cell.Get<ConfirmRewardVoiceListCellView>()->SetData(entry);
    };
    // Has to choose by the same flag as fill, which expects the matching component in the cell.
    const auto layoutOf = [this](int index) -> const Layout&
    { return _rewardVoiceData[index].isHeader ? *_voiceMemberNameHeaderCellView : *_scroller->cellLayout; };
    _scroller->SetSource({.count = static_cast<int>(_rewardVoiceData.size()), .fill = fill, .layoutOf = layoutOf},
                         true);
}

COMPONENT(ConfirmVoiceGetStatusPopup)
