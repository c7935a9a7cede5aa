#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "engine/storage/Files.h"

namespace Engine {

/// One request over the network, off the main thread. Poll `Finished()` each frame, or wait on a worker.
/// Dropping the last owner ends it. Only http and https, checked certificates, no redirect that leaves them or gives up
/// encryption, and `content:` addresses that name files of the content pack. Without a network it fails at once.
class HttpRequest {
public:
    struct Settings {
        std::string address = {};
        std::string method = "GET"; // or "POST", "HEAD"
        Bytes body = {};
        std::vector<std::pair<std::string, std::string>> headers = {};
        int timeoutSeconds = 0; // 0: none
        size_t largestAnswer = 64u << 20;
        bool lowPriority = false;      // pictures and the like: they leave room for others
        bool keepsPartialBody = false; // an answer that broke off has an error, and as its body what has come
    };

    static std::shared_ptr<HttpRequest> Start(Settings settings);
    ~HttpRequest();

    bool Finished() const;
    /// For workers: true when it finished within that time. Shutdown wakes it and counts as an error.
    bool WaitFor(int milliseconds) const;
    void Cancel();

    // Nothing until it is finished. Bytes as they came: gzip stays gzip. An HTTP error sets `Error()` and keeps the
    // body; an answer that broke off, grew too large or came too late has an error and no body.
    int Status() const; // 0 without an answer
    const Bytes& Body() const;
    std::string BodyText() const;
    const std::string& Error() const;                // empty when all went well
    bool ConnectionFailed() const;                   // no answer at all
    std::string Header(std::string_view name) const; // in any letter case; "" when missing
    const std::vector<std::pair<std::string, std::string>>& Headers() const;
    bool HasHeaders() const;

    struct Work;

private:
    explicit HttpRequest(std::shared_ptr<Work> work);
    std::shared_ptr<Work> work;
};

namespace Http {

/// Ends every request and wakes all who wait. The program's end; requests fail from then on until `Open`.
void Shutdown();
void Open();

/// What the device says of the network: 0 none, 1 mobile, 2 local. At 0 running requests fail, and so does each new
/// one.
int Reachability();
void SetReachability(int value);

/// No server has a name with this ending. Requests to one never leave the machine: a stand-in answers them.
inline constexpr std::string_view ReservedEnding = ".invalid";
struct StandInReply {
    int status = 200;
    Bytes body = {};
    bool silent = false; // no answer, until the request times out; with fixed steps that is at once
};
/// It gets the path of the address and the body, on the thread that starts the request. Without one such requests fail.
void SetStandIn(std::function<StandInReply(const std::string& path, const Bytes& body)> answer);

/// The parts of an absolute address, as they are written.
struct Address {
    std::string scheme, host; // in small letters
    std::string path, query;  // the path begins with "/"; the query has no "?"

    /// None for a text that is no absolute address. Any scheme will do.
    static std::optional<Address> Parse(const std::string& text);
};

std::string EscapeForUrl(std::string_view text); // everything but letters, digits and -_.~ as %XX

/// A file of certificates to trust in place of the system's: for a server of one's own. Empty: the system's again.
void SetTrustedCertificates(std::string file);

}

}
