/*
 * Builds the signed address of an upload, sends the body there and turns refusals into exceptions.
 * Address starts from SignedAddress and appends the optional ids, the age gate and the mode. These
 * stand outside the signature, which covers only the user id, the time and the magic. Send judges
 * the reply by the responseCode inside its JSON.
 */
#include "core/user/UserStateRequest.h"

#include "core/rest/ThreadedRestCall.h"
#include "core/user/NotAcceptableRestCallException.h"
#include "core/util/CryptoUtils.h"
#include "engine/http/Http.h"
#include "engine/time/Clock.h"
#include "engine/values/Format.h"
#include "engine/values/Numbers.h"

namespace Brenvik {

using namespace Engine;

namespace {

constexpr size_t LargestUserReply = 1 << 20; // bytes; a saved game takes a few thousand

// Only what would break the query is escaped, so GP|7 passes unchanged. The unsigned cast keeps
// bytes from 128 up, as in UTF-8, from counting as below a space where char is signed.
std::string EscapeIdForQuery(std::string_view id) {
    std::string text;
    for (char c : id) {
        auto byte = static_cast<unsigned char>(c);
        if (byte <= ' ' || byte == 127 || std::string_view("&#%+").find(c) != std::string_view::npos)
            text += Http::EscapeForUrl({&c, 1});
        else
            text += c;
    }
    return text;
}

const char* SendingModeQuery(UserStateSendingConfig::ESendingMode mode) {
    using enum UserStateSendingConfig::ESendingMode;
    switch (mode) {
    case Normal:
        return "";
    case ForcingOverwriteAsNew:
        return "&fOM=NEW";
    case ForcingOverwriteAsNewWithRemote:
        return "&fOM=MASTER";
    case ForcingOverwriteAsRestored:
        return "&fOM=RESTORED";
    case Adjusted:
        return "&fOM=ADJUSTED";
    }
    throw ArgumentOutOfRangeError("Unknown sending mode " + std::to_string(static_cast<int>(mode)));
}

}

std::string UserStateRequest::SignedAddress(const std::string& address, const std::string& commonQuery,
                                            const std::string& userId, const std::string& signatureMagic) {
    // Read once, because the same digits are hashed and sent as t; two readings could differ and
    // spoil the signature.
    const std::string time = ToText(Clock::UtcNow().UnixMilliseconds());
    return address + "?" + commonQuery + "&u=" + EscapeIdForQuery(userId) +
           "&s=" + CryptoUtils::Sha1(userId + time + signatureMagic) + "&t=" + time;
}

std::string UserStateRequest::Address(const UserStateSendingConfig& config, const std::string& restPath,
                                      const std::string& commonQuery, const std::string& userId,
                                      const std::string& signatureMagic) {
    std::string url = SignedAddress(config.serverBaseUrl + restPath, commonQuery, userId, signatureMagic);
    // A blank id leaves its parameter out altogether instead of sending it empty.
    if (!IsBlank(config.playerId)) url += "&rId=" + EscapeIdForQuery(config.playerId);
    if (!IsBlank(config.legacyPlayerId)) url += "&lRId=" + EscapeIdForQuery(config.legacyPlayerId);
    if (config.isAgeGatePassed) url += "&aGP=true";
    return url + SendingModeQuery(config.sendingMode);
}

Json UserStateRequest::Send(const std::string& url, const std::string& userAgentName, TimeSpan timeout,
                            const Json& body) {
    ThreadedRestCall call(url, userAgentName, timeout, body);
    Json reply = call.StartWaitCheckResponse();
    if (call.ResponseString().size() > LargestUserReply) throw RestCallException("The backend's reply is too large");
    std::string code = Trim(reply["responseCode"].AsText());
    // These two codes need their own exception type: AbstractUserStateSender catches it to hold
    // back later uploads, while other errors leave that state alone. They must come before the
    // general check below, which would match them too.
    if (code == "406" || code == "409")
        throw NotAcceptableRestCallException(code + " Not Acceptable", code == "409", reply);
    if (code == "412") throw RestCallException("412 Conflict: Version mismatch");
    // A code that is no number counts as 0 and passes, so 500 throws and an empty code doesn't.
    if (ParseDouble(code).value_or(0) >= 400) throw RestCallException("The backend answered with the code " + code);
    if (!reply.IsObject()) throw RestCallException("The backend's reply is no object");
    return reply;
}

}
