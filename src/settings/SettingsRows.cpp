/*
 * Decides which rows the settings and the legal terms show, in which order and with which values.
 * The choice depends on the store group and on a SettingsData snapshot, with no access to the
 * managers, so the same input gives the same list. Rows are built first and filled afterwards by
 * CopySettingTo, which can also refresh a single row later.
 */
#include "settings/SettingsRows.h"

#include <algorithm>

namespace Brenvik::Velmora {

void CopySettingTo(SettingsCellData& row, const SettingsData& settings) {
    if (auto* checkbox = dynamic_cast<CheckboxCellData*>(&row)) {
        // The checkbox carries a pointer to a SettingsData member, so one line serves all of them:
        // the row made with isMusicActive reads that field, the one made with isSfxActive reads
        // the other.
        checkbox->isChecked = settings.*checkbox->setting;
    } else if (auto* performance = dynamic_cast<PerformanceCellData*>(&row)) {
        performance->quality = settings.quality;
    } else if (auto* service = dynamic_cast<GameServiceCellData*>(&row)) {
        service->isSignedIn = settings.isSignedIntoGameCenter;
        service->canTriggerRemoteRestore = settings.canRestoreWithGameCenter;
    }
}

SettingsRows RowsOfSettings(StoreGroup group, const SettingsData& settings) {
    using Row = SettingsCellType;
    // Each flag builds on the one before, so a group excluded early loses all that follows.
    // GlobalHuawei keeps reminders but has no push, and so no ad choice or game service. China
    // keeps push and stops at the ad choice. Amazon can have the ad choice once the age gate is
    // passed, but not the game service.
    const bool hasReminders = group != StoreGroup::Zavavo && group != StoreGroup::Dodirire;
    const bool hasPush = hasReminders && group != StoreGroup::GlobalHuawei;
    const bool hasAdChoice = hasPush && group != StoreGroup::China && settings.ageGatePassed;
    const bool hasGameService = hasAdChoice && group != StoreGroup::Amazon && settings.gameCenterAvailable;

    SettingsRows rows;
    const auto checkbox = [&rows](Row type, const char* key, bool SettingsData::* setting) {
        rows.push_back(std::make_shared<CheckboxCellData>(type, key, setting));
    };
    const auto button = [&rows](Row type, const char* key) {
        rows.push_back(std::make_shared<SettingsButtonCellData>(type, key));
    };

    if (hasGameService) {
        rows.push_back(std::make_shared<GooglePlayCellData>());
        rows.push_back(std::make_shared<AchievementCellData>());
    }
    // The group has to allow push and the phone has to offer it.
    if (hasPush && settings.pushNotificationsAvailable)
        checkbox(Row::Notifications, "settings.notifications", &SettingsData::subscribedToPushNotifications);
    checkbox(Row::Music, "settings.music", &SettingsData::isMusicActive);
    checkbox(Row::SoundFX, "settings.sfx", &SettingsData::isSfxActive);
    if (settings.isHapticAvailable)
        checkbox(Row::HapticFeedback, "settings.haptic_feedback", &SettingsData::isHapticActive);
    if (hasReminders) checkbox(Row::ReminderSound, "settings.reminder", &SettingsData::reminderSoundActive);
    button(Row::LegalTerms, "settings.legal_terms");
    button(Row::PrivacyPolicy, "settings.privacy_policy");
    // At most one of the two InterestAds rows appears. Where consent is required it is a button
    // that leads to the consent screens, otherwise a checkbox. That checkbox is ticked when
    // interest-based ads are disabled, not when they are on.
    if (hasAdChoice && settings.isGdprConsentRequired) button(Row::InterestAds, "settings.interest-based_ads");
    if (hasAdChoice && !settings.isGdprConsentRequired)
        checkbox(Row::InterestAds, "settings.interest_based_ads", &SettingsData::areInterestBasedAdsDisabled);
    button(Row::RewardProbabilities, "settings.probabilities");
    if (settings.showHowToPlay) button(Row::HowToPlay, "settings.how_to_play");
    rows.push_back(std::make_shared<PerformanceCellData>());
    if (settings.areCouponsEnabled) button(Row::Coupons, "settings.coupons");
    if (settings.isSupportAvailable) button(Row::HelpAndSupport, "settings.help_and_support");
    // The partner edition's labels show as they stand, unless a language has a text under them.
    button(Row::PermissionManager, "权限管理");
    button(Row::ResetUser, "注销账号");

    // Filling comes last and covers the whole list, so the code above need not set values.
    for (const auto& row : rows) CopySettingTo(*row, settings);
    return rows;
}

SettingsRows RowsOfLegalTerms(StoreGroup group, bool showChildSafe, bool showEPrivacy,
                              const std::optional<std::string>& countryCode) {
    using Row = SettingsCellType;
    SettingsRows rows{std::make_shared<SettingsButtonCellData>(Row::Eula, "settings.eula")};
    // In China the list ends after the licence row, whatever the other arguments say.
    if (group == StoreGroup::China) return rows;
    if (showChildSafe) rows.push_back(std::make_shared<SettingsButtonCellData>(Row::ChildSafe, "settings.child_safe"));
    if (showEPrivacy) rows.push_back(std::make_shared<SettingsButtonCellData>(Row::ePrivacy, "settings.eprivacy"));
    rows.push_back(std::make_shared<SettingsButtonCellData>(Row::Contact, "settings.contact"));
    if (countryCode) rows.push_back(std::make_shared<CountryPreviewCellData>("settings.country_select", *countryCode));
    return rows;
}

}
