/*
 * Keeps texts, ints and floats by key in one store and saves them as JSON behind a digest. Reads
 * and changes go through WithPreferences, which locks the store and loads the file at first use.
 * Each change raises a counter. A save turns the values into text under `mutex`, then writes to
 * the disk holding only `saving`, and notes which count the file has reached. Where both locks are
 * needed, `saving` comes first.
 */
#include "engine/storage/Preferences.h"

#include <atomic>
#include <map>
#include <mutex>
#include <variant>

#include <xxhash.h>

#include "engine/base/Error.h"
#include "engine/base/Log.h"
#include "engine/base/ProgramName.h"
#include "engine/frame/Frame.h"
#include "engine/storage/Files.h"
#include "engine/values/Json.h"
#include "engine/values/Numbers.h"

namespace Engine {
namespace {

// The file: a line with the program's name and the digest of all that follows, then the keys by kind as JSON.
constexpr std::string_view PreferencesMark = " preferences 1 ";

using PreferenceMap = std::map<std::string, std::variant<std::string, int, float>, std::less<>>;

/// Without the name in front.
std::string PreferencesHeader(std::string_view body) {
    return std::string(PreferencesMark) + ToText(uint64_t(XXH3_64bits(body.data(), body.size())), "x16") + "\n";
}

std::string WritePreferences(const PreferenceMap& values) {
    // The kinds stand apart, since a JSON number alone doesn't tell whether it was set as an int
    // or a float.
    Json texts = Json::Object(), ints = Json::Object(), floats = Json::Object();
    for (auto& [key, value] : values) {
        if (auto* text = std::get_if<std::string>(&value))
            texts.Set(key, *text);
        else if (auto* number = std::get_if<int>(&value))
            ints.Set(key, *number);
        else
            floats.Set(key, std::get<float>(value));
    }
    std::string body = Json::Object({{"texts", texts}, {"ints", ints}, {"floats", floats}}).ToPrettyText() + "\n";
    return ProgramName() + PreferencesHeader(body) + body;
}

std::optional<PreferenceMap> ReadPreferences(std::string_view text) {
    // Without a line end, find gives npos, and adding 1 wraps it to 0.
    const size_t start = text.find('\n') + 1;
    // Only the end of the first line is compared, so a file stays readable when the program's name
    // changes. A changed body gives another digest and is refused.
    if (start == 0 || !text.substr(0, start).ends_with(PreferencesHeader(text.substr(start)))) return std::nullopt;
    Json json = Json::TryParse(text.substr(start));
    if (!json.IsObject()) return std::nullopt;
    PreferenceMap values;
    Json texts = json["texts"], ints = json["ints"], floats = json["floats"];
    for (const Json& kind : {texts, ints, floats})
        if (kind.Exists() && !kind.IsObject()) return std::nullopt;
    for (int i = 0; i < texts.Count(); ++i) values[texts.NameAt(i)] = texts[i].AsText();
    for (int i = 0; i < ints.Count(); ++i) values[ints.NameAt(i)] = ints[i].AsInt();
    for (int i = 0; i < floats.Count(); ++i) values[floats.NameAt(i)] = floats[i].AsFloat();
    return values;
}

class PreferenceStore {
public:
    std::mutex mutex, saving; // `saving` is taken first: a slow disk holds up the next save, but no reader
    PreferenceMap values;
    bool loaded = false;
    // Equal when the file has everything. `changes` only grows, so a snapshot's count tells which
    // of two is newer.
    uint64_t changes = 0, saved = 0;
    std::string file, lastGood;
    std::string toldProblem; // of the last save; `saving` guards it
    std::atomic<bool> hasNewProblem = false;

    /// Gives back what the log should say.
    std::string Load() {
        // Set at each load and nowhere else: a new data folder counts only after Reload.
        file = Files::PathTo("preferences");
        lastGood = file + ".last";
        std::string notices;
        auto found = LoadFrom(file, notices);
        // Also needed when the first file is simply missing: a save that stopped between its two
        // renames leaves only the last good one.
        if (!found) found = LoadFrom(lastGood, notices);
        values = found ? std::move(*found) : PreferenceMap();
        // Reached only if LoadFrom didn't throw; otherwise the next call tries to load again.
        loaded = true;
        // Snapshots from before the load now count as saved, so one that still waits on a worker
        // won't write over what was read.
        saved = changes;
        if (notices.empty()) return notices;
        ++changes; // the next save writes a whole file again
        return notices + (found ? "; the last good ones are taken" : "; the game starts without any");
    }

private:
    static std::optional<PreferenceMap> LoadFrom(const std::string& path, std::string& notices) {
        std::string problem;
        std::optional<std::string> text = Files::ReadText(path, &problem);
        // It may be whole and readable again tomorrow: starting anew would save over it.
        if (!problem.empty()) throw InvalidOperationError("the saved game " + problem);
        // No text and no problem: the file isn't there, which is no damage.
        if (!text) return std::nullopt;
        std::optional<PreferenceMap> values = ReadPreferences(*text);
        if (values) return values;

        problem = "'" + path + "' is damaged";
        std::string renaming;
        const std::string aside = Files::SetAside(path, &renaming);
        notices += (notices.empty() ? "" : "; ") + problem +
                   (renaming.empty() ? ", set aside as '" + aside + "'" : ", " + renaming);
        return std::nullopt;
    }
};

PreferenceStore& ThePreferences() {
    static PreferenceStore& store = *new PreferenceStore; // it outlives every other static
    return store;
}

/// Lines go to the log when the lock is free again, since listeners use preferences themselves.
template <class F> auto WithPreferences(F use) {
    // `use` runs with `mutex` held and must not call a function that comes back here, as the mutex
    // isn't recursive. The result is returned by value, so no reference into the store outlives
    // the lock.
    PreferenceStore& store = ThePreferences();
    std::unique_lock lock(store.mutex);
    std::string notices = store.loaded ? "" : store.Load();
    auto result = use(store);
    lock.unlock();
    if (!notices.empty()) Log::Error("preferences: " + notices);
    return result;
}

struct PreferencesSnapshot {
    std::string file, lastGood, text;
    uint64_t changes;
};

/// None when the file has everything.
std::optional<PreferencesSnapshot> TakeSnapshot() {
    return WithPreferences([](PreferenceStore& store) -> std::optional<PreferencesSnapshot> {
        if (store.saved == store.changes) return std::nullopt;
        return PreferencesSnapshot{store.file, store.lastGood, WritePreferences(store.values), store.changes};
    });
}

bool WriteSnapshot(const PreferencesSnapshot& snapshot) {
    PreferenceStore& store = ThePreferences();
    std::unique_lock oneSave(store.saving);
    // A worker that brings count 5 after a save of count 7 has nothing to do; writing would bring
    // old values back.
    if (std::lock_guard lock(store.mutex); store.saved >= snapshot.changes) return true; // a newer one was quicker
    std::string problem;
    if (Files::Write(snapshot.file, snapshot.text, snapshot.lastGood, &problem)) {
        store.toldProblem.clear();
        store.hasNewProblem = false;
        std::lock_guard lock(store.mutex);
        // The snapshot's count, not the store's: if a value was set during the write, `changes` is
        // ahead and the next save writes again.
        store.saved = snapshot.changes;
        return true;
    }
    // The same problem is told once, however often saving fails. A save that works clears it, so
    // its return is told again.
    const bool isKnown = std::exchange(store.toldProblem, problem) == problem;
    // Freed before logging, since a listener of the log may save preferences itself.
    oneSave.unlock();
    if (isKnown) return false;
    store.hasNewProblem = true;
    // A released game's log is off, but this the player can mend.
    std::fputs((ProgramName() + ": the game can't be saved: " + problem + "\n").c_str(), stderr);
    Log::Error("preferences: " + problem);
    return false;
}

template <class T> T GetPreference(std::string_view key, T otherwise) {
    return WithPreferences([&](PreferenceStore& store) {
        auto found = store.values.find(key);
        T* value = found == store.values.end() ? nullptr : std::get_if<T>(&found->second);
        return value ? *value : std::move(otherwise);
    });
}

template <class T> void SetPreference(std::string_view key, T value) {
    WithPreferences([&](PreferenceStore& store) {
        auto found = store.values.find(key);
        if (found == store.values.end()) {
            // A new key begins as an empty text and is counted at once. Otherwise setting it to ""
            // would find an equal value below and return with the change uncounted.
            found = store.values.emplace(key, std::string()).first;
            ++store.changes;
        }
        // The same value of the same kind is no change, so a save after it has nothing to write.
        // Int 1 over float 1 is one.
        if (T* old = std::get_if<T>(&found->second); old && *old == value) return false;
        found->second = std::move(value);
        ++store.changes;
        return true;
    });
}

}

bool Preferences::Has(std::string_view key) {
    return WithPreferences([&](PreferenceStore& store) { return store.values.contains(key); });
}

void Preferences::Delete(std::string_view key) {
    WithPreferences([&](PreferenceStore& store) {
        auto found = store.values.find(key);
        if (found == store.values.end()) return false;
        store.values.erase(found);
        ++store.changes;
        return true;
    });
}

void Preferences::DeleteAll() {
    WithPreferences([](PreferenceStore& store) {
        store.values.clear();
        // Counts even if the store was empty. Something has to be returned, since WithPreferences
        // keeps the result in a variable.
        return ++store.changes;
    });
}

std::string Preferences::GetText(std::string_view key, std::string_view otherwise) {
    return GetPreference(key, std::string(otherwise));
}
void Preferences::SetText(std::string_view key, std::string_view value) { SetPreference(key, std::string(value)); }
int Preferences::GetInt(std::string_view key, int otherwise) { return GetPreference(key, otherwise); }
void Preferences::SetInt(std::string_view key, int value) { SetPreference(key, value); }
float Preferences::GetFloat(std::string_view key, float otherwise) { return GetPreference(key, otherwise); }
void Preferences::SetFloat(std::string_view key, float value) { SetPreference(key, value); }

bool Preferences::Save() {
    const auto snapshot = TakeSnapshot();
    return !snapshot || WriteSnapshot(*snapshot);
}

// Reads and clears in one step, so of several callers only one hears of a problem.
bool Preferences::TakeProblem() { return ThePreferences().hasNewProblem.exchange(false); }

void Preferences::SaveOnWorker() {
    // The values are copied here, on the caller's thread; only the writing waits for the pool. A
    // failure shows later through TakeProblem.
    if (auto snapshot = TakeSnapshot())
        Frame::RunOnPool([snapshot = std::move(*snapshot)] { WriteSnapshot(snapshot); });
}

void Preferences::Reload() {
    PreferenceStore& store = ThePreferences();
    {
        // Taking `saving` too waits for a write under way, so the file isn't read in the middle of
        // it.
        std::scoped_lock lock(store.saving, store.mutex);
        store.loaded = false;
    }
    // Called only to load the file now, so that damage or an exception shows here. It has to stand
    // outside the block, as it takes `mutex` itself.
    Has("");
}

}
