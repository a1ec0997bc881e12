#include "api/endpoints/ShopItemRequests.h"
#include "world/server/Handler.h"

namespace server
{

namespace
{

const Subject subject({.endpoints = {Handles<ShopItemInfoRequest>()}});

} // namespace

} // namespace server
