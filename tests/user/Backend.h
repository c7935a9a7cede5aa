/*
 * Plays the server that keeps players' states, so that tests can look at uploads and provoke
 * failures. An upload is recorded first and gets the scripted reply if one is set; otherwise its
 * signature, form and writing device are checked and its members merged into the account. JSON is
 * handled as text: MembersOf splits one level and TextOf joins it again. One mutex guards what the
 * server's handler shares with the test's calls.
 */
#pragma once

#include <map>
#include <mutex>
#include <sstream>

#include <openssl/sha.h>
#include <zlib.h>

#include "support/LocalServer.h"

/// A backend on loopback that knows the wire format and nothing of the game's code. It keeps one state for each player,
/// or for each device without one, and refuses a device that didn't write that state last.
class Backend {
public:
    static constexpr const char* Path = "/rest/apps/kv/velmora/v1/users";
    // A client has to sign with the same value, or its uploads get a 403.
    static constexpr const char* Salt = "00000000-1111-2222-3333-444444444444";

    struct Upload {
        std::map<std::string, std::string> query; // several "fOM" are joined by a plus
        std::string body;
    };

    Backend() {
        // The handler keeps this; the mutex member already rules out copying or moving the object.
        server.On(Path, [this](const LocalServer::Request& request) { return Answer(request); });
    }
    std::string Address() const { return server.Address(""); }

    /// In place of the next answer; nothing is kept of that upload.
    void ReplyOnce(LocalServer::Reply reply) {
        std::lock_guard lock(mutex);
        scripted = std::move(reply);
    }
    /// The next uploads are taken, and nobody hears of it.
    void LoseAnswers(int count) {
        std::lock_guard lock(mutex);
        lostAnswers = count;
    }
    /// Those since the last call.
    std::vector<Upload> TakeUploads() {
        std::lock_guard lock(mutex);
        return std::exchange(uploads, {});
    }
    std::string StateOf(const std::string& account) {
        std::lock_guard lock(mutex);
        // An unknown account is added here and reads as {}.
        return TextOf(accounts[account].state);
    }

private:
    using Members = std::map<std::string, std::string>; // of a JSON object; names and values as they are written

    struct Account {
        Members state;
        // The last one to write; empty until the first upload is merged.
        std::string device;
    };

    LocalServer::Reply Answer(const LocalServer::Request& request) {
        std::lock_guard lock(mutex);
        Upload upload{QueryOf(request.path),
                      request.Header("content-encoding") == "gzip" ? Unpacked(request.body) : request.body};
        // A copy, made before the lookups below add empty entries to query. It comes ahead of the
        // checks, so TakeUploads lists refused uploads too.
        uploads.push_back(upload);
        if (scripted) return *std::exchange(scripted, std::nullopt);

        auto& query = upload.query;
        if (query["s"] != Sha1(query["u"] + query["t"] + Salt)) return {.status = 403, .body = "wrong signature"};
        if (request.method != "POST" || !upload.body.starts_with('{')) return {.status = 400};

        const bool hasPlayer = !query["rId"].empty();
        Account& account = accounts[hasPlayer ? query["rId"] : query["u"]];
        // ADJUSTED alone doesn't overwrite, but joined with another, as in ADJUSTED+X, it does.
        const bool overwrites = !query["fOM"].empty() && query["fOM"] != "ADJUSTED";
        // The refusal is a code in the body and brings the stored state. The device stays as it
        // was, so a plain retry is refused again.
        if (!overwrites && !account.device.empty() && account.device != query["u"]) return ReplyWith("409", account);
        if (overwrites) account.state.clear();
        account.device = query["u"];
        Merge(account.state, upload.body);
        // By now the state is changed, so a client that repeats the upload after the 502 meets its
        // own data.
        if (lostAnswers > 0) {
            --lostAnswers;
            return {.status = 502};
        }
        return ReplyWith("200", account);
    }

    static void Merge(Members& state, const std::string& changes) {
        for (auto [name, value] : MembersOf(changes)) {
            // Currencies merge one by one, while other members are replaced whole. map::merge
            // keeps entries that exist, so the new ones win: b:3 onto a:1,b:2 gives a:1,b:3.
            if (name == R"("cVs")") {
                Members currencies = MembersOf(value);
                currencies.merge(MembersOf(state[name]));
                value = TextOf(currencies);
            }
            state[name] = value;
        }
    }

    // Expects JSON without spaces, as they would stay in the names. {"a":1,"b":{"c":2}} gives "a"
    // with 1 and "b" with {"c":2}.
    static Members MembersOf(const std::string& object) {
        Members members;
        size_t start = 1, colon = 0;
        int depth = 0;
        bool isInText = false;
        for (size_t i = 1; i < object.size(); ++i) {
            const char c = object[i];
            // Skips the escaped character, so that \" doesn't end the text.
            if (isInText && c == '\\') ++i;
            if (c == '"') isInText = !isInText;
            if (isInText) continue;
            if (depth == 0 && c == ':') colon = i;
            // In {} no colon lies behind start, so no member is added.
            if (depth == 0 && (c == ',' || c == '}') && colon > start) {
                members[object.substr(start, colon - start)] = object.substr(colon + 1, i - colon - 1);
                start = i + 1;
            }
            depth += (c == '{' || c == '[') - (c == '}' || c == ']');
        }
        return members;
    }

    static LocalServer::Reply ReplyWith(const std::string& code, const Account& account) {
        return {.body = R"({"responseCode": ")" + code + R"(", "u": )" + TextOf(account.state) + "}"};
    }

    static std::string TextOf(const Members& members) {
        std::string text;
        // The map sorts by name, so the text doesn't depend on the order of uploading.
        for (const auto& [name, value] : members) text += (text.empty() ? "" : ",") + name + ":" + value;
        return "{" + text + "}";
    }

    static std::map<std::string, std::string> QueryOf(const std::string& path) {
        std::map<std::string, std::string> query;
        std::istringstream pairs(path.substr(path.find('?') + 1));
        for (std::string pair; std::getline(pairs, pair, '&');) {
            std::string& value = query[pair.substr(0, pair.find('='))];
            // fOM=A&fOM=B gives A+B; values aren't percent-decoded.
            value += (value.empty() ? "" : "+") + pair.substr(pair.find('=') + 1);
        }
        return query;
    }

    static std::string Sha1(const std::string& text) {
        unsigned char digest[SHA_DIGEST_LENGTH];
        SHA1(reinterpret_cast<const unsigned char*>(text.data()), text.size(), digest);
        std::string digits;
        for (const unsigned char byte : digest)
            digits += {"0123456789abcdef"[byte >> 4], "0123456789abcdef"[byte & 15]};
        return digits;
    }

    static std::string Unpacked(std::string packed) {
        // Room for 1 MiB; what unpacks to more is cut there.
        std::string text(1 << 20, '\0');
        z_stream stream{};
        // 16 on top of the window size makes zlib expect a gzip header.
        inflateInit2(&stream, 16 + MAX_WBITS);
        stream.next_in = reinterpret_cast<Bytef*>(packed.data());
        stream.avail_in = static_cast<uInt>(packed.size());
        stream.next_out = reinterpret_cast<Bytef*>(text.data());
        stream.avail_out = static_cast<uInt>(text.size());
        inflate(&stream, Z_FINISH);
        text.resize(stream.total_out);
        inflateEnd(&stream);
        return text;
    }

    std::mutex mutex;
    std::map<std::string, Account> accounts;
    std::vector<Upload> uploads;
    std::optional<LocalServer::Reply> scripted;
    int lostAnswers = 0;
    LocalServer server; // last, so that it stops first
};
