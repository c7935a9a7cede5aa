/*
 * Pauses a running game twenty times and compares two snapshots of the visible scene, taken thirty
 * frames apart in each pause. A snapshot is gathered by a recursive walk from the run's
 * controller, the hero's controller and the camera, and files positions, scales, directions and
 * living particles under each object's path.
 */
#include "support/PlayedRun.h"

#include <map>

#include "characters/VqCharacterController.h"
#include "engine/particles/Particles.h"
#include "kinds/BoostType.h"
#include "run/camera/CameraFollowPlayer.h"
#include "run/controller/PickUpsController.h"

using namespace Brenvik::Velmora;
using namespace Engine;

namespace {

using Places = std::map<std::string, std::vector<Vector3>>; // by path

void Note(const Transform& at, const std::string& above, Places& places) {
    const SceneObject& object = at.GetObject();
    // Returning here drops the whole subtree, so nothing below an inactive object or below
    // FrozenPicture is compared.
    if (!object.ActiveInTree() || object.Name() == "FrozenPicture") return;
    const std::string path = above + "/" + object.Name();
    std::vector<Vector3>& own = places[path];
    // Appends, because siblings of one name share a path and a root may be reached twice.
    own.insert(own.end(), {at.Position(), at.WorldScale(), at.GetForward()});
    if (const auto* particles = object.GetComponent<Particles>())
        for (const Particles::Particle& particle : particles->Living()) own.push_back(particle.position);
    for (const Transform* child : at.Children()) Note(*child, path, places);
}

Places WhatCanBeSeen(const PlayedRun& run) {
    Places places;
    for (const Component* root : std::initializer_list<const Component*>{
             &run.Controller(), run.Controller().characterController.Get(), run.Controller().cameraFollowPlayer.Get()})
        Note(root->GetTransform(), "", places);
    return places;
}

// Behind the dialog stands the last picture, so whatever goes on there leaps when the run does.
TEST(Pause, NothingMovesBehindIt) {
    PlayedRun::Play([](PlayedRun& run) {
        for (int i = 0; i < 20; ++i) {
            if (i % 5 == 0) run.Controller().pickUpsController->PickupBoost(BoostType::Shield);
            run.Frames(47);
            run.Game().FireAction(GameAction::Pause);
            run.Frames(1);
            ASSERT_EQ(run.State(), "GiveUp");
            const Places before = WhatCanBeSeen(run);
            run.Frames(30);
            // A path that is new since the first snapshot fails just like one whose values have
            // changed.
            for (const auto& [path, places] : WhatCanBeSeen(run)) {
                const auto known = before.find(path);
                EXPECT_TRUE(known != before.end() && known->second == places) << path << " at pause " << i;
            }
            run.Game().FireAction(GameAction::Go);
        }
    });
}

}
