/*
 * Gives testers a few shortcuts on the settings screen: hiding the block, switching on debug mode,
 * sending logs and filling the purse. The handlers are bound by name in Register and pass the work
 * on to the managers, which have to be set before a button is pressed.
 */
#include "settings/SettingsDebugSettings.h"

#include "engine/objects/SceneObject.h"
#include "engine/registry/Class.h"
#include "screens/stack/StateControllerManager.h"
#include "screens/states/VqGameStateManager.h"
#include "user/VqCurrencyManager.h"
#include "user/services/DebugSettingsController.h"

namespace Brenvik::Velmora {

// Hides the content object and not the component itself. Nothing in this class shows it again.
void SettingsDebugSettings::Close() { content->SetActive(false); }

// It only switches debug mode on, so pressing it again does not switch it back.
void SettingsDebugSettings::FullMenu() { sceneControllerManager->SetDebugMode(true); }

void SettingsDebugSettings::SendLogs() { DebugSettingsController::Instance().SendLogs(false); }

void SettingsDebugSettings::PlentyCurrency() {
    static constexpr std::pair<const char*, int> Gifts[]{
        {"gems", 789},      {"coins", 12345},          {"raccoons", 956},
        {"tokens", 678},    {"headstart-boost", 99},   {"jet-bike", 99},
        {"laser-ship", 99}, {"seasonal-tokens", 2000}, {"supersonic-board", 99}};
    // Each currency is given in a call of its own, all with the same reason and item, so the gifts
    // can be told apart from earned ones.
    for (const auto& [currency, amount] : Gifts)
        gameStateManager->currencyManager->Give(
            {.currency = currency, .amount = amount, .reason = "offers-int", .item = "debug"});
}

void SettingsDebugSettings::Register() {
    using Self = SettingsDebugSettings;
    Engine::Class<Self, Engine::Component>("SettingsDebugSettings")
        .Field("Content", &Self::content)
        .Call("Close", &Self::Close)
        .Call("FullMenu", &Self::FullMenu)
        .Call("SendLogs", &Self::SendLogs)
        .Call("PlentyCurrency", &Self::PlentyCurrency)
        .Call("UnlockTokenEvent", &Self::UnlockTokenEvent);
}

}
