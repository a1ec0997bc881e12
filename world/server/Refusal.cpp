#include "world/server/Refusal.h"

#include "engine/base/Utf8.h"
#include "masterdata/tables/Ngword.h"

namespace server
{

const std::string& Typed(const std::string& posted, int least, int most)
{
    const int length = Utf8::Count(posted);
    Require(length >= least, "文字を入力してください");
    Require(length <= most, "文字数が多すぎます");
    return posted;
}

void RequireDecent(std::string_view posted, std::string_view type)
{
    std::string text(posted);
    std::ranges::transform(text, text.begin(), [](char c) { return c >= 'A' && c <= 'Z' ? char(c - 'A' + 'a') : c; });
    Require(std::ranges::none_of(text, [](unsigned char c) { return c < ' '; }), "使えない文字が含まれています");
    for (const DTONgword& refused : Master<NgwordMasterAccessor>().All())
        Require((refused.type != type && refused.type != "all") || !text.contains(refused.word),
                "使えない言葉が含まれています");
}

} // namespace server
