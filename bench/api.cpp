// Takes an answer with 1 MB of cards from its bytes into the stores, beside only reading its text into rows, and weighs
// 10,000 cards.

#include "api/client/AnswerChanges.h"
#include "api/client/BaseYarboStandardRequest.h"
#include "api/client/HttpManager.h"
#include "api/client/RequestEnvelope.h"
#include "api/localsave/LocalSaveDeviceInfo.h"
#include "bench/Measure.h"
#include "core/corelib/Base64.h"
#include "core/corelib/Guid.h"
#include "tests/TemporaryFolder.h"
#include "tests/core/SaveFolder.h"

#include <malloc.h>

namespace
{
// Post sends this through HttpManager::transport, which main replaces, so no network takes part in
// the measured time.
struct LoginRequest : BaseYarboStandardRequest<"api/user/info", BaseYarboPostBody, BaseYarboResponse>
{
    void OnYarboReceiveData() override { Store<UserCard>().TopInitCardList(GetResultBody().changes->user_card); }
};

// Writes `count` cards as one JSON object, with a comma before each card but the first. The
// padding {:08} keeps the ids equally long and distinct: card 12 gets userCardId
// 65b9f0c2a700000012, cardId 10012, level 12, experience 84 and the skills 10112 and 10212. A
// count of 0 gives an empty list.
std::string Cards(int count)
{
    std::string text = R"({"user_card":[)";
    for (int i = 0; i < count; i++)
        text += fmt::format(R"({}{{"userId":"4711000815","userCardId":"65b9f0c2a7{:08}","cardId":{},"level":{},)"
                            R"("experience":{},"evolve":1,"exceed":2,"activeSkillIds":[101{},102{}],"imageId":{},)"
                            R"("userAccessoryIds":["",""],"createdAt":"2024-01-31 12:34:56"}})",
                            i == 0 ? "" : ",", i, 10000 + i, i % 80, i * 7, i, i, 50000 + i);
    return text + "]}";
}

std::string AnswerWith(const std::string& body, const std::string& deviceId)
{
    // Encrypted bytes cannot stand in a JSON string, hence Base64 around them. The device id has
    // to be the one that LocalSaveDeviceInfo holds when the answer is read.
    const std::string d = Base64::Encode(RequestEnvelope::EncryptData(body, deviceId));
    return RequestEnvelope::Wrap(R"({"c":{"r":0,"t":"2024-01-31 15:00:00"},"d":")" + d + "\"}", Guid::Create(),
                                 "2024-01-31 15:00:00");
}
} // namespace

int main()
{
    const SaveFolder saves;
    LocalSaveDeviceInfo::Instance().deviceId = "f3a929b3364b471a481f4f7cda0b4559ecde9aba";
    const std::string text = Cards(4200);
    // Built once, ahead of Compare, so that encrypting the answer is in neither time.
    const HttpResponse answer{.status = 200, .body = AnswerWith(text, LocalSaveDeviceInfo::Instance().deviceId)};
    // Answers without ever suspending, which lets `take` ask for IsDone right after Post.
    HttpManager::transport = [&answer](HttpRequest, CancelToken) -> Task<HttpResponse> { co_return answer; };

    const auto take = []
    {
        const auto posted = LoginRequest().Post();
        if (!posted.IsDone() || Store<UserCard>().All().empty())
            std::abort();
    };
    // Collects the row counts so that the plain reading has a visible result; main ends with 1 if
    // no rows were read at all.
    std::size_t sum = 0;
    Compare(fmt::format("taking {} KB of cards, beside reading them into rows", text.size() / 1000).c_str(), 101, 2,
            take,
            [&]
            {
                BaseYarboResponse rows;
                if (!ReadJson(text, rows).empty())
                    std::abort();
                sum += rows.changes->user_card.size();
            });

    // Comes before the first reading of the heap, so that memory given back here is not subtracted
    // from what the 10,000 cards take.
    ServerData::Reset();
    malloc_trim(0);
    const std::size_t before = mallinfo2().uordblks;
    {
        // The block ends before the second reading: the text and the rows read from it are gone by
        // then, and what remains is what the store keeps.
        BaseYarboResponse rows;
        ReadJson(Cards(10000), rows);
        Store<UserCard>().Update(rows.changes->user_card, false);
    }
    fmt::print("10,000 cards take {:.1f} MB (at most 10)\n", static_cast<double>(mallinfo2().uordblks - before) / 1e6);
    return sum == 0;
}
