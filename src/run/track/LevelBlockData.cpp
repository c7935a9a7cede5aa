/*
 * Makes level blocks known to the registry and fills them in on demand. `Register` names both
 * enumerations and the block's fields, and adds a content check for the length. `LayOut` runs the
 * function kept in `lay`, which is not a registered field and has to be set in code.
 */
#include "run/track/LevelBlockData.h"

#include "engine/content/ContentCheck.h"
#include "engine/registry/Class.h"
#include "run/placeables/data/PlaceableProxyData.h"

namespace Brenvik::Velmora {

using namespace Engine;

// Takes the function out of `lay` before running it, so a later or nested call finds nothing and
// returns. The local copy keeps the function alive while it runs. If it throws, `lay` stays empty
// and a further call does not try again.
void LevelBlockData::LayOut() {
    if (const std::function<void()> once = std::exchange(lay, {})) once();
}

void LevelBlockData::Register() {
    Enumeration<Types>("LevelBlockType", {{"Basic", Types::Basic},
                                          {"RunStart", Types::RunStart},
                                          {"Special", Types::Special},
                                          {"TeamworkCheckpoint", Types::TeamworkCheckpoint},
                                          {"Boss", Types::Boss},
                                          {"Portal", Types::Portal},
                                          {"Test", Types::Test},
                                          {"Checkpoint", Types::Checkpoint},
                                          {"PortalTransition", Types::PortalTransition},
                                          {"None", Types::None},
                                          {"GadgetIntro", Types::GadgetIntro}});
    Enumeration<SubTypes>("LevelBlockSubType", {{"Normal", SubTypes::Normal},
                                                {"Start", SubTypes::Start},
                                                {"Intro", SubTypes::Intro},
                                                {"Outro", SubTypes::Outro},
                                                {"Portal", SubTypes::Portal}});
    Class<LevelBlockData, Asset>("LevelBlockData")
        .Field("Length", &LevelBlockData::length)
        .Field("PlayerSpeed", &LevelBlockData::playerSpeed)
        .Field("Type", &LevelBlockData::type)
        .Field("SubType", &LevelBlockData::subType)
        .Field("AllowedWorlds", &LevelBlockData::allowedWorlds)
        .Field("Sucessors", &LevelBlockData::sucessors)
        .Field("Placeables", &LevelBlockData::placeables)
        .Field("MovementNodes", &LevelBlockData::movementNodes);

    // Reports a length of 0 as well as a negative one; 1 is the least that passes.
    ContentCheck::Add(typeid(LevelBlockData), [](Object& object, ContentCheck& check) {
        const auto& block = static_cast<LevelBlockData&>(object);
        if (block.length <= 0) check.Mistake("a block needs a Length above 0, or the track never gets past it");
    });
}

}
