/*
 * Fills informationList from the server's answer to a request, or from a JSON document fetched
 * over HTTP, where a failed fetch becomes an empty string and so ends as an empty list.
 */
#include "home/news/NewsLoader.h"

#include "api/endpoints/NewsRequests.h"
#include "core/util/YarboEnvironment.h"
#include "engine/base/Http.h"
#include "engine/base/Json.h"

Task<> ApiNewsLoader::LoadList()
{
    if (const auto answer = co_await NewsInformationListRequest().Post({}); answer.ok)
        informationList = answer->information;
}

Task<> StaticNewsLoader::LoadList()
{
    informationList = Read(co_await Get(AddressIn(YarboEnvironment::data.staticNewsUrl)));
}

std::string StaticNewsLoader::AddressIn(std::string_view folder)
{
    // The slash is added only where it is needed, so "a/b" and "a/b/" give the same address.
    return fmt::format("{}{}{}", folder, folder.empty() || folder.ends_with('/') ? "" : "/", LIST_FILE_NAME);
}

Task<std::string> StaticNewsLoader::Get(std::string address)
{
    HttpResponse response = co_await Http::Send({.url = std::move(address)});
    co_return response.IsGood() ? std::move(response.body) : std::string();
}

std::vector<InformationModel> StaticNewsLoader::Read(std::string_view document)
{
    ListJson list;
    if (!ReadJson(document, list).empty())
        return {};
    return std::move(list.informationList);
}
