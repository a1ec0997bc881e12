#include "api/userdata/Store.h"

#include "api/client/HttpManager.h"

namespace
{
std::vector<std::function<void()>>& Renewals()
{
    static auto& renewals = *new std::vector<std::function<void()>>;
    return renewals;
}
} // namespace

void ServerData::Reset()
{
    const auto renewals = Renewals(); // a store that is made meanwhile is new anyway
    for (const auto& renew : renewals)
        renew();
}

// The server's texts count from its own zone; the game's days are those of Japan.
DateTime ServerData::Now()
{
    return HttpManager::GetServerTime().AddHours(9);
}

void ServerData::OnReset(std::function<void()> renew)
{
    Renewals().push_back(std::move(renew));
}
