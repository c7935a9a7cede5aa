#include "QuietGame.h"

#include "app/Main.h"
#include "app/VelmoraGame.h"
#include "core/platform/AndroidPluginManager.h"
#include "core/platform/AppPlugin.h"
#include "core/platform/BuildStore.h"
#include "core/prefs/UserPrefs.h"
#include "desktop/DesktopPhone.h"
#include "events/missions/SpecialEventsManager.h"
#include "screens/states/VqGameStateManager.h"

namespace Brenvik::Velmora {

namespace {

using namespace Engine;

constexpr int64_t AllTutorials = (1 << 20) - 1;

void ForgetTheEarlierPhone() {
    AndroidPluginManager::Forget();
    AppPlugin::ForgetFacts();
    BuildStore::cachedGroup.reset();
}

Json WithoutPosters(const Json& offers) {
    Json kept = Json::Array();
    for (const Json& offer : offers.Items())
        if (offer["t"].AsText() == "SCREEN_IAP") kept.Add(offer);
    return kept;
}

void QuietenConfiguration(const Interruptions& wanted) {
    auto& phone = dynamic_cast<DesktopPhone&>(NativeSide::Current());
    Json configuration = Json::TryParse(DesktopPhone::ConfigurationOfPack());
    Json extension = configuration["ext"];
    if (!extension.IsObject()) return;
    if (!wanted.tutorials) configuration.Remove("newcomerMinutes");
    if (!wanted.offers) extension.Set("sOV2", WithoutPosters(extension["sOV2"]));
    if (!wanted.scoreEvent) extension.Remove("scEs");
    if (!wanted.tokenEvent) extension.Remove("tEs");
    phone.SetConfiguration(configuration.ToText());
}

void TakeNewMissionsAsSeen() {
    SpecialEventsManager& missions = *Main::Instance()->GetGameStateManager().specialEventsManager;
    missions.onEventChanged.Add([&missions] {
        if (!missions.AreThereNewEvents()) return;
        missions.ClearNewEvents();
        UserPrefs::Save(); // or a kill would bring them back
    });
}

}

Game QuietGame(const Interruptions& wanted) {
    ForgetTheEarlierPhone();
    Main::useFriendlyHierarchyNames = true; // journeys and tests tell the price tags apart by them
    Game game = VelmoraGame();
    game.start = [&wanted, start = game.start] {
        if (!wanted.tutorials) UserPrefs::SetLong("LocalState.tS", AllTutorials);
        QuietenConfiguration(wanted);
        start();
        if (!wanted.newMissions) TakeNewMissionsAsSeen();
    };
    return game;
}

Game QuietGame() {
    static constexpr Interruptions None;
    return QuietGame(None);
}

}
