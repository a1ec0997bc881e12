#include "api/client/AnswerChanges.h"
#include "api/client/RequestEnvelope.h"
#include "api/endpoints/UserInfoRequests.h"
#include "engine/base/Json.h"

// The answer of the login, which carries nearly every kind of row: as it arrives, and as it stands inside its ciphers,
// which no search would get past.
extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size)
{
    const std::string text(reinterpret_cast<const char*>(data), size);
    try
    {
        RequestEnvelope::ReadAnswer(text, "device");
    }
    catch (const std::runtime_error&)
    {
        // what a damaged answer gives
    }
    UserInfoResponseData body;
    if (ReadJson(text, body).empty())
        for (const auto& card : body.changes->user_card)
            if (card->userAccessoryIds.size() > size)
                std::abort();
    return 0;
}
