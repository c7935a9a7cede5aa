#pragma once

#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

/// A web server on loopback that answers as a test tells it to. It lives as long as the object.
///
///     LocalServer server;
///     server.On("/prices", {.body = "[1, 2]"});
///     server.On("/gone", {.status = 404, .body = "no such page"});
///     fetch(server.Address("/prices"));
///     EXPECT_EQ(server.Requests()[0].Header("accept-encoding"), "gzip");
class LocalServer {
public:
    using Headers = std::vector<std::pair<std::string, std::string>>;

    struct Request {
        std::string method, path /* with its query */;
        Headers headers;
        std::string body;
        std::string Header(std::string_view name) const; // in any letter case; "" when missing
    };

    enum class Way {
        Whole,
        Chunked,
        Held,   // the first half, and the rest after `GoOn`
        Silent, // nothing at all until the server ends
        CutOff, // the first half, then the line breaks
        Endless // the body again and again, as long as anyone reads
    };
    struct Reply {
        int status = 200;
        std::string body = {};
        Headers headers = {};
        Way way = Way::Whole;
    };
    static Reply Redirect(std::string address, int status = 302);

    enum class Scheme { Http, Https };
    explicit LocalServer(Scheme scheme = Scheme::Http);
    ~LocalServer();
    LocalServer(const LocalServer&) = delete;
    LocalServer& operator=(const LocalServer&) = delete;

    /// Replies to one path, in turn; the last one stays. What no path is set for gets 404.
    void On(std::string path, Reply reply);
    void On(std::string path, std::function<Reply(const Request&)> answer);
    /// Held replies go on, those that come later too.
    void GoOn();

    std::string Address(std::string_view path = "/") const;
    std::vector<Request> Requests() const;
    /// Waits until that many requests have come.
    void WaitForRequests(size_t count) const;

    /// Of a server with https: a file with the certificate that it made for itself.
    const std::string& CertificateFile() const;

private:
    struct State;
    std::unique_ptr<State> state;
};
