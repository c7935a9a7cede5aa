#include "run/placeables/pickups/BountyBox.h"

#include "characters/animation/MainCharacterAnimationController.h"
#include "engine/content/ContentCheck.h"
#include "engine/registry/Class.h"
#include "run/controller/RunnerController.h"
#include "run/hud/RunnerUIController.h"
#include "run/movement/kinematics/CharacterPathKinematics.h"

namespace Brenvik::Velmora {

using namespace Engine;

void BountyBox::OnPlaced() {
    Pickup::OnPlaced();
    isDropStarted = false;
    dropAnimation->GetObject().SetActive(false);
    StartUpdates();
}

void BountyBox::OnUpdate(float deltaTime, CharacterPathKinematics* characterPathKinematics) {
    for (const Ref<Transform>& part : transformsToRotate) part->Turn({0, rotationSpeed * deltaTime, 0});
    const float distance = std::abs(GetTransform().Position().z - characterPathKinematics->worldSpacePosition.z);
    if (isDropStarted || distance > characterPathKinematics->runningSpeed * TimeUntilDrop) return;
    isDropStarted = true;
    dropAnimation->GetObject().SetActive(true);
    dropAnimation->Play(DropClip);
    dropAnimation->Rewind(DropClip);
    dropSound.Play();
}

void BountyBox::OnCustomColliderEnter(KvBoxCollider*) {
    runnerController->characterPathKinematics->mainCharacterAnimationController->SetAnimationAction(
        MainCharacterAnimationController::Action::RunCheer);
    runnerController->runnerUiController->PlayPremiumBoxRewardSequence();
}

void BountyBox::Register() {
    Class<BountyBox, Pickup>("BountyBox")
        .Field("dropAnimation", &BountyBox::dropAnimation)
        .Field("dropSound", &BountyBox::dropSound)
        .Field("rotationSpeed", &BountyBox::rotationSpeed)
        .Field("transformsToRotate", &BountyBox::transformsToRotate);
    ContentCheck::Add(typeid(BountyBox), [](Object& object, ContentCheck& check) {
        const auto& clips = static_cast<const BountyBox&>(object).dropAnimation->clips;
        if (std::ranges::none_of(clips, [](const Ref<Clip>& clip) { return clip->Name() == DropClip; }))
            check.Mistake(Engine::Format("dropAnimation needs the clip {0}", DropClip));
    });
}

}
