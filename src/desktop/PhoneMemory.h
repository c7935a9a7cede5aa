#pragma once

#include <string>

#include "engine/values/Json.h"

namespace Brenvik::Velmora {

/// What the desktop's phone keeps in the data folder: "phone.json" holds facts by name, reminders and purchases that
/// nobody has confirmed yet, "phone-events.jsonl" the analytics events.
class PhoneMemory {
public:
    PhoneMemory();

    bool Has(std::string_view name) const { return kept.Has(name); }
    Engine::Json operator[](std::string_view name) const { return kept[name]; }
    /// On the disk before this returns. A missing value forgets the old one.
    void Keep(std::string_view name, const Engine::Json& value);

    void KeepReminder(const Engine::Json& reminder); // in place of the one with its "id"
    void KeepPurchase(const Engine::Json& purchase, int count);
    /// False when there is no such purchase.
    bool DropPurchase(const std::string& id, const std::string& receipt);

    /// One line for each event; a line {"sent":true} says that all above it are sent.
    void AddAnalyticsEvent(const std::string& text);
    void MarkAnalyticsSent();

    /// Empties the data folder, now and, since the ending program may save once more, at the next start. A folder that
    /// held other files before the game came is left alone.
    void Clear();

private:
    void Save() const;
    void DropSentEvents() const;

    Engine::Json kept;
};

}
