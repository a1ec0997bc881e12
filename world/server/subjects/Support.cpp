#include "api/endpoints/SupportRequests.h"
#include "world/server/Handler.h"
#include "world/server/shared/Invented.h"

namespace server::support
{

namespace
{

void ListSupporters(Call& call, UserSupportResponseData& answer)
{
    for (const InventedPlayer& supporter : Supporters(call))
        answer.supporters.push_back(MakeRow(supporter.AsSupporter()));
}

const Subject subject({.endpoints = {Handles<UserSupportRequest>(ListSupporters)}});

} // namespace

} // namespace server::support
