/*
 * Ties together the managers that a restore would touch, without running any logic. The
 * userStateRestoreHelper member of UserManager is a RestoreOffer, so a refused upload doesn't come
 * through this class.
 */
#pragma once

#include "engine/objects/Object.h"

namespace Brenvik::Velmora {

class BoxesManager;
class GadgetsManager;
class SpecialEventsManager;
class StoreManager;
class TutorialManager;
class UserManager;
class VqAdManager;
class VqBigQueryTracker;
class VqCurrencyManager;
class VqEventingAppSession;
class VqSpecialOfferConfig;

/// Not built yet: a stored game of another device, offered to the player.
class UserStateRestoreHelper : public Engine::Object {
public:
    Engine::Wired<UserManager> userManager;
    Engine::Wired<VqCurrencyManager> currencyManager;
    Engine::Wired<TutorialManager> tutorialManager;
    Engine::Wired<GadgetsManager> gadgetsManager;
    Engine::Wired<BoxesManager> boxesManager;
    Engine::Wired<SpecialEventsManager> specialEventsManager;
    Engine::Wired<VqEventingAppSession> appSession;
    Engine::Wired<VqAdManager> adManager;
    Engine::Wired<VqBigQueryTracker> bqTracker;
    Engine::Wired<VqSpecialOfferConfig> specialOfferConfig;
    Engine::Wired<StoreManager> storeManager;

    // Constant, so a caller that waits here for a restore never gets one.
    bool IsRestoreReady() const { return false; }
};

}
