/*
 * Runs a GET as a routine on the main executor and reports back only if it fails.
 */
#include "core/rest/RestCallMaker.h"

#include "core/rest/RestCall.h"
#include "core/threading/MainExecutor.h"
#include "engine/values/Format.h"

namespace Brenvik {

using namespace Engine;

namespace {

// Call and callback are taken by value because the routine outlives DoGet: its frame owns them
// while it waits, which also keeps the lambda's reference valid.
Routine RunGet(std::shared_ptr<RestCall> call, Callback<const std::string&> onError) {
    call->Execute();
    co_await Until([&] { return call->IsFinished(); });
    if (std::string error = call->Error(); !IsBlank(error)) onError(error);
}

}

void RestCallMaker::DoGet(MainExecutor& mainExecutor, const std::string& url, const std::string& userAgentName,
                          std::optional<TimeSpan> timeout, const Callback<const std::string&>& onError) {
    mainExecutor.StartRoutine(RunGet(std::make_shared<RestCall>(url, userAgentName, timeout), onError));
}

}
