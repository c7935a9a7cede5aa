/*
 * Runs a small HTTP/1.1 server on threads inside the test program. One thread accepts connections
 * and gives each its own thread, where `Serve` reads a request, notes it, looks up the reply and
 * writes it in the way the reply asks for, until the line fails or a reply ends it. The test's
 * thread and these threads meet in `State`: its mutex guards the lists and flags, and `changed`
 * wakes those who wait for a request, for `GoOn` or for the end.
 */
#include "support/LocalServer.h"

#include <arpa/inet.h>
#include <openssl/pem.h>
#include <openssl/ssl.h>
#include <openssl/x509v3.h>
#include <strings.h>
#include <sys/socket.h>
#include <unistd.h>

#include <condition_variable>
#include <csignal>
#include <cstdio>
#include <deque>
#include <filesystem>
#include <map>
#include <mutex>
#include <stdexcept>
#include <thread>

namespace {

/// One connection, plain or encrypted. Reading and writing fail once the other side, or the server, has closed it.
class Line {
public:
    // A plain line is open at once. An encrypted one is open only after the handshake, which
    // blocks, so it has to happen on the connection's own thread.
    Line(int socket, SSL_CTX* context) : socket(socket) {
        if (!context) return;
        ssl = SSL_new(context);
        SSL_set_fd(ssl, socket);
        open = SSL_accept(ssl) == 1;
    }
    // Leaves the socket itself open; `State` owns it and closes it when the server ends.
    ~Line() {
        if (ssl) SSL_free(ssl);
    }

    bool Open() const { return open; }

    bool Write(std::string_view text) {
        while (open && !text.empty()) {
            // A pass offers at most 65536 bytes, which fits the `int` of `SSL_write`. Less may be
            // sent, and the loop goes on with what remains.
            int size = static_cast<int>(std::min<size_t>(text.size(), 1 << 16));
            auto sent = ssl ? SSL_write(ssl, text.data(), size)
                            : send(socket, text.data(), static_cast<size_t>(size), MSG_NOSIGNAL);
            if (sent <= 0)
                open = false;
            else
                text.remove_prefix(static_cast<size_t>(sent));
        }
        return open;
    }

    /// Reads until `text` has that many bytes.
    bool ReadUpTo(std::string& text, size_t size) {
        while (open && text.size() < size) ReadSome(text);
        return open;
    }
    // May read past the mark; what came after it stays in `text` for the caller.
    bool ReadUntil(std::string& text, std::string_view mark) {
        while (open && text.find(mark) == std::string::npos) ReadSome(text);
        return open;
    }

private:
    void ReadSome(std::string& text) {
        char buffer[4096];
        // Zero means that the other side has closed the line, and it ends reading just as an error
        // does.
        auto got = ssl ? SSL_read(ssl, buffer, sizeof buffer) : recv(socket, buffer, sizeof buffer, 0);
        if (got <= 0)
            open = false;
        else
            text.append(buffer, static_cast<size_t>(got));
    }

    int socket;
    SSL* ssl = nullptr;
    bool open = true;
};

std::string FindHeader(const LocalServer::Headers& headers, std::string_view name) {
    // Sizes are compared first, so "Content" doesn't match "Content-Length"; the first match wins.
    for (auto& [key, value] : headers)
        if (key.size() == name.size() && strncasecmp(key.data(), name.data(), name.size()) == 0) return value;
    return {};
}

// Returns false if the line ends before the head or the announced body is complete.
bool ReadRequest(Line& line, LocalServer::Request& request) {
    std::string text;
    if (!line.ReadUntil(text, "\r\n\r\n")) return false;
    size_t end = text.find("\r\n\r\n"), at = text.find("\r\n");
    std::string first = text.substr(0, at);
    request.method = first.substr(0, first.find(' '));
    // For "GET /prices?day=1 HTTP/1.1" the spaces are at 3 and 17, so this takes 13 characters
    // from 4 on: "/prices?day=1".
    request.path = first.substr(first.find(' ') + 1, first.rfind(' ') - first.find(' ') - 1);
    // `at` is the end of the line handled last. The last header ends where the blank line's mark
    // begins, so `at` then equals `end`; without headers that is so from the start.
    while (at < end) {
        size_t start = at + 2, colon = text.find(':', start);
        at = text.find("\r\n", start);
        size_t value = text.find_first_not_of(' ', colon + 1);
        request.headers.emplace_back(text.substr(start, colon - start), text.substr(value, at - value));
    }
    // The read that found the end of the head may have brought part of the body along, so only the
    // rest is still to be read. A request without a length counts as complete.
    request.body = text.substr(end + 4);
    std::string length = FindHeader(request.headers, "Content-Length");
    return length.empty() || line.ReadUpTo(request.body, std::stoul(length));
}

// A key and a certificate signed with it, made anew for each server. Only the certificate goes
// into the file, for a client to trust; the key stays in memory.
struct Certificate {
    SSL_CTX* context = SSL_CTX_new(TLS_server_method());
    std::string file;

    Certificate() {
        EVP_PKEY* key = EVP_EC_gen("P-256");
        X509* certificate = X509_new();
        // Versions count from zero, so 2 stands for X.509 v3, which the extension below needs.
        X509_set_version(certificate, 2);
        ASN1_INTEGER_set(X509_get_serialNumber(certificate), 1);
        // Valid from a day ago until a day ahead, so a small difference between clocks does no
        // harm.
        X509_gmtime_adj(X509_getm_notBefore(certificate), -24 * 60 * 60);
        X509_gmtime_adj(X509_getm_notAfter(certificate), 24 * 60 * 60);
        X509_set_pubkey(certificate, key);
        X509_NAME* name = X509_get_subject_name(certificate);
        X509_NAME_add_entry_by_txt(name, "CN", MBSTRING_ASC, reinterpret_cast<const unsigned char*>("localhost"), -1,
                                   -1, 0);
        // Issuer and subject are the same, which makes it self-signed: a client that trusts the
        // file needs no other certificate.
        X509_set_issuer_name(certificate, name);
        // Clients that connect to an IP address look for it among the alternative names; the
        // common name "localhost" wouldn't match 127.0.0.1.
        X509_EXTENSION* address = X509V3_EXT_conf_nid(nullptr, nullptr, NID_subject_alt_name, "IP:127.0.0.1");
        X509_add_ext(certificate, address, -1);
        X509_EXTENSION_free(address);
        // The signature covers all that is set above, so it has to come last.
        X509_sign(certificate, key, EVP_sha256());
        SSL_CTX_use_certificate(context, certificate);
        SSL_CTX_use_PrivateKey(context, key);

        // `mkstemp` replaces the X's in `path` itself with a unique ending, so the name is only
        // known after the call.
        std::string path = (std::filesystem::temp_directory_path() / "local-server-XXXXXX").string();
        FILE* out = fdopen(mkstemp(path.data()), "w");
        PEM_write_X509(out, certificate);
        fclose(out);
        file = path;
        // The context holds its own references to both, so these can go.
        X509_free(certificate);
        EVP_PKEY_free(key);
    }
    ~Certificate() {
        SSL_CTX_free(context);
        unlink(file.c_str());
    }
    Certificate(const Certificate&) = delete;
    Certificate& operator=(const Certificate&) = delete;
};

}

// Listener, port and certificate are set before the accepting thread starts and then only read, so
// they need no lock. The lists and flags below the mutex do, while threads run.
struct LocalServer::State {
    int listener = -1, port = 0;
    std::unique_ptr<Certificate> certificate;
    std::thread accepting;

    mutable std::mutex mutex;
    mutable std::condition_variable changed;
    std::map<std::string, std::deque<std::function<Reply(const Request&)>>> replies;
    std::vector<Request> requests;
    std::vector<int> sockets;
    std::vector<std::thread> threads;
    bool goOn = false, ending = false;

    void Accept() {
        for (;;) {
            int socket = accept(listener, nullptr, nullptr);
            std::lock_guard lock(mutex);
            // `accept` fails once the destructor shuts the listener down. A connection that still
            // slips in after `ending` is set is closed here, because the destructor has already
            // gone through `sockets` and would wait for its thread.
            if (socket < 0 || ending) {
                if (socket >= 0) close(socket);
                return;
            }
            sockets.push_back(socket);
            threads.emplace_back([this, socket] { Serve(socket); });
        }
    }

    void Serve(int socket) {
        Line line(socket, certificate ? certificate->context : nullptr);
        Request request;
        while (line.Open() && ReadRequest(line, request)) {
            if (!Answer(line, ReplyTo(request), request.method == "HEAD")) break;
            // `ReadRequest` appends headers, so those of the last request must be gone.
            request = {};
        }
        // Only shut down, not closed: the number stays in `sockets`, and if it were free again,
        // the destructor could hit another file that got the same number.
        shutdown(socket, SHUT_RDWR);
    }

    Reply ReplyTo(const Request& request) {
        std::function<Reply(const Request&)> answer;
        {
            // The request is noted before it is answered. The function is copied out and called
            // without the lock, so it may use the server itself, for example `On` or `Requests`.
            std::lock_guard lock(mutex);
            requests.push_back(request);
            auto found = replies.find(request.path.substr(0, request.path.find('?')));
            if (found != replies.end()) {
                answer = found->second.front();
                // Replies A and B for one path give A, B, B and so on. `On` adds at least one, so
                // the front exists.
                if (found->second.size() > 1) found->second.pop_front();
            }
        }
        changed.notify_all();
        return answer ? answer(request) : Reply{.status = 404};
    }

    // Takes the flag by reference because it is read again at each wake-up, under the lock.
    void WaitFor(const bool& flag) {
        std::unique_lock lock(mutex);
        changed.wait(lock, [&] { return ending || flag; });
    }

    /// Whether the line stays good for the next request.
    bool Answer(Line& line, const Reply& reply, bool headOnly) {
        if (reply.way == Way::Silent) {
            WaitFor(ending);
            return false;
        }

        std::string head =
            "HTTP/1.1 " + std::to_string(reply.status) + (reply.status < 400 ? " Fine" : " Not Fine") + "\r\n";
        for (auto& [name, value] : reply.headers) head += name + ": " + value + "\r\n";
        // `Held` and `CutOff` announce the whole length. With a body of 10 bytes, `CutOff` sends 5
        // after "Content-Length: 10", so the client can tell that the rest is missing.
        bool counted = reply.way != Way::Chunked && reply.way != Way::Endless;
        if (counted)
            head += "Content-Length: " + std::to_string(reply.body.size()) + "\r\n";
        else
            head += "Transfer-Encoding: chunked\r\n";
        line.Write(head + "\r\n");
        // A HEAD request gets the same headers as a GET, but no body, and doesn't wait for `GoOn`.
        if (headOnly) return true;

        std::string_view body = reply.body;
        std::string_view half = body.substr(0, body.size() / 2), rest = body.substr(body.size() / 2);
        switch (reply.way) {
        case Way::Held:
            line.Write(half);
            WaitFor(goOn);
            return line.Write(rest);
        case Way::CutOff:
            line.Write(half);
            return false;
        case Way::Endless:
            // Ends when a write fails, because the client has gone or the destructor has shut the
            // socket down.
            while (WriteChunk(line, body)) {
            }
            return false;
        case Way::Chunked:
            WriteChunk(line, half);
            WriteChunk(line, rest);
            return line.Write("0\r\n\r\n");
        default:
            return line.Write(body);
        }
    }

    static bool WriteChunk(Line& line, std::string_view text) {
        if (text.empty()) return line.Open(); // an empty chunk would end the body
        char size[32];
        // Chunk sizes are hexadecimal: 26 bytes are announced as "1a".
        snprintf(size, sizeof size, "%zx\r\n", text.size());
        return line.Write(size) && line.Write(text) && line.Write("\r\n");
    }
};

std::string LocalServer::Request::Header(std::string_view name) const { return FindHeader(headers, name); }

LocalServer::Reply LocalServer::Redirect(std::string address, int status) {
    return {.status = status, .headers = {{"Location", std::move(address)}}};
}

LocalServer::LocalServer(Scheme scheme) : state(std::make_unique<State>()) {
    // Writing to a closed encrypted line would end the test program otherwise.
    signal(SIGPIPE, SIG_IGN);
    // Keeps clients that heed this variable from sending loopback requests to a proxy. Like the
    // signal setting, it holds for the whole process and outlasts the server.
    setenv("no_proxy", "127.0.0.1", 1);
    if (scheme == Scheme::Https) state->certificate = std::make_unique<Certificate>();

    sockaddr_in address{};
    address.sin_family = AF_INET;
    address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
    socklen_t size = sizeof address;
    state->listener = socket(AF_INET, SOCK_STREAM, 0);
    // The port in `address` is 0, so the system picks a free one and `getsockname` tells which.
    // Listening starts before the constructor returns, so a test can connect right away.
    if (bind(state->listener, reinterpret_cast<sockaddr*>(&address), size) != 0 || listen(state->listener, 64) != 0 ||
        getsockname(state->listener, reinterpret_cast<sockaddr*>(&address), &size) != 0)
        throw std::runtime_error("no server on loopback");
    state->port = ntohs(address.sin_port);
    state->accepting = std::thread([this] { state->Accept(); });
}

// The order matters. Flag and shutdowns free the threads that wait or read, then the accepting
// thread is joined, as it alone adds to `threads` and `sockets`. After that both lists stay as
// they are and need no lock, and sockets are closed once no thread uses them.
LocalServer::~LocalServer() {
    {
        std::lock_guard lock(state->mutex);
        state->ending = true;
        for (int socket : state->sockets) shutdown(socket, SHUT_RDWR);
    }
    state->changed.notify_all();
    shutdown(state->listener, SHUT_RDWR);
    state->accepting.join();
    for (auto& thread : state->threads) thread.join();
    for (int socket : state->sockets) close(socket);
    close(state->listener);
}

void LocalServer::On(std::string path, Reply reply) {
    On(std::move(path), [reply = std::move(reply)](const Request&) { return reply; });
}

void LocalServer::On(std::string path, std::function<Reply(const Request&)> answer) {
    std::lock_guard lock(state->mutex);
    state->replies[std::move(path)].push_back(std::move(answer));
}

void LocalServer::GoOn() {
    {
        std::lock_guard lock(state->mutex);
        state->goOn = true;
    }
    state->changed.notify_all();
}

std::string LocalServer::Address(std::string_view path) const {
    return (state->certificate ? "https://127.0.0.1:" : "http://127.0.0.1:") + std::to_string(state->port) +
           std::string(path);
}

// Returns a copy, since the list can grow while the test looks at it.
std::vector<LocalServer::Request> LocalServer::Requests() const {
    std::lock_guard lock(state->mutex);
    return state->requests;
}

// Has no time limit: if fewer requests come, the test hangs here.
void LocalServer::WaitForRequests(size_t count) const {
    std::unique_lock lock(state->mutex);
    state->changed.wait(lock, [&] { return state->requests.size() >= count; });
}

const std::string& LocalServer::CertificateFile() const { return state->certificate->file; }
