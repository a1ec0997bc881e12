#include "world/server/Refusal.h"

#include "engine/base/Utf8.h"

namespace server
{

const std::string& Typed(const std::string& posted, int least, int most)
{
    const int length = Utf8::Count(posted);
    Require(length >= least, "文字を入力してください");
    Require(length <= most, "文字数が多すぎます");
    return posted;
}

} // namespace server
