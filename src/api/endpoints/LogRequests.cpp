/*
 * Posts a behaviour log for a registered user and otherwise drops it silently.
 */
#include "api/endpoints/LogRequests.h"

#include "api/client/YarboUserManager.h"

void LogBehaviorRequestFactory::PostLog(std::string type)
{
    if (YarboUserManager::IsRegistered())
        LogBehaviorRequest().Post({.type = std::move(type)}).Forget();
}
