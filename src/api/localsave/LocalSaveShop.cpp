/*
 * Keeps the two viewing times as text and turns them back into dates on request.
 */
#include "api/localsave/LocalSaveShop.h"

#include "core/corelib/DateTimeUtil.h"

namespace
{
// Writing and reading share this pattern; after a change, times already stored would no longer
// match it.
constexpr const char* format = "yyyy/MM/dd HH:mm:ss";
}

DateTime LocalSaveShop::productShowAt() const
{
    return DateTimeUtil::StringToDateTime(productShow, format);
}

DateTime LocalSaveShop::itemShowAt() const
{
    return DateTimeUtil::StringToDateTime(itemShow, format);
}

void LocalSaveShop::SetShowAt(DateTime date, bool isProduct)
{
    (isProduct ? productShow : itemShow) = date.Format(format);
    Save();
}
