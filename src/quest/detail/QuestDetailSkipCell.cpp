/*
 * Keeps a count of skips between 0 and a maximum that its page works out, and shows the tickets
 * before and after. A changed count and a renewed maximum both end in OnChangeCount, which redraws
 * the cell and then tells the page.
 */
#include "quest/detail/QuestDetailSkipCell.h"

#include "api/userdata/EventUserItem.h"
#include "api/userdata/UserItem.h"
#include "controls/button/BaseButton.h"
#include "controls/gauge/CommonIntPlusMinusUnit.h"
#include "controls/sprites/SpriteLoader.h"
#include "controls/text/BaseText.h"
#include "engine/base/ComponentClass.h"

COMPONENT(QuestDetailSkipCell, MaxValue, ResetValue, OnDisableMax, OnDisableReset)

Task<> QuestDetailSkipCell::Initialize(Data data)
{
    // Stored before the steps below, which ask Max and report through OnValueChanged before
    // Initialize returns.
    _data = std::move(data);
    _plusMinusUnit->OnClickPlusAtDisable = _data.OnDisablePlus;
    _plusMinusUnit->OnClickMinusAtDisable = _data.OnDisableMinus;
    ResetValue();
    UpdateMaxValue();
    Keep(_plusMinusUnit->ReactiveValue().SubscribeToChanges([this](int) { OnChangeCount(); }));
    return _data.EventId != 0 ? SpriteLoader::reward.LoadEventItemImage(_data.TicketId, _image)
                              : SpriteLoader::reward.LoadItemImage(_data.TicketId, _image);
}

int QuestDetailSkipCell::Number() const
{
    return _data.EventId != 0 ? Store<EventUserItem>().GetNumberByItemId(_data.EventId, _data.TicketId)
                              : Store<UserItem>().GetNumberByItemId(_data.TicketId);
}

int QuestDetailSkipCell::Value() const
{
    return _plusMinusUnit->GetValue();
}

bool QuestDetailSkipCell::IsMax() const
{
    return Value() == _plusMinusUnit->GetMaxValue();
}

void QuestDetailSkipCell::SetValue(int count)
{
    _plusMinusUnit->SetValue(count);
}

void QuestDetailSkipCell::UpdateMaxValue()
{
    // A missing Max or a negative answer counts as 0. OnChangeCount is then called outright,
    // because the tickets or stamina may have changed while the count did not.
    _plusMinusUnit->SetMaxValue(_data.Max ? std::max(_data.Max(), 0) : 0);
    SetValue(Value());
    OnChangeCount();
}

void QuestDetailSkipCell::OnChangeCount()
{
    // With a maximum of 0 both buttons are off, as the count is then at both ends.
    _maxButton->SetEnable(!IsMax());
    _resetButton->SetEnable(Value() > 0);
    _countText->SetText(Value());
    _beforeSkip->SetText(Number());
    _afterSkip->SetText(Number() - Value());
    if (_data.OnValueChanged)
        _data.OnValueChanged(Value());
}

void QuestDetailSkipCell::OnDisableMax()
{
    if (_data.OnDisableMax)
        _data.OnDisableMax();
}

void QuestDetailSkipCell::OnDisableReset()
{
    if (_data.OnDisableReset)
        _data.OnDisableReset();
}
