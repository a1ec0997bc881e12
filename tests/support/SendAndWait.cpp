/*
 * Sends a request with a curl handle that each thread keeps for itself, waits, and turns the
 * outcome into a response.
 */
#include "tests/support/SendAndWait.h"

#include <curl/curl.h>

HttpResponse SendAndWait(const HttpRequest& request)
{
    // It keeps its connection for the next request.
    static thread_local const std::unique_ptr<CURL, decltype(&curl_easy_cleanup)> handle(curl_easy_init(),
                                                                                         curl_easy_cleanup);
    CURL* easy = handle.get();
    // Drops the options of the last call, among them pointers to its freed headers and its body,
    // but leaves the connection open.
    curl_easy_reset(easy);
    const auto set = [easy](CURLoption option, auto value) { curl_easy_setopt(easy, option, value); };
    set(CURLOPT_URL, request.url.c_str());
    set(CURLOPT_PATH_AS_IS, 1L);
    set(CURLOPT_NOPROXY, "*");
    set(CURLOPT_NOSIGNAL, 1L);
    set(CURLOPT_TIMEOUT_MS, std::lround(request.timeout * 1000));
    // curl does not copy the body, which therefore has to outlive the transfer. The explicit size
    // lets it contain zero bytes.
    if (request.method == HttpMethod::Post)
    {
        set(CURLOPT_POSTFIELDSIZE_LARGE, static_cast<curl_off_t>(request.body.size()));
        set(CURLOPT_POSTFIELDS, request.body.data());
    }
    // The empty header keeps curl from asking for leave before it sends a larger body.
    curl_slist* headers = curl_slist_append(nullptr, "Expect:");
    for (const std::string& header : request.headers)
        headers = curl_slist_append(headers, header.c_str());
    set(CURLOPT_HTTPHEADER, headers);
    HttpResponse response;
    set(CURLOPT_WRITEDATA, &response.body);
    set(
        CURLOPT_WRITEFUNCTION, +[](char* bytes, std::size_t size, std::size_t count, std::string* body)
                               { return body->append(bytes, size * count), count; });

    response.isNetworkError = curl_easy_perform(easy) != CURLE_OK;
    long status = 0;
    curl_easy_getinfo(easy, CURLINFO_RESPONSE_CODE, &status);
    // An answer that was cut may already have brought a status such as 200, which must not count.
    response.status = response.isNetworkError ? 0 : static_cast<int>(status);
    curl_slist_free_all(headers);
    return response;
}
