/*
 * Gathers the registration of the classes for rewarded videos and the reward wheel in one
 * function, so that its caller needn't know them one by one. A further class of this area that is
 * to be registered needs its line here.
 */
#include "economy/videos/Register.h"

#include "economy/videos/RewardedVideoConfig.h"
#include "economy/videos/VideoUIController.h"
#include "economy/videos/tables/IncrementalRandomRewardTable.h"
#include "economy/videos/tables/RandomRewardVideoConfig.h"
#include "economy/videos/wheel/RewardWheelAnimationEvents.h"
#include "economy/videos/wheel/RewardWheelInputController.h"
#include "economy/videos/wheel/RewardWheelPiece.h"
#include "economy/videos/wheel/RouletteController.h"
#include "economy/videos/wheel/RouletteUIController.h"

namespace Brenvik::Velmora {

void RegisterVideos() {
    RewardedVideoConfig::Register();
    RandomRewardVideoConfig::Register();
    IncrementalRandomRewardTable::Register();
    RewardWheelAnimationEvents::Register();
    RewardWheelInputController::Register();
    RewardWheelPiece::Register();
    // No include bears this class's name; its declaration comes in through one of the headers
    // above.
    RewardWheelScreen::Register();
    RouletteUIController::Register();
    RouletteController::Register();
    VideoUIController::Register();
}

}
