#pragma once

#include <string>

#include "engine/registry/Value.h"
#include "screens/performance/PerformanceManager.h"
#include "ui_toolkit/scroll/AbstractCellData.h"

namespace Brenvik::Velmora {

class VqGameStateManager;
struct SettingsData;

/// What a row of the settings or of the legal terms stands for.
enum class SettingsCellType : int {
    LegalTerms,
    Contact,
    Music,
    SoundFX,
    InterestAds,
    Notifications,
    Eula,
    PrivacyPolicy,
    ChildSafe,
    ePrivacy,
    ReminderSound,
    HowToPlay,
    HelpAndSupport,
    Quality,
    GooglePlay,
    GameCenter,
    Achievemetns,
    RewardProbabilities,
    Country,
    Coupons,
    HapticFeedback,
    PermissionManager,
    ResetUser
};

/// One row. It is also the data of the action that the row fires.
struct SettingsCellData : AbstractCellData {
    explicit SettingsCellData(SettingsCellType settingsType) : settingsType(settingsType) {}

    SettingsCellType settingsType;
    Engine::Wired<VqGameStateManager> gameStateManager; // set by the screen that lists the row
};

struct CheckboxCellData : SettingsCellData {
    CheckboxCellData(SettingsCellType type, std::string key, bool SettingsData::* setting)
        : SettingsCellData(type), localizationKey(std::move(key)), setting(setting) {}
    const Engine::Type& CellControllerType() const override;

    std::string localizationKey;
    bool SettingsData::* setting; // what it shows
    bool isChecked = false;
};

struct SettingsButtonCellData : SettingsCellData {
    SettingsButtonCellData(SettingsCellType type, std::string key)
        : SettingsCellData(type), localizationKey(std::move(key)) {}
    const Engine::Type& CellControllerType() const override;

    std::string localizationKey;
};

struct PerformanceCellData : SettingsCellData {
    PerformanceCellData() : SettingsCellData(SettingsCellType::Quality) {}
    const Engine::Type& CellControllerType() const override;

    Quality quality = Quality::Undefined;
};

/// A row that depends on the phone's game service.
struct GameServiceCellData : SettingsCellData {
    using SettingsCellData::SettingsCellData;

    bool isSignedIn = false;
    bool canTriggerRemoteRestore = false; // the backend knows this game under another player
};

struct GooglePlayCellData : GameServiceCellData {
    GooglePlayCellData() : GameServiceCellData(SettingsCellType::GooglePlay) {}
    const Engine::Type& CellControllerType() const override;
};

struct AchievementCellData : GameServiceCellData {
    AchievementCellData() : GameServiceCellData(SettingsCellType::Achievemetns) {}
    const Engine::Type& CellControllerType() const override;
};

struct CountryPreviewCellData : SettingsCellData {
    CountryPreviewCellData(std::string key, std::string code)
        : SettingsCellData(SettingsCellType::Country), localizationKey(std::move(key)), countryCode(std::move(code)) {}
    const Engine::Type& CellControllerType() const override;

    std::string localizationKey;
    std::string countryCode;
};

/// What the row that fired an action stands for. Throws InvalidCastError if the action's data is no `Row`.
template <class Row> SettingsCellType TypeOfRow(const Engine::Value& data) {
    if (!data.Is<Row>()) throw Engine::InvalidCastError("The action comes from another kind of row");
    return data.Record<Row>()->settingsType;
}

/// The key of a country's name.
inline std::string CountryCodeLocalizationKey(const std::string& countryCode) { return "country.plain." + countryCode; }

}
