/*
 * Posts one report for a list of downloaded music ids and saves the ids locally once the server
 * has accepted it.
 */
#include "controls/sound/JasracUtil.h"

#include "api/endpoints/LogRequests.h"
#include "api/localsave/LocalSaveDownloadedJasrac.h"
#include "engine/base/Log.h"

Task<> JasracUtil::SendMusicDownloadLog(std::vector<int> downloadMusicIdList)
{
    auto& saved = LocalSaveDownloadedJasrac::Instance();
    LogBgmDownloadPost post;
    post.downloadTime =
        std::chrono::floor<std::chrono::seconds>(std::chrono::system_clock::now().time_since_epoch()).count();
    // The ids 3, 7 and 12 give "3,7,12" and a count of 3.
    post.bgmId = fmt::format("{}", fmt::join(downloadMusicIdList, ","));
    post.bgmNum = static_cast<int>(downloadMusicIdList.size());
    // 1 as long as no ids are saved, 2 afterwards.
    post.type = saved.downloadedIds.empty() ? 1 : 2;

    const auto answer = co_await LogBgmDownloadRequest().Post(post);
    // Throwing here keeps refused ids out of the saved list.
    if (!answer.ok)
        throw std::runtime_error("the server refused the music download report");
    saved.AddDownloadIds(downloadMusicIdList);
    saved.Save();
    LogInfo("Jasrac用のダウンロード数カウント用の通信 bgmId : {}", post.bgmId);
}
