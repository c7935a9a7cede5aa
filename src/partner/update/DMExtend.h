#pragma once

#include <functional>

#include "engine/http/Http.h"
#include "engine/objects/Routine.h"

/// The requests of the update client. Each calls back exactly once, unless its routine is stopped. Only https is
/// spoken, and plain http to this machine.
namespace Dromel::DMExtend {

struct Reply {
    std::string error; // empty when all went well
    int status = 0;
    Engine::Bytes body;
    std::string contentLength;

    std::string Text() const { return {body.begin(), body.end()}; }
};
using Replied = std::function<void(const Reply& reply)>;

/// A `timeoutSeconds` counts on the frame clock too.
Engine::Routine Send(Engine::HttpRequest::Settings settings, Replied done);
/// Any status but 200 is an error, and so is an answer that takes more than five seconds. An error has no body.
Engine::Routine Get(std::string address, Replied done);
/// In bytes; -1 if it can't be found out.
Engine::Routine GetRemoteFileSize(std::string address, std::function<void(int64_t size)> done);

}
