#include "desktop/PhoneMemory.h"

#include <filesystem>

#include "engine/base/Log.h"
#include "engine/storage/Files.h"
#include "engine/storage/Preferences.h"

namespace Brenvik::Velmora {

using namespace Engine;

namespace {

constexpr const char* PhoneFile = "phone.json";
constexpr const char* EventsFile = "phone-events.jsonl";
constexpr const char* SentLine = "{\"sent\":true}\n";
constexpr int64_t ManyEventBytes = 1 << 16;

}

PhoneMemory::PhoneMemory() {
    kept = Json::TryParse(Files::ReadText(PhoneFile).value_or(""));
    if (!kept.IsObject()) {
        std::error_code none;
        const std::string& folder = Files::DataFolder();
        kept = Json::Object(
            {{"ownsFolder", !std::filesystem::exists(folder, none) || std::filesystem::is_empty(folder, none)}});
        if (Files::Exists(PhoneFile)) {
            const std::string aside = Files::SetAside(PhoneFile);
            if (!aside.empty())
                Log::Error("'" + Files::PathTo(PhoneFile) + "' is damaged, set aside as '" + aside + "'");
        }
    }
    if (kept["cleared"].AsBool()) {
        Clear();
        Preferences::Reload(); // what the game saved as it ended may have been read already
        kept.Remove("cleared");
        Save();
    }
    DropSentEvents();
}

void PhoneMemory::Keep(std::string_view name, const Json& value) {
    if (value.Same(kept[name])) return;
    kept.Remove(name);
    kept.Set(name, value);
    Save();
}

void PhoneMemory::KeepReminder(const Json& reminder) {
    Json reminders = Json::Array();
    for (auto& other : kept["reminders"].Items())
        if (other["id"].AsText() != reminder["id"].AsText()) reminders.Add(other);
    reminders.Add(reminder);
    Keep("reminders", reminders);
}

void PhoneMemory::KeepPurchase(const Json& purchase, int count) {
    Json purchases = Json::Array();
    for (auto& other : kept["purchases"].Items()) purchases.Add(other);
    purchases.Add(purchase);
    kept.Set("purchases", purchases);
    kept.Set("purchaseCount", count);
    kept.Set("paid", true);
    Save();
}

bool PhoneMemory::DropPurchase(const std::string& id, const std::string& receipt) {
    Json left = Json::Array();
    auto purchases = kept["purchases"].Items();
    for (auto& purchase : purchases)
        if (purchase["id"].AsText() != id || purchase["receiptData"].AsText() != receipt) left.Add(purchase);
    Keep("purchases", left);
    return left.Count() < static_cast<int>(purchases.size());
}

void PhoneMemory::AddAnalyticsEvent(const std::string& text) {
    Json event = Json::TryParse(text);
    Files::Append(EventsFile, (event.Exists() ? event : Json(text)).ToText() + "\n");
}

void PhoneMemory::MarkAnalyticsSent() {
    Files::Append(EventsFile, SentLine);
    DropSentEvents();
}

void PhoneMemory::DropSentEvents() const {
    if (Files::Size(EventsFile) < ManyEventBytes) return;
    std::string events = Files::ReadText(EventsFile).value_or("");
    size_t mark = events.rfind(SentLine);
    if (mark != std::string::npos)
        Files::Write(EventsFile, std::string_view(events).substr(mark + std::string_view(SentLine).size()));
}

void PhoneMemory::Clear() {
    if (!kept["ownsFolder"].AsBool())
        return Log::Warning(Files::DataFolder() + " held other files before the game came: it isn't emptied");
    std::error_code error;
    for (auto& entry : std::filesystem::directory_iterator(Files::DataFolder(), error)) {
        std::error_code failed;
        std::filesystem::remove_all(entry.path(), failed);
        if (failed) Log::Error(entry.path().string() + " can't be removed: " + failed.message());
    }
    kept = Json::Object({{"ownsFolder", true}, {"cleared", true}});
    Save();
}

void PhoneMemory::Save() const { Files::Write(PhoneFile, kept.ToPrettyText()); }

}
