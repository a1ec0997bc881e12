/*
 * Sends HTTP requests on one network thread that drives a curl multi handle. Http::Send puts a
 * Transfer into the order list and waits for its completion; the thread collects orders, runs the
 * transfers, fills in the response and posts the completion back to the main thread. Cancelling
 * sends an abort order the same way, so curl's handles are used by that thread alone while it
 * runs. Only the order list, under its mutex, and a few atomics are shared. Transfers into files
 * queue for a limited number of places, others begin at once.
 */
#include "engine/base/Http.h"

#include "engine/base/Worker.h"

#include <curl/curl.h>
#include <deque>
#include <fcntl.h>
#include <ifaddrs.h>
#include <mutex>
#include <net/if.h>
#include <thread>
#include <unistd.h>

namespace engine
{

namespace
{

// More side by side is no faster, and small servers have few threads.
constexpr int MaxFileTransfers = 16;
// Atomic because the network thread reads it while others may set it. A higher value takes effect
// when that thread next looks at its queue.
std::atomic<int> fileTransfersAtOnce = MaxFileTransfers;

/// The file that a transfer makes.
class TargetFile
{
public:
    explicit TargetFile(std::string path) : _path(std::move(path)) {}
    ~TargetFile() { Close(); }

    bool Open()
    {
        const auto open = [this] { return ::open(_path.c_str(), O_WRONLY | O_CREAT | O_TRUNC | O_CLOEXEC, 0644); };
        _file = open();
        // Only a missing directory is worth a second try. An error in making it is ignored,
        // because the second open then fails and leaves its own errno.
        if (_file < 0 && errno == ENOENT)
        {
            std::error_code ignored;
            std::filesystem::create_directories(std::filesystem::path(_path).parent_path(), ignored);
            _file = open();
        }
        // Remembers that this object has opened the file, so that Remove never deletes one that it
        // could not open.
        _made = _made || _file >= 0;
        return _file >= 0;
    }
    bool IsOpen() const { return _file >= 0; }

    bool Write(const char* bytes, std::size_t count)
    {
        // write may take fewer bytes than offered or be interrupted by a signal, so it goes on
        // until all are out.
        while (count > 0)
        {
            const ssize_t written = write(_file, bytes, count);
            if (written < 0 && errno == EINTR)
                continue;
            if (written <= 0)
                return false;
            bytes += written;
            count -= static_cast<std::size_t>(written);
        }
        return true;
    }

    // The descriptor is given up before the result is known, so it is closed once at most. Closing
    // what is not open succeeds.
    bool Close() { return _file < 0 || close(std::exchange(_file, -1)) == 0; }

    void Remove()
    {
        Close();
        if (std::exchange(_made, false))
            unlink(_path.c_str());
    }

private:
    std::string _path;
    int _file = -1;
    bool _made = false;
};

/// The main thread makes it and reads the response after `done`; in between it belongs to the network thread.
struct Transfer
{
    // The parameter has been moved from by the time the file is made, hence this->request. It
    // works because the member request is declared before file.
    explicit Transfer(HttpRequest request) : request(std::move(request)), file(this->request.targetFile) {}

    HttpRequest request;
    HttpResponse response;
    Completion<> done;

    CURL* easy = nullptr;
    curl_slist* headers = nullptr;
    TargetFile file;
    std::string fileError;

    bool GoesToFile() const { return !request.targetFile.empty(); }

    // Receives the body piece by piece. The first piece fetches the status, because that decides
    // where the body goes: the body of a response that is not good stays in memory even if a
    // target file was named, so the file is not touched.
    std::size_t Take(const char* bytes, std::size_t count)
    {
        if (response.status == 0)
            ReadStatus();
        response.received += static_cast<std::int64_t>(count);
        if (!GoesToFile() || !response.IsGood())
            response.body.append(bytes, count);
        else if ((!file.IsOpen() && !file.Open()) || !file.Write(bytes, count))
        {
            FileFailed();
            return CURL_WRITEFUNC_ERROR;
        }
        return count;
    }

    void ReadStatus()
    {
        long status = 0;
        curl_easy_getinfo(easy, CURLINFO_RESPONSE_CODE, &status);
        response.status = static_cast<int>(status);
    }

    // Has to run right after the call that failed, before anything else changes errno.
    void FileFailed() { fileError = fmt::format("cannot write {}: {}", request.targetFile, std::strerror(errno)); }

    void Finish(CURLcode result)
    {
        ReadStatus();
        if (result == CURLE_OK && GoesToFile() && response.IsGood())
        {
            // An empty body never reaches Take, so the file is made here. The result of closing
            // counts as well, since some write errors show only then.
            const bool written = (file.IsOpen() || file.Open()) && file.Close();
            if (!written)
                FileFailed();
        }
        // Goes before curl's own text, which would say only that the write callback had failed.
        if (!fileError.empty())
            response.errorText = fileError;
        else if (result != CURLE_OK)
            response.errorText = curl_easy_strerror(result);
        response.isNetworkError = !response.errorText.empty();
        // An answer with an error status is still an answer: it gets a text, but isNetworkError
        // stays false.
        if (!response.isNetworkError && response.status >= 400)
            response.errorText = fmt::format("HTTP status {}", response.status);
        if (response.isNetworkError)
            file.Remove();
    }
};

using TransferPtr = std::shared_ptr<Transfer>;

/// Loopback addresses never go through a proxy.
std::string NoProxyHosts()
{
    std::string hosts = "localhost,127.0.0.1,::1";
    // The first variable that is set wins, and the other is not read.
    for (const char* name : {"no_proxy", "NO_PROXY"})
        if (const char* more = std::getenv(name))
            return hosts + "," + more;
    return hosts;
}

class Network
{
public:
    Network()
    {
        PostToMain([] {}); // what is posted to has to outlive this thread
        curl_global_init(CURL_GLOBAL_DEFAULT);
        _multi = curl_multi_init();
        // Started last, when everything that Run uses is ready.
        _thread = std::thread([this] { Run(); });
    }

    ~Network()
    {
        // The flag comes before the wakeup, so the thread sees it on waking instead of sleeping
        // on. The handles are freed only after the join, when nobody else can use them.
        _stopping = true;
        curl_multi_wakeup(_multi);
        _thread.join();
        for (CURL* easy : _idle)
            curl_easy_cleanup(easy);
        curl_multi_cleanup(_multi);
    }

    void Start(TransferPtr transfer) { Give({std::move(transfer), false}); }
    void Abort(TransferPtr transfer) { Give({std::move(transfer), true}); }

private:
    struct Order
    {
        TransferPtr transfer;
        bool abort;
    };

    void Give(Order order)
    {
        // An order that finds others waiting need not wake the thread, as the first of them has
        // done so. The wakeup may come before the push, because FollowOrders cannot pass the lock
        // until the order is in.
        const std::scoped_lock lock(_mutex);
        if (_orders.empty())
            curl_multi_wakeup(_multi);
        _orders.push_back(std::move(order));
    }

    void Run()
    {
        while (!_stopping)
        {
            FollowOrders();
            int running = 0;
            curl_multi_perform(_multi, &running);
            // After a finished transfer it goes round again without sleeping, since BeginWaiting
            // may have added new ones that need a first push. Otherwise it sleeps until a socket
            // or a wakeup calls, for a minute at most.
            if (!FinishDone())
                curl_multi_poll(_multi, nullptr, 0, 60'000, nullptr);
        }
        // Drop takes the entry out of the map, so the loop starts from the beginning each time.
        while (!_running.empty())
            Drop(_running.begin()->second);
    }

    void FollowOrders()
    {
        std::vector<Order> orders;
        {
            const std::scoped_lock lock(_mutex);
            // Swapped out, so that the lock is not held while the orders are followed. They keep
            // their sequence, which lets an abort find the transfer started before it.
            orders.swap(_orders);
        }
        for (Order& order : orders)
        {
            if (order.abort)
                Drop(order.transfer);
            else if (order.transfer->GoesToFile())
                _waiting.push_back(std::move(order.transfer));
            else
                Begin(std::move(order.transfer));
        }
        BeginWaiting();
    }

    /// Whatever it has come to, also when it was done but nobody had heard of it yet.
    void Drop(TransferPtr transfer)
    {
        // It may be queued, running or finished. In the last case only the file is left to remove,
        // since the sender gets a cancellation and no response.
        std::erase(_waiting, transfer);
        if (transfer->easy)
            End(transfer);
        transfer->file.Remove();
    }

    void BeginWaiting()
    {
        while (_files < fileTransfersAtOnce && !_waiting.empty())
        {
            TransferPtr next = std::move(_waiting.front());
            _waiting.pop_front();
            Begin(std::move(next));
        }
    }

    void Begin(TransferPtr transfer)
    {
        CURL* easy = TakeHandle();
        const HttpRequest& request = transfer->request;
        // curl_easy_setopt is variadic and converts nothing, so each value must already have the
        // type that its option reads; hence the L suffixes.
        const auto set = [easy](CURLoption option, auto value) { curl_easy_setopt(easy, option, value); };
        set(CURLOPT_URL, request.url.c_str());
        set(CURLOPT_PROTOCOLS_STR, "http,https");
        set(CURLOPT_FOLLOWLOCATION, 1L);
        set(CURLOPT_MAXREDIRS, 10L);
        set(CURLOPT_NOSIGNAL, 1L);
        set(CURLOPT_NOPROXY, _noProxy.c_str());
        set(CURLOPT_TIMEOUT_MS, std::lround(request.timeout * 1000));
        set(CURLOPT_BUFFERSIZE, 64L * 1024);
        // curl does not copy this body. It stays valid because _running holds the transfer until
        // End.
        if (request.method == HttpMethod::Post)
        {
            set(CURLOPT_POSTFIELDSIZE_LARGE, static_cast<curl_off_t>(request.body.size()));
            set(CURLOPT_POSTFIELDS, request.body.data());
        }
        // Without this a long body first waits a second for the server's leave.
        transfer->headers = curl_slist_append(nullptr, "Expect:");
        for (const std::string& header : request.headers)
            transfer->headers = curl_slist_append(transfer->headers, header.c_str());
        set(CURLOPT_HTTPHEADER, transfer->headers);

        set(CURLOPT_WRITEDATA, transfer.get());
        set(
            CURLOPT_WRITEFUNCTION, +[](char* bytes, std::size_t size, std::size_t count, void* transfer)
                                   { return static_cast<Transfer*>(transfer)->Take(bytes, size * count); });
        if (request.progress)
        {
            set(CURLOPT_NOPROGRESS, 0L);
            set(CURLOPT_XFERINFODATA, request.progress.get());
            set(
                CURLOPT_XFERINFOFUNCTION,
                +[](void* progress, curl_off_t total, curl_off_t received, curl_off_t, curl_off_t)
                {
                    static_cast<HttpProgress*>(progress)->total = total;
                    static_cast<HttpProgress*>(progress)->received = received;
                    // Any other result would make curl abort the transfer.
                    return 0;
                });
        }

        // A handle set here is what tells Drop that the transfer is running. The count comes next,
        // before the pointer is moved into the map.
        transfer->easy = easy;
        _files += transfer->GoesToFile();
        _running.emplace(easy, std::move(transfer));
        curl_multi_add_handle(_multi, easy);
    }

    /// True when one had come to its end.
    bool FinishDone()
    {
        bool any = false;
        int left = 0;
        while (const CURLMsg* message = curl_multi_info_read(_multi, &left))
        {
            if (message->msg != CURLMSG_DONE)
                continue;
            any = true;
            // A copy, so that the transfer outlives its entry in the map, which End erases.
            TransferPtr transfer = _running.at(message->easy_handle);
            // Comes before End, which resets the handle that the status is read from and makes the
            // message invalid.
            transfer->Finish(message->data.result);
            End(transfer);
            // Posted last: from here on the main thread may read the response, and this thread no
            // longer touches it.
            PostToMain([transfer = std::move(transfer)] { transfer->done.Set(); });
        }
        if (any)
            BeginWaiting();
        return any;
    }

    void End(TransferPtr transfer)
    {
        // The handle leaves the multi handle before its headers are freed, as curl refers to the
        // list until then. The reset clears all options for the next Begin, which gets the handle
        // back from _idle.
        CURL* easy = std::exchange(transfer->easy, nullptr);
        curl_multi_remove_handle(_multi, easy);
        curl_slist_free_all(std::exchange(transfer->headers, nullptr));
        curl_easy_reset(easy);
        _idle.push_back(easy);
        _files -= transfer->GoesToFile();
        _running.erase(easy);
    }

    CURL* TakeHandle()
    {
        if (_idle.empty())
            return curl_easy_init();
        CURL* easy = _idle.back();
        _idle.pop_back();
        return easy;
    }

    CURLM* _multi = nullptr;
    std::atomic<bool> _stopping = false;
    std::mutex _mutex;
    std::vector<Order> _orders;
    // Read once, so later changes to the environment have no effect.
    const std::string _noProxy = NoProxyHosts();

    // For the network thread alone.
    std::unordered_map<CURL*, TransferPtr> _running;
    std::deque<TransferPtr> _waiting;
    std::vector<CURL*> _idle;
    // How many of the running transfers go to files; Begin and End keep it in step with _running.
    int _files = 0;

    std::thread _thread;
};

Network& GetNetwork()
{
    // Made at the first request, which also starts the thread.
    static Network network;
    return network;
}

CancelSource& All()
{
    static CancelSource all;
    return all;
}

} // namespace

float HttpProgress::Fraction() const
{
    // An unknown or empty total gives 0, and the result never exceeds 1: 50 of 200 is 0.25.
    const auto whole = static_cast<double>(total);
    return whole > 0 ? static_cast<float>(std::min(1.0, static_cast<double>(received) / whole)) : 0;
}

Task<HttpResponse> Http::Send(HttpRequest request, CancelToken token)
{
    // A token that is already cancelled ends the task before a transfer exists.
    token.ThrowIfCancelled();
    const OutsideWork work;
    // Joins the caller's token with the common one, so that CancelAll reaches this request too.
    const CancelSource ending{std::move(token), All().Token()};
    const auto transfer = std::make_shared<Transfer>(std::move(request));
    GetNetwork().Start(transfer);
    try
    {
        co_await transfer->done.Wait(ending.Token());
    }
    catch (const Cancelled&)
    {
        // The order shares ownership of the transfer, so it stays alive until the network thread
        // has dropped it, although this task ends now.
        GetNetwork().Abort(transfer);
        throw;
    }
    co_return std::move(transfer->response);
}

void Http::SetFileTransfersAtOnce(int count)
{
    // At least one, or queued file transfers would never begin.
    fileTransfersAtOnce = std::clamp(count, 1, MaxFileTransfers);
}

bool Http::IsReachable()
{
    ifaddrs* interfaces = nullptr;
    if (getifaddrs(&interfaces) != 0)
        return true; // unknown: then the request itself will tell
    bool found = false;
    for (const ifaddrs* one = interfaces; one; one = one->ifa_next)
        found = found || (one->ifa_addr && (one->ifa_flags & IFF_UP) && (one->ifa_flags & IFF_RUNNING));
    freeifaddrs(interfaces);
    return found;
}

void Http::CancelAll()
{
    // The common source is replaced before the old one is cancelled, so a request sent in answer
    // to the cancellation joins the new source.
    std::exchange(All(), {}).Cancel();
}

} // namespace engine
