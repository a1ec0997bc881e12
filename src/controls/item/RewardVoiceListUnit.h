#pragma once

#include "controls/list/ListCell.h"

class BaseButton;
class BaseText;
class VoiceIcon;

struct RewardVoiceListItem
{
    int masterId = 0; // of the voice
};

/// A voice with a button that plays it, as a cell of a list. The template is ui/voice_row.
class RewardVoiceListUnit final : public ListCell<RewardVoiceListItem>
{
public:
    using Data = RewardVoiceListItem;

    /// Also for a row that stands in no list.
    void SetData(Data item);
    Task<> OnClickPlay();

    FIELDS(ListCell, _title, _voiceIcon, _playButton, _buttonBlocker, _enablePlayVoice)

protected:
    void Created() override;
    void Update() override;

private:
    void UpdateContent(const Data& item) override { SetData(item); }

    Ptr<BaseText> _title;
    Ptr<VoiceIcon> _voiceIcon;
    Ptr<BaseButton> _playButton;
    Ptr<Node> _buttonBlocker; // over the button while any voice plays
    bool _enablePlayVoice = true;
    Data data;
    int _playing = 0; // the voice that this cell started; it may show another by now
};
