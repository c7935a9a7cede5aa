#include "core/prefs/UserPrefs.h"

#include <atomic>

#include "core/logging/KvLog.h"
#include "core/threading/MainExecutor.h"
#include "core/util/StringUtils.h"
#include "engine/base/Log.h"
#include "engine/storage/Preferences.h"

namespace Brenvik {

using namespace Engine;

namespace {

/// Stands for an empty collection, which would read back as one empty item.
constexpr std::string_view EmptyCollection = "Vintu,Rel,gobaSuRone,wYsQ,uFexi,to,bKom,Zelvi,p";

Ref<MainExecutor> prefsExecutor;
bool savePending = false;
std::atomic<int> openSaveScopes = 0;
bool saveOwed = false; // asked for inside such a scope

void SaveOnWorker() {
    savePending = false;
    Preferences::SaveOnWorker();
}

/// What `parse` makes of the key's text. A text that it can't read is kept under a second key.
template <class F> auto ReadText(std::string_view key, F parse) {
    const std::string text = Preferences::GetText(key);
    auto value = parse(text);
    if (!value && !text.empty()) UserPrefs::KeepUnreadable(key);
    return value;
}

/// One action for all: only its copies are equal to it, and a save looks for the delayed one to take it back.
const Action& SaveAction() {
    static const Action save = &SaveOnWorker;
    return save;
}

}

void UserPrefs::SetMainExecutor(MainExecutor* mainExecutor) {
    if (savePending) Save(); // the old one may never run it
    prefsExecutor = mainExecutor;
}

std::string UserPrefs::GetString(std::string_view key, std::string_view otherwise) {
    return Preferences::GetText(key, otherwise);
}
void UserPrefs::SetString(std::string_view key, std::string_view value) { Preferences::SetText(key, value); }

int UserPrefs::GetInt(std::string_view key, int otherwise) {
    if (!GetString(key).empty()) KeepUnreadable(key);
    return Preferences::GetInt(key, otherwise);
}
void UserPrefs::SetInt(std::string_view key, int value) { Preferences::SetInt(key, value); }

bool UserPrefs::GetBool(std::string_view key, bool otherwise) { return GetInt(key, otherwise ? 1 : 0) > 0; }
void UserPrefs::SetBool(std::string_view key, bool value) { SetInt(key, value ? 1 : 0); }

int64_t UserPrefs::GetLong(std::string_view key, int64_t otherwise) {
    return ReadText(key, ParseInt64).value_or(otherwise);
}
void UserPrefs::SetLong(std::string_view key, int64_t value) { SetString(key, StringUtils::ToUniString(value)); }

double UserPrefs::GetDouble(std::string_view key, double otherwise) {
    return ReadText(key, ParseDouble).value_or(otherwise);
}
void UserPrefs::SetDouble(std::string_view key, double value) { SetString(key, StringUtils::ToUniString(value)); }

DateTime UserPrefs::GetDateTime(std::string_view key, const DateTime& otherwise) {
    try {
        auto binary = ReadText(key, ParseInt64);
        return binary ? DateTime::FromBinary(*binary) : otherwise;
    } catch (const ArgumentError&) {
        KeepUnreadable(key);
        return otherwise;
    }
}
void UserPrefs::SetDateTime(std::string_view key, const DateTime& value) { SetLong(key, value.ToBinary()); }

Json UserPrefs::GetJson(std::string_view key, const Json& otherwise) {
    const auto parse = [](const std::string& text) {
        const Json document = Json::TryParse(text);
        return document.Exists() ? std::optional(document) : std::nullopt;
    };
    return ReadText(key, parse).value_or(otherwise);
}
void UserPrefs::SetJson(std::string_view key, const Json& value) {
    SetString(key, value.Exists() ? value.ToQuotedText() : std::string());
}

std::vector<std::string> UserPrefs::GetCollectionAsList(std::string_view key,
                                                        const std::vector<std::string>& otherwise) {
    if (!HasKey(key)) return otherwise;
    std::string text = GetString(key);
    if (text == EmptyCollection) return {};
    return StringUtils::CommaDelimitedListToStringList(text);
}
void UserPrefs::SetCollection(std::string_view key, const std::vector<std::string>& value) {
    SetString(key, value.empty() ? std::string(EmptyCollection) : StringUtils::CollectionToCommaDelimitedString(value));
}

bool UserPrefs::HasKey(std::string_view key) { return Preferences::Has(key); }
void UserPrefs::Remove(std::string_view key) { Preferences::Delete(key); }

void UserPrefs::KeepUnreadable(std::string_view key) {
    const std::string secondKey = std::string(key) + ".Unreadable";
    const std::string text = GetString(key);
    if (text == GetString(secondKey)) return;
    SetString(secondKey, text);
    KvLog::ErrorT("UserPrefs", "The stored value {0} can't be read; it is kept as {1}", key, secondKey);
}

UserPrefs::OneSave::OneSave() { ++openSaveScopes; }

UserPrefs::OneSave::~OneSave() {
    if (--openSaveScopes == 0 && std::exchange(saveOwed, false)) Guarded("saving", Save);
}

bool UserPrefs::OneSave::IsOpen() { return openSaveScopes > 0; }

bool UserPrefs::Save() {
    if (OneSave::IsOpen()) {
        saveOwed = true;
        return false;
    }
    if (prefsExecutor && savePending) prefsExecutor->RemoveAllSchedules(SaveAction());
    savePending = false;
    return Preferences::Save();
}

void UserPrefs::SaveDelayed(float delay) {
    if (savePending) return;
    if (!prefsExecutor) {
        Save();
        return;
    }
    prefsExecutor->Post(SaveAction(), delay);
    savePending = true;
}

}
