/*
 * Builds one HTTP request, starts it and turns its answer into text or JSON when asked. The body
 * has to be set before the start, because Send copies it into the request's settings. ResponseJson
 * reads through ResponseString, and that through ReadResponse; text and JSON are both kept for
 * later calls.
 */
#include "core/rest/RestCall.h"

#include "core/util/Assert.h"
#include "core/util/Gzip.h"

namespace Brenvik {

using namespace Engine;

namespace {

// Exactly 200 bytes still go plain, 201 go packed.
constexpr size_t LargestPlainBody = 200; // bytes

}

RestCall::RestCall(std::string_view url, std::string userAgentName, std::optional<TimeSpan> timeout, const Json& body)
    : timeout(timeout), url(FixUrl(url)), userAgentName(std::move(userAgentName)) {
    // The checks look at the members, since the parameter `userAgentName` has been moved from by
    // now.
    Assert::HasText(this->url, "url");
    Assert::HasText(this->userAgentName, "userAgentName");
    if (body.Exists()) SetBody(body);
}

std::string RestCall::FixUrl(std::string_view url) { return Trim(url); }

void RestCall::SetBody(const Json& json) {
    std::string text = json.ToQuotedText();
    body.assign(text.begin(), text.end());
    // Decided on the plain size and kept as a flag: the packed body may itself be shorter than the
    // limit, so Send couldn't tell from its size which headers it needs.
    isBodyCompressed = body.size() > LargestPlainBody;
    if (isBodyCompressed) body = Gzip::CompressBytes(body);
}

void RestCall::Execute() { Send(timeout ? static_cast<int>(timeout->TotalSeconds()) : 0); }

void RestCall::Send(int timeoutSeconds) {
    // `request` stays set after the call has ended, so one object can't be started a second time.
    Assert::State(!request, "Already started");
    HttpRequest::Settings settings;
    settings.address = url;
    settings.timeoutSeconds = timeoutSeconds;
    settings.largestAnswer = LargestAnswer;
    settings.headers = {{"Accept-Encoding", "gzip"}, {"User-Agent", userAgentName + " (gzip)"}};
    if (!body.empty()) {
        settings.method = "POST";
        settings.body = body;
        settings.headers.push_back({"Content-Type", "application/json"});
        if (isBodyCompressed) settings.headers.push_back({"Content-Encoding", "gzip"});
    }
    request = HttpRequest::Start(std::move(settings));
}

std::string RestCall::Error() const { return IsFinished() ? request->Error() : ""; }

void RestCall::ReadResponse() {
    // An empty body leaves `responseString` unset, which is how the callers tell "no body" from a
    // text.
    if (responseString || request->Body().empty()) return;
    Bytes bytes = request->Body();
    if (ToLower(Trim(request->Header("Content-Encoding"))) == "gzip") {
        try {
            // If this throws, the assignment doesn't take place and `bytes` still holds the body
            // as it came.
            bytes = Gzip::DecompressBytes(bytes, LargestAnswer);
        } catch (const Engine::Error&) {
            // Some servers name the packing and send plain text.
        }
    }
    responseString.emplace(bytes.begin(), bytes.end());
}

const std::string& RestCall::ResponseString() {
    Assert::State(IsDone(), "Not done yet");
    ReadResponse();
    if (!responseString) throw RestCallException("Empty response body");
    return *responseString;
}

const Json& RestCall::ResponseJson() {
    if (responseJson.Exists()) return responseJson;
    // A blank text becomes a JSON null, and so ends as "Empty response body" just like a literal
    // null. ResponseString has either filled `responseString` or thrown before it is read here.
    Json document = IsBlank(ResponseString()) ? nullptr : Json::TryParse(*responseString);
    if (!document.Exists()) throw RestCallException("Invalid JSON response body");
    if (document.IsNull()) throw RestCallException("Empty response body");
    return responseJson = document;
}

// Does nothing while the call still runs, since Error gives an empty text until then.
void RestCall::CheckForError() {
    std::string error = Error();
    if (IsBlank(error)) return;
    ReadResponse();
    if (responseString)
        throw RestCallException("Error in REST response: '" + error + "' with body: '" + *responseString + "'");
    throw RestCallException("Error in response: '" + error + "'");
}

}
