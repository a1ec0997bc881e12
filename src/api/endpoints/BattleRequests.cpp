/*
 * Copies the rows that battle answers carry into the user stores, so that local data follows the
 * server. Each handler updates just the stores that its answer has rows for: love and branch
 * battles share their answer types, while material battles have their own and a counter besides.
 */
#include "api/endpoints/BattleRequests.h"

void BattleLoveStartRequest::OnYarboReceiveData()
{
    const BattleLoveStartResponse& body = GetResultBody();
    Store<UserBattleLove>().Update(body.user_battle_love);
    Store<UserBattleStatus>().Update(body.user_battle_status);
}

void BattleLoveEndRequest::OnYarboReceiveData()
{
    const BattleLoveEndResponse& body = GetResultBody();
    Store<UserBattleLove>().Update(body.user_battle_love);
    Store<UserBattleStatus>().Update(body.user_battle_status);
    Store<UserLoveRoute>().Update(body.user_love_route);
}

void BattleBranchStartRequest::OnYarboReceiveData()
{
    // A branch start answers with the same type as a love start, so a row added to that type needs
    // handling in both places.
    const BattleLoveStartResponse& body = GetResultBody();
    Store<UserBattleLove>().Update(body.user_battle_love);
    Store<UserBattleStatus>().Update(body.user_battle_status);
}

void BattleBranchEndRequest::OnYarboReceiveData()
{
    const BattleLoveEndResponse& body = GetResultBody();
    Store<UserBattleLove>().Update(body.user_battle_love);
    Store<UserBattleStatus>().Update(body.user_battle_status);
    Store<UserLoveRoute>().Update(body.user_love_route);
}

void BattleLoveSkipRequest::OnYarboReceiveData()
{
    // Unlike an end, a skip touches neither the battle status nor the love route.
    Store<UserBattleLove>().Update(GetResultBody().user_battle_love);
}

void BattleLoveRetireRequest::OnYarboReceiveData()
{
    const BattleLoveRetireResponse& body = GetResultBody();
    // Retiring leaves the stored love battle as it is; only the status and the route are renewed.
    Store<UserBattleStatus>().Update(body.user_battle_status);
    Store<UserLoveRoute>().Update(body.user_love_route);
}

void BattleMaterialStartRequest::OnYarboReceiveData()
{
    const BattleMaterialStartResponse& body = GetResultBody();
    // The start's value goes through MakeRow first, whereas the end and the skip pass theirs on as
    // it comes.
    Store<UserBattleMaterial>().Update(MakeRow(body.user_battle_material));
    Store<UserBattleStatus>().Update(body.user_battle_status);
}

void BattleMaterialEndRequest::OnYarboReceiveData()
{
    const BattleMaterialEndResponse& body = GetResultBody();
    Store<UserBattleMaterial>().Update(body.user_battle_material, false);
    Store<UserBattleStatus>().Update(body.user_battle_status);
    // The counter has an update of its own that minds the change of day, so the plain Update is no
    // substitute here or after a skip.
    Store<UserBattleMaterialCounter>().UpdateAndResetCountIfDayHasChanged(body.user_battle_material_counter);
}

void BattleMaterialSkipRequest::OnYarboReceiveData()
{
    const BattleMaterialSkipResponse& body = GetResultBody();
    // Passes false just as the end does; the status is not updated, as after a love skip.
    Store<UserBattleMaterial>().Update(body.user_battle_material, false);
    Store<UserBattleMaterialCounter>().UpdateAndResetCountIfDayHasChanged(body.user_battle_material_counter);
}
