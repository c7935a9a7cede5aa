#pragma once

#include <memory>
#include <optional>
#include <string>
#include <string_view>

#include "core/rest/RestCallException.h"
#include "engine/http/Http.h"
#include "engine/values/Json.h"

namespace Brenvik {

/// One call to the backend: a POST with a JSON body, or a GET without one. Large bodies go packed, and packed answers
/// are unpacked. It runs once and never blocks; dropping it ends it. See ThreadedRestCall for workers that wait.
class RestCall {
public:
    RestCall(std::string_view url, std::string userAgentName, std::optional<Engine::TimeSpan> timeout,
             const Engine::Json& body = {});

    static constexpr size_t LargestAnswer = 1 << 20; // bytes, also once it is unpacked

    void SetBody(const Engine::Json& body);
    void Execute();

    /// Over, with an answer or without one.
    bool IsFinished() const { return request && request->Finished(); }
    /// There is an answer. Reading it before throws.
    bool IsDone() const { return IsFinished() && request->HasHeaders(); }
    const std::string& ResponseString();
    const Engine::Json& ResponseJson();
    std::string Error() const;                                          // empty when all went well
    int Status() const { return IsFinished() ? request->Status() : 0; } // 0 without an answer
    /// Throws a RestCallException when it ended with an error.
    void CheckForError();

    static std::string FixUrl(std::string_view url);

protected:
    void Send(int timeoutSeconds); // 0: no time-out

    std::optional<Engine::TimeSpan> timeout;
    std::shared_ptr<Engine::HttpRequest> request; // there once it was started

private:
    void ReadResponse();

    std::string url;
    std::string userAgentName;
    Engine::Bytes body;
    bool isBodyCompressed = false;
    std::optional<std::string> responseString; // read on first use
    Engine::Json responseJson;
};

}
