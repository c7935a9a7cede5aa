/*
 * Lets a test put obstacles and pickups into a running game and send the hero past them. Play
 * starts the game and fills in run and pools, so the helpers that use those work only inside its
 * callback. A test makes an entry with Entry, Novel or Spring, places it with Put and then calls
 * RunOn.
 */
#pragma once

#include "PlaceablesTest.h"

#include "engine/content/Content.h"
#include "run/controller/Clearing.h"
#include "run/placeables/pickups/SuperJumpPickup.h"
#include "support/PlayedRun.h"

/// The real game on an empty road. Entries count from the hero.
class OnTheTrackTest : public PlaceablesTest {
protected:
    void Play(const std::function<void(PlayedRun&)>& test) {
        PlayedRun::Play([&](PlayedRun& game) {
            run = &game.Controller();
            pools = run->prefabPoolManager;
            // Comes before the clearing, so that nothing new fills the road during the 60 frames
            // that follow.
            run->dontSpawnCollidables = true;
            run->clearing->ClearAllNearAndFarObstacles(false, false, false, true);
            game.Frames(60);
            game.Hero().godMode = false;
            test(game);
        });
    }

    template <class T = PlaceableObject> T& Put(PlaceableProxyData& data) {
        // Allowed for this one placement only, so the game adds nothing of its own afterwards.
        run->dontSpawnCollidables = false;
        T& placed = *Place<T>(data, {0, 0, HeroZ()});
        run->dontSpawnCollidables = true;
        return placed;
    }
    float HeroZ() const { return run->characterPathKinematics->worldSpacePosition.z; }
    /// Runs so far, and gives the greatest height on the way.
    float RunOn(PlayedRun& game, float distance) const {
        const float goal = HeroZ() + distance;
        float highest = 0;
        EXPECT_TRUE(game.Until([&] {
            highest = std::max(highest, game.Hero().worldSpacePosition.y);
            // A crash ends the wait too, and the check after it then fails the test.
            return HeroZ() >= goal || game.Hero().crashed;
        }));
        EXPECT_FALSE(game.Hero().crashed);
        return highest;
    }
    /// An entry for a kind that the game's content doesn't have yet, with a pool of one.
    template <class Data = PlaceableProxyData> Data& Novel(const std::string& json, Vector3 position) {
        // kinds grows with each call, so the paths differ: novel/0, then novel/1.
        const std::string path = "novel/" + std::to_string(kinds.size());
        Content::AddFile(path + ".json", json);
        PlaceableObject* prefab = Content::Load<PlaceableObject>(path);
        pools->CreatePool(prefab, 1, false);
        PlaceableData& kind = *kinds.emplace_back(std::make_unique<PlaceableData>());
        kind.prefabPairs.emplace_back().prefab = prefab;
        // The group kind only serves to get an entry made and is replaced on the next line.
        Data& data = Entry<Data>("group", position);
        data.placeableData = &kind;
        return data;
    }
    SuperJumpPickupData& Spring(Vector3 position) {
        auto& data = Entry<SuperJumpPickupData>("super_jump", position);
        data.distance = 20;
        data.jumpCurve = std::make_shared<Curve>(std::vector<Curve::Key>{{0, 0}, {0.5f, 4}, {1, 0}});
        return data;
    }

    std::vector<std::unique_ptr<PlaceableData>> kinds;
};
