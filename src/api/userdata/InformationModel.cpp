/*
 * Reads the time texts of news, turning a parse failure into the zero date.
 */
#include "api/userdata/InformationModel.h"

#include "core/util/ParseFailedException.h"
#include "masterdata/DateUtil.h"

DateTime InformationModel::TimeOf(std::string_view text)
try
{
    return DateUtil::StringToDateTime(text);
}
catch (const ParseFailedException&)
{
    return {};
}
