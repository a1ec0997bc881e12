/*
 * Slides a banner through three places that Init works out once, so Init must come before Play.
 */
#include "battleview/QuestInGameBarDialog.h"

COMPONENT(QuestInGameBarDialog)

void QuestInGameBarDialog::Init()
{
    const Vec2 width{GetNode().Width(), 0};
    _cutInTo = GetNode().Position();
    _cutInFrom = _cutInTo + width;
    _cutOutTo = _cutInTo - width;
    GetNode().SetActive(false);
}

Task<> QuestInGameBarDialog::Play()
{
    const CancelToken ct = DestroyToken();
    // Overlapping calls queue here, one banner at a time. The component may be destroyed during
    // the wait, hence the check before the node is touched.
    const auto turn = co_await _plays.Take();
    ct.ThrowIfCancelled();
    GetNode().SetPosition(_cutInFrom);
    GetNode().SetActive(true);
    _moveAnimation = Tween::Position(GetNode(), _cutInTo, 0.2);
    co_await _moveAnimation.Wait(ct);
    _moveAnimation = Tween::Position(GetNode(), _cutOutTo, 0.2).SetDelay(2);
    co_await _moveAnimation.Wait(ct);
    GetNode().SetActive(false);
}
