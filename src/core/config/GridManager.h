#pragma once

#include <string>

#include "engine/objects/Object.h"
#include "engine/values/Json.h"

namespace Brenvik {

class EventBus;
class GridPlugin;

/// The remote configuration ("grid"): one JSON document that the phone's native side downloads and keeps.
class GridManager : public Engine::Object {
public:
    Engine::Wired<EventBus> eventBus;
    Engine::Wired<GridPlugin> gridPlugin;

    /// Whether there is a document.
    bool Ready() const { return jsonData.Exists() && !stringData.empty(); }
    const Engine::Json& JsonData() const { return jsonData; }
    const std::string& StringData() const { return stringData; } // as received

    /// Takes what the native side kept from the last run.
    void Setup();
    /// Parses it on a pool thread, then puts it in force and fires `CommonEvent::GridChanged`. A text that doesn't
    /// parse leaves the document in force.
    void OnFreshDataDownload(const std::string& text);

    /// Missing for a text that holds no JSON object.
    static Engine::Json Parse(const std::string& text);

private:
    void Apply(int download, const std::string& text, const Engine::Json& document);

    std::string stringData;
    Engine::Json jsonData;
    int startedDownloads = 0, appliedDownload = 0;
};

}
