#include "engine/http/Http.h"

#include <curl/curl.h>
#include <pthread.h>
#include <strings.h>

#include <algorithm>
#include <atomic>
#include <chrono>
#include <condition_variable>
#include <csignal>
#include <deque>
#include <mutex>
#include <thread>

#include "engine/base/Error.h"
#include "engine/content/Content.h"
#include "engine/time/Clock.h"
#include "engine/values/Format.h"

namespace Engine {

/// What a request and the worker share. The worker writes the answer, then `finished`; nobody reads it earlier.
struct HttpRequest::Work {
    Settings settings;
    // Set by the request's side and looked at by the worker once a round, so work goes on for a
    // moment after it.
    std::atomic<bool> cancelled = false;
    std::optional<std::chrono::steady_clock::time_point> silentUntil; // the stand-in never answers it

    // Stays 0 until an answer begins, which `ConnectionFailed` relies on.
    int status = 0;
    Bytes body;
    std::vector<std::pair<std::string, std::string>> headers;
    std::string error;

    std::atomic<bool> finished = false;
    std::mutex mutex;
    std::condition_variable wake;

    // The last write to the work: the release store makes all fields written before it visible to
    // a reader whose acquire load finds `finished` set. Nothing may change them afterwards, as the
    // getters take no lock.
    void Finish(std::string withError) {
        error = std::move(withError);
        {
            // The lock is needed although the flag is atomic: without it a thread in `WaitFor`
            // could find the flag unset, miss the notice and only then fall asleep.
            std::lock_guard lock(mutex);
            finished.store(true, std::memory_order_release);
        }
        wake.notify_all();
    }
};

namespace {

using HttpWork = std::shared_ptr<HttpRequest::Work>;

// Compared with all running transfers, not just those of low priority.
constexpr int LowPriorityAtOnce = 12;
// 262144 bytes, summed over all answers of a transfer, as the count isn't reset at a redirect.
constexpr size_t LargestHeaders = 256 << 10;
constexpr long MostRedirects = 10;

// The sizes are compared first, since `strncasecmp` gets one length for both and a view needn't
// end in a null.
bool SameHeaderName(std::string_view a, std::string_view b) {
    return a.size() == b.size() && strncasecmp(a.data(), b.data(), a.size()) == 0;
}

bool HasScheme(std::string_view address, std::string_view scheme) {
    return address.size() >= scheme.size() && SameHeaderName(address.substr(0, scheme.size()), scheme);
}

// Text of blanks alone gives an empty view; otherwise " a b\r\n" gives "a b", with the inner blank
// kept.
std::string_view WithoutBlanks(std::string_view text) {
    constexpr std::string_view blanks = " \t\r\n";
    size_t start = text.find_first_not_of(blanks);
    return start == std::string_view::npos ? "" : text.substr(start, text.find_last_not_of(blanks) + 1 - start);
}

/// A request on its way through curl.
class Transfer {
public:
    Transfer(HttpWork work, const std::string& certificates) : work(std::move(work)), easy(curl_easy_init()) {
        // The parameter `work` is empty by now, as the member of the same name has taken it over.
        auto& settings = this->work->settings;
        curl_easy_setopt(easy, CURLOPT_URL, settings.address.c_str());
        curl_easy_setopt(easy, CURLOPT_PRIVATE, this);
        curl_easy_setopt(easy, CURLOPT_ERRORBUFFER, errorText);
        // Keeps curl from using signals for its timeouts, which would hit the whole process and
        // not just this thread.
        curl_easy_setopt(easy, CURLOPT_NOSIGNAL, 1L);
        curl_easy_setopt(easy, CURLOPT_QUICK_EXIT, 1L); // a name that is still being looked up holds nobody back
        curl_easy_setopt(easy, CURLOPT_TCP_KEEPALIVE, 1L);
        // Refuses an answer by the length it states; `TakeBody` counts the bytes that really
        // arrive.
        curl_easy_setopt(easy, CURLOPT_MAXFILESIZE_LARGE, static_cast<curl_off_t>(settings.largestAnswer));
        // Covers the whole transfer. To curl 0 means no limit, and negative values become 0.
        curl_easy_setopt(easy, CURLOPT_TIMEOUT, static_cast<long>(std::max(0, settings.timeoutSeconds)));

        // curl knows other protocols too, such as file, which an address must not reach through
        // here.
        curl_easy_setopt(easy, CURLOPT_PROTOCOLS_STR, "http,https");
        curl_easy_setopt(easy, CURLOPT_FOLLOWLOCATION, 1L);
        curl_easy_setopt(easy, CURLOPT_MAXREDIRS, MostRedirects);
        if (!certificates.empty()) curl_easy_setopt(easy, CURLOPT_CAINFO, certificates.c_str());

        // Without this curl would wait for the body that the answer's Content-Length speaks of.
        if (settings.method == "HEAD") curl_easy_setopt(easy, CURLOPT_NOBODY, 1L);
        if (settings.method == "POST") {
            curl_easy_setopt(easy, CURLOPT_POST, 1L);
            curl_easy_setopt(easy, CURLOPT_POSTFIELDSIZE_LARGE, static_cast<curl_off_t>(settings.body.size()));
            // curl keeps this pointer and copies nothing, so the body must stay as it is in the
            // shared work until the transfer is gone.
            curl_easy_setopt(easy, CURLOPT_POSTFIELDS, reinterpret_cast<const char*>(settings.body.data()));
        }
        AddHeaders();

        // The body stays as it was sent: whoever asks for a packed answer in a header has to
        // unpack it.
        curl_easy_setopt(easy, CURLOPT_HTTP_CONTENT_DECODING, 0L);
        curl_easy_setopt(easy, CURLOPT_HEADERFUNCTION, &Transfer::OnHeader);
        curl_easy_setopt(easy, CURLOPT_HEADERDATA, this);
        curl_easy_setopt(easy, CURLOPT_WRITEFUNCTION, &Transfer::OnBody);
        curl_easy_setopt(easy, CURLOPT_WRITEDATA, this);
    }
    ~Transfer() {
        // The header list goes second, because the handle refers to it until its cleanup.
        curl_easy_cleanup(easy);
        curl_slist_free_all(headers);
    }
    // curl holds the address of this object and of its error buffer, so it must stay where it is;
    // `running` therefore keeps pointers.
    Transfer(const Transfer&) = delete;
    Transfer& operator=(const Transfer&) = delete;

    void Finish(CURLcode result) {
        // To curl a 404 is a success. Here its error becomes "404 Not Found", while status and
        // body stay readable.
        if (result == CURLE_OK) return work->Finish(work->status >= 400 ? statusText : "");
        // When `TakeBody` refuses bytes, curl reports just a write error; the flag keeps the real
        // reason.
        if (tooLarge || result == CURLE_FILESIZE_EXCEEDED)
            return Fail("the answer is larger than " + std::to_string(work->settings.largestAnswer) + " bytes");
        Fail(errorText[0] ? errorText : curl_easy_strerror(result));
    }
    /// Half an answer is none, unless the caller can go on from there.
    void Fail(std::string error) {
        if (!work->settings.keepsPartialBody) work->body = {};
        work->Finish(std::move(error));
    }

    const HttpWork work;
    CURL* const easy;

private:
    void AddHeaders() {
        bool hasType = false;
        for (auto& [name, value] : work->settings.headers) {
            hasType |= SameHeaderName(name, "Content-Type");
            // An empty value needs a semicolon, or curl leaves the header out.
            headers = curl_slist_append(headers, (value.empty() ? name + ";" : name + ": " + value).c_str());
        }
        // curl would name a type of its own, and wait for a "100 Continue" that few servers send.
        if (!hasType) headers = curl_slist_append(headers, "Content-Type:");
        headers = curl_slist_append(headers, "Expect:");
        curl_easy_setopt(easy, CURLOPT_HTTPHEADER, headers);
    }

    // curl calls this once for each header line. A return value other than the size given makes it
    // break the transfer off.
    static size_t OnHeader(char* text, size_t, size_t size, void* self) {
        return static_cast<Transfer*>(self)->TakeHeader(WithoutBlanks({text, size})) ? size : 0;
    }
    bool TakeHeader(std::string_view line) {
        headerBytes += line.size();
        if (headerBytes > LargestHeaders) return false;

        if (line.starts_with("HTTP/")) { // an answer begins, perhaps after a redirect
            // Drops the headers of the answer that redirected here, so only those of the last one
            // remain.
            work->headers.clear();
            long status = 0;
            curl_easy_getinfo(easy, CURLINFO_RESPONSE_CODE, &status);
            size_t blank = line.find(' ');
            // "HTTP/1.1 404 Not Found" leaves "404 Not Found".
            statusText = line.substr(blank == std::string_view::npos ? 0 : blank + 1);
            work->status = static_cast<int>(status);
            // What was encrypted once stays so: a redirect from here may only lead to https.
            const char* address = nullptr;
            curl_easy_getinfo(easy, CURLINFO_EFFECTIVE_URL, &address);
            bool encrypted = address && HasScheme(address, "https:");
            // Set while the headers come in, before curl follows a redirect. A chain from http to
            // https may go on to https, but not back to http.
            curl_easy_setopt(easy, CURLOPT_REDIR_PROTOCOLS_STR, encrypted ? "https" : "http,https");
        } else if (size_t colon = line.find(':'); colon != std::string_view::npos) {
            // Only the first colon divides: "Date: 10:30" gives "Date" and "10:30". Lines without
            // one, such as the blank line at the end, are passed over.
            work->headers.emplace_back(line.substr(0, colon), WithoutBlanks(line.substr(colon + 1)));
        }
        return true;
    }

    static size_t OnBody(char* bytes, size_t, size_t size, void* self) {
        return static_cast<Transfer*>(self)->TakeBody(bytes, size) ? size : 0;
    }
    bool TakeBody(const char* bytes, size_t size) {
        // The body never exceeds the limit, so the subtraction can't wrap, as a sum of sizes
        // might. With a limit of 100 and 60 bytes held, 40 more are taken and 41 refused.
        if (size > work->settings.largestAnswer - work->body.size()) return !(tooLarge = true);
        work->body.insert(work->body.end(), bytes, bytes + size);
        return true;
    }

    curl_slist* headers = nullptr;
    char errorText[CURL_ERROR_SIZE] = "";
    std::string statusText;
    size_t headerBytes = 0;
    bool tooLarge = false;
};

/// The one thread on which all requests run. It starts with the first of them.
class HttpWorker {
public:
    static HttpWorker& Get() {
        static HttpWorker worker;
        return worker;
    }

    void Add(HttpWork work) {
        {
            std::lock_guard lock(mutex);
            if (!closed) {
                // Also true after `Shutdown` has moved the thread out, so work that comes after
                // `Open` starts a new one.
                if (!thread.joinable()) thread = std::thread([this] { Run(); });
                arrived.push_back(std::move(work));
            }
        }
        // Still holds the work only if the queue was closed, since `push_back` would have moved it
        // away. It is finished here, outside the lock.
        if (work)
            work->Finish("the program is ending");
        else
            Wake();
    }
    // curl allows this from any thread and remembers it, so a wake-up that comes just before the
    // poll isn't lost.
    void Wake() { curl_multi_wakeup(multi); }

    void Shutdown() {
        std::thread ending;
        {
            std::lock_guard lock(mutex);
            closed = true;
            // Moved out under the lock but joined without it, since the worker takes the same lock
            // to see `closed`. A second call finds nothing to join.
            ending = std::move(thread);
        }
        Wake();
        if (ending.joinable()) ending.join();
    }
    void Open() {
        std::lock_guard lock(mutex);
        closed = false;
    }

    void SetCertificates(std::string file) {
        std::lock_guard lock(mutex);
        certificates = std::move(file);
    }

    // 0 means no network; other values aren't told apart here.
    std::atomic<int> reachability = 2;

private:
    HttpWorker() {
        // Before this object is complete, so that what curl cleans up at the program's end goes after it.
        curl_global_init(CURL_GLOBAL_ALL);
        multi = curl_multi_init();
    }
    ~HttpWorker() {
        // The thread must have ended before the multi handle it works with is freed.
        Shutdown();
        curl_multi_cleanup(multi);
    }

    void Run() {
        // Writing to a line that the other side has closed must not end the program.
        sigset_t signals;
        sigemptyset(&signals);
        sigaddset(&signals, SIGPIPE);
        pthread_sigmask(SIG_BLOCK, &signals, nullptr);

        // Dropped requests end before waiting ones start, so the places they leave are filled in
        // the same round.
        while (Collect()) {
            EndDroppedOnes();
            StartWaitingOnes();
            int count = 0;
            curl_multi_perform(multi, &count);
            // After a finished transfer the loop goes round without sleeping, so a waiting request
            // can take its place. Silent requests have no connection that could end the poll, so
            // their deadlines are checked about every 100 ms; otherwise it may sleep for a minute
            // unless curl or `Wake` ends it.
            if (!FinishDoneOnes()) curl_multi_poll(multi, nullptr, 0, silent.empty() ? 60'000 : 100, nullptr);
        }
        // `arrived` needs no look: the last `Collect` emptied it under the lock under which it
        // read `closed`, and `Add` puts nothing in while that is set.
        for (auto& transfer : running) transfer->Fail("the program is ending");
        for (auto& work : waiting) work->Finish("the program is ending");
        for (auto& work : silent) work->Finish("the program is ending");
        silent.clear();
        while (!running.empty()) Drop(running.size() - 1);
        waiting.clear();
    }

    /// False when the worker shall end.
    bool Collect() {
        std::lock_guard lock(mutex);
        // Others pass those of low priority.
        auto isLow = [](const HttpWork& work) { return work->settings.lowPriority; };
        for (auto& work : arrived) {
            // Keeps the queue in two parts, each in order of arrival: with A, B and a low L
            // waiting, a normal C goes between B and L.
            auto place = isLow(work) ? waiting.end() : std::find_if(waiting.begin(), waiting.end(), isLow);
            waiting.insert(place, std::move(work));
        }
        arrived.clear();
        return !closed;
    }

    void EndDroppedOnes() {
        bool noNetwork = reachability == 0;
        std::erase_if(silent, [noNetwork](const HttpWork& work) {
            const bool timedOut = std::chrono::steady_clock::now() >= *work->silentUntil;
            if (timedOut || noNetwork || work->cancelled)
                work->Finish(timedOut ? "timed out" : noNetwork ? "no network" : "cancelled");
            // `finished` marks the entries that go, so the answer is complete before the list lets
            // go of the work.
            return work->finished.load();
        });
        // Goes backwards, because `Drop` moves the later entries down by one; those have been
        // looked at already.
        for (size_t i = running.size(); i-- > 0;)
            if (running[i]->work->cancelled || noNetwork) {
                // Before `Drop`, which destroys the transfer.
                running[i]->Fail(noNetwork ? "no network" : "cancelled");
                Drop(i);
            }
    }

    void StartWaitingOnes() {
        while (!waiting.empty()) {
            HttpWork work = waiting.front();
            // Those of low priority stand last, so leaving at the first of them holds back no
            // other kind. A cancelled one is let through to be ended.
            if (work->settings.lowPriority && running.size() >= LowPriorityAtOnce && !work->cancelled) return;
            waiting.pop_front();
            if (work->cancelled) {
                work->Finish("cancelled");
            } else if (HasScheme(work->settings.address, "content:")) {
                // Comes before the check of the network, which content doesn't need. The file is
                // read on this thread, so transfers wait meanwhile.
                ReadContent(*work);
            } else if (reachability == 0) {
                work->Finish("no network");
            } else if (work->silentUntil) {
                // Kept apart from `running`, as no curl handle belongs to it; `EndDroppedOnes`
                // ends it.
                silent.push_back(std::move(work));
            } else {
                // Copied under the lock, as another thread may set a new file. That one counts for
                // transfers started later.
                std::string trusted;
                {
                    std::lock_guard lock(mutex);
                    trusted = certificates;
                }
                running.push_back(std::make_unique<Transfer>(std::move(work), trusted));
                curl_multi_add_handle(multi, running.back()->easy);
            }
        }
    }

    /// Whether there were any: others may start in their place.
    bool FinishDoneOnes() {
        bool any = false;
        int left = 0;
        while (CURLMsg* message = curl_multi_info_read(multi, &left)) {
            if (message->msg != CURLMSG_DONE) continue;
            // Copied out, because the message is no longer valid once `Drop` removes its handle.
            CURLcode result = message->data.result;
            // Finds one each time, since the handles in `multi` are those of the transfers in
            // `running`.
            auto found = std::find_if(running.begin(), running.end(),
                                      [&](auto& transfer) { return transfer->easy == message->easy_handle; });
            (*found)->Finish(result);
            Drop(static_cast<size_t>(found - running.begin()));
            any = true;
        }
        return any;
    }

    void Drop(size_t index) {
        // A handle has to leave the multi handle before the transfer's destructor cleans it up.
        curl_multi_remove_handle(multi, running[index]->easy);
        running.erase(running.begin() + static_cast<std::ptrdiff_t>(index));
    }

    void ReadContent(HttpRequest::Work& work) {
        // "content:maps/a" asks for "maps/a".
        std::string_view path = std::string_view(work.settings.address).substr(std::string_view("content:").size());
        std::optional<Bytes> file;
        try {
            file = Content::Read(path);
        } catch (const std::exception& error) {
            return work.Finish(error.what());
        }
        if (file && file->size() > work.settings.largestAnswer)
            return work.Finish("the file is larger than " + std::to_string(work.settings.largestAnswer) + " bytes");
        // The statuses a server would give, so callers needn't treat content differently. A read
        // that throws leaves 0 and so counts as a failed connection.
        work.status = file ? 200 : 404;
        if (file) work.body = std::move(*file);
        work.headers.emplace_back("Content-Length", std::to_string(work.body.size()));
        work.Finish(file ? "" : "404 the content pack has no " + std::string(path));
    }

    // Needs no lock: the worker's thread alone drives it, and others just call the wake-up, which
    // curl permits.
    CURLM* multi = nullptr;

    std::mutex mutex; // guards what follows
    std::thread thread;
    bool closed = false;
    std::vector<HttpWork> arrived;
    std::string certificates;

    // The worker's own.
    std::deque<HttpWork> waiting;
    std::vector<HttpWork> silent;
    std::vector<std::unique_ptr<Transfer>> running;
};

struct StandIn {
    std::mutex mutex;
    std::function<Http::StandInReply(const std::string&, const Bytes&)> answer;
};

StandIn& TheStandIn() {
    static StandIn& standIn = *new StandIn; // workers may outlive every static
    return standIn;
}

// Runs on the thread that calls `Start`, so the request is finished before it is returned, unless
// the reply is silent and steps aren't fixed.
void AskStandIn(HttpWork work, const Http::Address& address) {
    std::unique_lock lock(TheStandIn().mutex);
    const auto answer = TheStandIn().answer;
    lock.unlock();
    if (!answer) return work->Finish("there is no host " + address.host);

    Http::StandInReply reply = answer(address.path, work->settings.body);
    // Ends at once, so a run with fixed steps doesn't depend on how long the machine's clock takes
    // to reach the timeout.
    if (reply.silent && Clock::HasFixedSteps()) return work->Finish("timed out");
    if (reply.silent) {
        const int seconds = work->settings.timeoutSeconds;
        // A timeout of 0 or less becomes the latest time there is, so only cancelling, a lost
        // network or the worker's end finishes the request.
        work->silentUntil = seconds > 0 ? std::chrono::steady_clock::now() + std::chrono::seconds(seconds)
                                        : std::chrono::steady_clock::time_point::max();
        return HttpWorker::Get().Add(std::move(work));
    }
    if (reply.body.size() > work->settings.largestAnswer) return work->Finish("the answer is too large");
    work->status = reply.status;
    work->body = std::move(reply.body);
    work->headers.emplace_back("Content-Length", std::to_string(work->body.size()));
    work->Finish(reply.status < 400 ? "" : std::to_string(reply.status) + " for " + address.path);
}

/// Why a request can't be sent at all, or "".
std::string WhatIsWrongWith(const HttpRequest::Settings& settings) {
    auto& address = settings.address;
    if (!HasScheme(address, "http://") && !HasScheme(address, "https://") && !HasScheme(address, "content:"))
        return "only http and https addresses can be asked";
    if (settings.method != "GET" && settings.method != "POST" && settings.method != "HEAD")
        return "the method must be GET, POST or HEAD";
    // The length of 3 is given because the view would otherwise stop before the null. A line break
    // would start another header, and a null would cut the text short at `c_str()`.
    for (auto& [name, value] : settings.headers)
        if (name.empty() || (name + value).find_first_of(std::string_view("\r\n\0", 3)) != std::string::npos)
            return "a header has no name or holds a line break";
    return {};
}

}

std::shared_ptr<HttpRequest> HttpRequest::Start(Settings settings) {
    auto work = std::make_shared<Work>();
    work->settings = std::move(settings);
    std::shared_ptr<HttpRequest> request(new HttpRequest(work));
    // Nothing is thrown for a request that can't be sent: the caller gets one that is already
    // finished, with the reason in `Error`.
    if (std::string wrong = WhatIsWrongWith(work->settings); !wrong.empty())
        work->Finish(wrong);
    else if (Http::Reachability() == 0 && !HasScheme(work->settings.address, "content:"))
        work->Finish("no network");
    else if (const auto address = Http::Address::Parse(work->settings.address);
             address && address->host.ends_with(Http::ReservedEnding))
        AskStandIn(std::move(work), *address);
    else
        HttpWorker::Get().Add(std::move(work));
    return request;
}

HttpRequest::HttpRequest(std::shared_ptr<Work> work) : work(std::move(work)) {}
// Letting go of a request cancels it. The worker holds its own share of the work, so it can still
// end it in peace.
HttpRequest::~HttpRequest() { Cancel(); }

bool HttpRequest::Finished() const { return work->finished.load(std::memory_order_acquire); }

// True at once if it has finished already, false if the time runs out first; the request goes on
// then.
bool HttpRequest::WaitFor(int milliseconds) const {
    std::unique_lock lock(work->mutex);
    return work->wake.wait_for(lock, std::chrono::milliseconds(milliseconds), [&] { return Finished(); });
}

// Doesn't wait for the end. An answer that completes before the worker sees the flag still counts.
void HttpRequest::Cancel() {
    if (Finished()) return;
    work->cancelled = true;
    HttpWorker::Get().Wake();
}

int HttpRequest::Status() const { return Finished() ? work->status : 0; }

// Until the end this refers to a shared empty body, so no caller reads one that the worker is
// still filling.
const Bytes& HttpRequest::Body() const {
    static const Bytes none;
    return Finished() ? work->body : none;
}

std::string HttpRequest::BodyText() const { return std::string(Body().begin(), Body().end()); }

const std::string& HttpRequest::Error() const {
    static const std::string none;
    return Finished() ? work->error : none;
}

// True for whatever ended before a status came, refused settings and a missing network included.
// An answer that broke off halfway keeps its status, so there only `Error` tells.
bool HttpRequest::ConnectionFailed() const { return Finished() && work->status == 0; }

// The first match counts, whatever its case. A header that is missing and one that is empty both
// give "".
std::string HttpRequest::Header(std::string_view name) const {
    for (auto& [key, value] : Headers())
        if (SameHeaderName(key, name)) return value;
    return {};
}

const std::vector<std::pair<std::string, std::string>>& HttpRequest::Headers() const {
    static const std::vector<std::pair<std::string, std::string>> none;
    return Finished() ? work->headers : none;
}

bool HttpRequest::HasHeaders() const { return !Headers().empty(); }

namespace Http {

void Shutdown() { HttpWorker::Get().Shutdown(); }
void Open() { HttpWorker::Get().Open(); }

int Reachability() { return HttpWorker::Get().reachability; }
void SetReachability(int value) {
    HttpWorker::Get().reachability = value;
    // Only a lost network needs a wake-up, to end running transfers. Requests it has ended aren't
    // taken up again when it returns.
    if (value == 0) HttpWorker::Get().Wake();
}

void SetStandIn(std::function<StandInReply(const std::string& path, const Bytes& body)> answer) {
    std::lock_guard lock(TheStandIn().mutex);
    TheStandIn().answer = std::move(answer);
}

std::optional<Address> Address::Parse(const std::string& text) {
    const std::unique_ptr<CURLU, decltype(&curl_url_cleanup)> url(curl_url(), &curl_url_cleanup);
    // `c_str()` would stop at the null, and only the front of the text would be judged.
    if (text.find('\0') != std::string::npos) return std::nullopt;
    // The flag lets through schemes that curl can't transfer, so that any well-formed address can
    // be taken apart.
    if (curl_url_set(url.get(), CURLUPART_URL, text.c_str(), CURLU_NON_SUPPORT_SCHEME) != CURLUE_OK)
        return std::nullopt;
    const auto part = [&url](CURLUPart which) {
        char* found = nullptr;
        curl_url_get(url.get(), which, &found, 0);
        // The text belongs to curl and has to go back through `curl_free`. A part that the address
        // lacks stays null and becomes "".
        const std::unique_ptr<char, decltype(&curl_free)> owned(found, &curl_free);
        return std::string(found ? found : "");
    };
    // Scheme and host don't depend on case, so they are lowered for comparisons such as the one
    // with the reserved ending. Path and query stay as they are.
    return Address{ToLower(part(CURLUPART_SCHEME)), ToLower(part(CURLUPART_HOST)), part(CURLUPART_PATH),
                   part(CURLUPART_QUERY)};
}

std::string EscapeForUrl(std::string_view text) {
    if (text.empty()) return {}; // to libcurl, a length of 0 means "up to the first null"
    // "a b&c" becomes "a%20b%26c". A slash is escaped too, so this is for single parts and not for
    // a whole address.
    const std::unique_ptr<char, decltype(&curl_free)> escaped(
        curl_easy_escape(nullptr, text.data(), static_cast<int>(text.size())), &curl_free);
    if (!escaped) throw ArgumentError("the text is too long for an address");
    return escaped.get();
}

void SetTrustedCertificates(std::string file) { HttpWorker::Get().SetCertificates(std::move(file)); }

}

}
