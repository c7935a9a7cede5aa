/*
 * Fills the foot of a page with two web links and a text that switches between the game's name
 * with its version and the id of the device. Init has to run first, because it stores the manager
 * that ToggleUdid uses. The id comes separately through SetUdid, which only stores it, so a text
 * already on screen stays until the next toggle.
 */
#include "settings/SettingsFooterController.h"

#include "core/localisation/L10n.h"
#include "core/platform/AppPlugin.h"
#include "core/platform/BuildStore.h"
#include "core/util/BuildConfig.h"
#include "engine/registry/Class.h"
#include "partner/DMVqManager.h"
#include "screens/buttons/GameActionButton.h"
#include "screens/kit/Piece.h"
#include "screens/states/VqGameStateManager.h"
#include "user/UserManager.h"

namespace Brenvik::Velmora {

void SettingsFooterController::Init(VqGameStateManager& manager) {
    gameStateManager = &manager;
    const StoreGroup group = BuildStore::Group();
    // China shows neither link. Dodirire shows only the second, which leads to
    // "/eula#other-parties", and the other groups show both, the second leading to "/eula".
    const bool linksToMaker = group != StoreGroup::China && group != StoreGroup::Dodirire;
    const char* terms = group == StoreGroup::Dodirire ? "/eula#other-parties" : "/eula";
    brenvikButton->RegisterClick(manager, GameAction::OpenUrl, BuildConfig::Site() + "/about");
    brenvikButton->GetObject().SetActive(linksToMaker);
    othersButton->RegisterClick(manager, GameAction::OpenUrl, BuildConfig::Site() + terms);
    othersButton->GetObject().SetActive(group != StoreGroup::China);
    udidButton->RegisterClick(manager, GameAction::Udid);
    text->SetText(GetAppNameAndVersion());
}

std::string SettingsFooterController::GetAppNameAndVersion() {
    return L10n::GetText("settings.app_name_long") + " " + AppPlugin::AppVersion();
}

void SettingsFooterController::ToggleUdid() {
    // The flag flips first, so from its initial false the first tap shows the id and the second
    // brings the name back.
    isUdidDisplayed = !isUdidDisplayed;
    if (!isUdidDisplayed) return text->SetText(GetAppNameAndVersion());
    text->SetText(udid + "\n" + gameStateManager->dmVqManager->engineVersion);
    // Reached only when the id appears, so hiding it sends nothing.
    gameStateManager->userManager->SendUserStateToBackend(true, false);
}

void SettingsFooterController::Register() {
    using This = SettingsFooterController;
    Engine::Class<This, Engine::Component>("SettingsFooterController")
        .Field("BrenvikButton", &This::brenvikButton)
        .Field("OthersButton", &This::othersButton)
        .Field("UdidButton", &This::udidButton)
        .Field("Text", &This::text);
}

}
