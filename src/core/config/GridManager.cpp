/*
 * Holds the configuration as text and as parsed document, first from the stored copy and later
 * from downloads. Downloads are parsed on a worker and applied through the executor, which then
 * announces the change.
 */
#include "core/config/GridManager.h"

#include "core/config/GridPlugin.h"
#include "core/events/EventBus.h"
#include "core/logging/KvLog.h"
#include "core/threading/Executor.h"
#include "core/threading/SimpleWorker.h"

namespace Brenvik {

using namespace Engine;

// Fires no event, so whoever needs the stored document has to read it after this call.
void GridManager::Setup() {
    std::string text = gridPlugin->LoadGridData();
    if (text.empty()) return;
    jsonData = Parse(text);
    stringData = std::move(text);
}

void GridManager::OnFreshDataDownload(const std::string& text) {
    SimpleWorker::RunAsync([self = Ref(this), download = ++startedDownloads, text, executor = Executor()]() mutable {
        // Parse runs in the capture list, thus still on the worker; the posted part just applies
        // the result.
        executor.Post([self, download, text, document = Parse(text)] {
            if (self) self->Apply(download, text, document);
        });
    });
}

void GridManager::Apply(int download, const std::string& text, const Json& document) {
    if (!document.Exists()) return KvLog::ErrorT("GridManager", "The fresh configuration is no JSON object");
    // Texts are parsed side by side: an older one may be done last.
    if (download < appliedDownload) return;
    // If download 2 is applied before 1, then 1 is dropped. A text that failed to parse never gets
    // here, so it doesn't block an older one.
    appliedDownload = download;
    stringData = text;
    jsonData = document;
    eventBus->FireEvent(CommonEvent::GridChanged, std::make_shared<Json>(jsonData));
}

Json GridManager::Parse(const std::string& text) {
    Json document = Json::TryParse(text);
    return document.IsObject() ? document : Json();
}

}
