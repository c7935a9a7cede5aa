/*
 * Ties text names that content can use to the values of the game's enums, with one helper for each
 * enum, and then lets `GoalState` register itself. The helpers sit in an unnamed namespace, so
 * `RegisterKinds` is the one way in and runs them in a fixed order. They share no variables; each
 * hands its table to the engine through `Enumeration`. The pairs are written by hand, so a value
 * added to an enum stays without a name until it gets a pair here, and the compiler does not point
 * out a missing one.
 */
#include "kinds/Register.h"

#include "engine/registry/Class.h"
#include "kinds/BoostType.h"
#include "kinds/ClearType.h"
#include "kinds/GadgetType.h"
#include "kinds/GoalState.h"
#include "kinds/GoalType.h"
#include "kinds/RaccoonType.h"
#include "kinds/SeasonalConfigType.h"
#include "kinds/Worlds.h"

namespace Brenvik::Velmora {

using namespace Engine;

namespace {

// The order follows the bits, not the numbers in the names: `World6` is 256 and comes after the
// gadget worlds, because 32, 64 and 128 belong to those.
void RegisterWorlds() {
    using enum Worlds;
    // `None` is 0 and has no bit set. `AllWorlds` shares no bit with a single world: 1 & (1 << 30)
    // is 0, so a test for one does not find the other.
    Enumeration<Worlds>("Worlds", {{"None", None},
                                   {"World1", World1},
                                   {"World2", World2},
                                   {"World3", World3},
                                   {"World4", World4},
                                   {"World5", World5},
                                   {"JetbikeWorld", JetbikeWorld},
                                   {"LaserShipWorld", LaserShipWorld},
                                   {"SupersonicBoardWorld", SupersonicBoardWorld},
                                   {"World6", World6},
                                   {"AllWorlds", AllWorlds}});
}

// `using enum` stays inside each function because the enums share names: `None` is in `Worlds`,
// `GadgetType` and `GoalType`, and opening two of them in one scope would not compile.
void RegisterGadgetType() {
    using enum GadgetType;
    // `JetBike` has a capital B here, unlike `JetbikeWorld` among the worlds. Text that names
    // either has to follow its own spelling.
    Enumeration<GadgetType>(
        "GadgetType",
        {{"None", None}, {"JetBike", JetBike}, {"LaserShip", LaserShip}, {"SupersonicBoard", SupersonicBoard}});
}

// `Shield` is a name in `ClearType` too. Each is registered under the name of its own enum, which
// keeps them apart.
void RegisterBoostType() {
    using enum BoostType;
    Enumeration<BoostType>("BoostType", {{"Coin", Coin},
                                         {"Shield", Shield},
                                         {"Magnet", Magnet},
                                         {"DoubleCoins", DoubleCoins},
                                         {"ScoreMultiplier", ScoreMultiplier},
                                         {"Power", Power},
                                         {"CoinBox", CoinBox},
                                         {"SuperJump", SuperJump},
                                         {"BountyBox", BountyBox},
                                         {"SeasonalToken", SeasonalToken}});
}

// Each pair joins a name to its value directly, so the order of the pairs carries no meaning.
// Keeping that of the enum, from `Basic` as 0 to `Cocoking` as 8, makes a gap easy to spot.
void RegisterRaccoonType() {
    using enum RaccoonType;
    Enumeration<RaccoonType>("RaccoonType", {{"Basic", Basic},
                                             {"Big", Big},
                                             {"Runner", Runner},
                                             {"Flyer", Flyer},
                                             {"TeamworkBig", TeamworkBig},
                                             {"MadScientist", MadScientist},
                                             {"FighterPilot", FighterPilot},
                                             {"Floatie", Floatie},
                                             {"Cocoking", Cocoking}});
}

// The strings are independent of the enumerators: renaming one in C++ leaves its text name as it
// was, while changing a string cuts off whatever still uses the old name.
void RegisterClearType() {
    using enum ClearType;
    Enumeration<ClearType>("ClearType", {{"Hit", Hit},
                                         {"Shockwave", Shockwave},
                                         {"SuperjumpSmash", SuperjumpSmash},
                                         {"SaveMe", SaveMe},
                                         {"SuperpowerBlast", SuperpowerBlast},
                                         {"SuperpowerHit", SuperpowerHit},
                                         {"SnowballHit", SnowballHit},
                                         {"Shield", Shield},
                                         {"RaccoonPushback", RaccoonPushback},
                                         {"LaneClearBlast", LaneClearBlast},
                                         {"MadScientistProjectile", MadScientistProjectile},
                                         {"TeamworkFriendHit", TeamworkFriendHit},
                                         {"RaccoonSmash", RaccoonSmash},
                                         {"TeamworkFriendBlast", TeamworkFriendBlast},
                                         {"LaserShipLaser", LaserShipLaser},
                                         {"ExplosionBlast", ExplosionBlast}});
}

// The strings repeat the enumerators letter for letter, so `HitFlyingRaccons` and
// `HitScientistRaccons` have to be written in content just as they are here.
void RegisterGoalType() {
    using enum GoalType;
    // `GoalTypeMax` gets a name like the goals before it, so this table does not stop content from
    // naming it.
    Enumeration<GoalType>("GoalType", {{"None", None},
                                       {"HitRaccoons", HitRaccoons},
                                       {"HitBigRaccoons", HitBigRaccoons},
                                       {"HitFlyingRaccons", HitFlyingRaccons},
                                       {"DefeatRaccoonBoss", DefeatRaccoonBoss},
                                       {"CollectCoins", CollectCoins},
                                       {"CollectCoinBoxes", CollectCoinBoxes},
                                       {"PickupSuperPowers", PickupSuperPowers},
                                       {"PickupMagnets", PickupMagnets},
                                       {"PickupSuperJumps", PickupSuperJumps},
                                       {"JumpObstacles", JumpObstacles},
                                       {"SlideUnderObstacles", SlideUnderObstacles},
                                       {"RunSecondsWithoutCrashing", RunSecondsWithoutCrashing},
                                       {"SwingCrane", SwingCrane},
                                       {"UpgradeAttractions", UpgradeAttractions},
                                       {"OpenChests", OpenChests},
                                       {"BoostRaccoonBoxes", BoostRaccoonBoxes},
                                       {"ConvertCoinToGem", ConvertCoinToGem},
                                       {"HitRunningRaccoons", HitRunningRaccoons},
                                       {"FlyUsingKite", FlyUsingKite},
                                       {"HitGoldSwitch", HitGoldSwitch},
                                       {"CrossRope", CrossRope},
                                       {"HitScientistRaccons", HitScientistRaccons},
                                       {"PickupSnowball", PickupSnowball},
                                       {"DestroyObstaclesWithSnowball", DestroyObstaclesWithSnowball},
                                       {"HitBasicRaccoons", HitBasicRaccoons},
                                       {"CollectTokens", CollectTokens},
                                       {"SwingVine", SwingVine},
                                       {"PassThroughTheWallHole", PassThroughTheWallHole},
                                       {"RunSecondsWithoutFalling", RunSecondsWithoutFalling},
                                       {"HitCoconutRaccoon", HitCoconutRaccoon},
                                       {"GoalTypeMax", GoalTypeMax}});
}

// The remote configuration uses other words, such as "chinese_new_year" for `ChineseNewYear`.
// `SeasonOf` translates those by itself, so a new season needs an entry in both places.
void RegisterSeasonalConfigType() {
    using enum SeasonalConfigType;
    Enumeration<SeasonalConfigType>(
        "SeasonalConfigType",
        {{"Default", Default}, {"Halloween", Halloween}, {"Christmas", Christmas}, {"ChineseNewYear", ChineseNewYear}});
}

}

// A helper for a new enum needs its call here, since nothing outside can reach it.
void RegisterKinds() {
    RegisterSeasonalConfigType();
    RegisterWorlds();
    RegisterGadgetType();
    RegisterBoostType();
    RegisterRaccoonType();
    RegisterClearType();
    RegisterGoalType();
    GoalState::Register();
}

}
