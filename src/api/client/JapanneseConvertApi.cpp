/*
 * Posts one sentence as JSON to the configured service and returns the converted text, or nothing.
 * It calls the transport of HttpManager directly, so neither the game's envelope nor the waiting
 * for a decision takes part, and a failure goes straight back to the caller.
 */
#include "api/client/JapanneseConvertApi.h"

#include "api/client/HttpManager.h"
#include "core/corelib/Guid.h"
#include "core/util/AppSettings.h"
#include "core/util/StringUtil.h"
#include "engine/base/Json.h"

namespace
{
struct RequestJson : Record
{
    std::string app_id;
    std::string request_id;
    std::string sentence;
    std::string output_type;
    FIELDS(Record, app_id, request_id, sentence, output_type)
};

struct ResponseJson : Record
{
    std::string converted;
    std::string request_id;
    std::string output_type;
    FIELDS(Record, converted, request_id, output_type)
};
} // namespace

Task<std::optional<std::string>> JapanneseConvertApi::RequestConvertHiragana(std::string str)
{
    RequestJson question;
    question.app_id = AppSettings::Current().hiraganaAppId;
    question.request_id = Guid::CreateWithoutHyphens();
    question.sentence = std::move(str);
    question.output_type = "hiragana";
    // The empty token is not the one from RequestsToken, so CancelRequests does not end a
    // conversion.
    const HttpResponse answer = co_await HttpManager::transport({.url = AppSettings::Current().hiraganaServiceUrl,
                                                                 .method = HttpMethod::Post,
                                                                 .body = WriteJson(question),
                                                                 .headers = {"Content-Type: application/json"},
                                                                 .timeout = 0},
                                                                {});

    ResponseJson result;
    // The order matters: the body is parsed only after a good status, and `converted` is looked at
    // only once ReadJson has returned an empty error text. A blank conversion counts as a failure
    // too.
    if (!answer.IsGood() || !Http::IsReachable() || !ReadJson(answer.body, result).empty() ||
        StringUtil::IsBlank(result.converted))
        co_return std::nullopt;
    co_return result.converted;
}
