/*
 * Decides which interludes may play together, and links them all to the hero's animation. One that
 * wants to begin can ask `MayBegin`; `MakeWayFor` then ends those it can't play beside. Both read
 * `Rules` by the positions in `all`. When one ends, `LetOthersTakeAgain` tells the rest.
 * `SetCharacter` must be called for a new hero, as clip events and state changes come from that
 * hero's own animation.
 */
#include "run/interludes/Interludes.h"

#include <algorithm>

#include "animation/AnimationStateMachine.h"
#include "characters/CharacterInstance.h"
#include "characters/animation/CharacterAnimationEvents.h"
#include "run/camera/CameraFollowPlayer.h"
#include "run/controller/RunnerController.h"
#include "run/movement/kinematics/CharacterPathKinematics.h"

namespace Brenvik::Velmora {

// What the one that begins does to one that is on: x ends it, . lets it go on, and at - it doesn't begin. The columns
// are those that are on, in the order of the rows.
static constexpr std::string_view Rules[] = {
    /* superpower     */ "- . . . . - - . - - - - - - -",
    /* snowball       */ ". - . . . - - . - - - - - - -",
    /* kite           */ ". . x . . - - . - - - - - - -",
    /* rope           */ ". . . - . . . . . . . . . . -",
    /* charge         */ ". . . . . . . . - . . . . . -",
    /* climb          */ "x x x x . - - . - - - - - - -",
    /* descent        */ "x x x x . - - . - - - - - - -",
    /* revival        */ "x x x x . . . . x . . . . . -",
    /* pod            */ "x x x . . - - . - - - - - - -",
    /* mounting       */ "x x x x . . . . x . . . . . -",
    /* portal         */ ". . . . . . . . x - - - - - -",
    /* into a gadget  */ ". . . . . . . . x x - - - - -",
    /* and back       */ ". . . . . . . . x - - - - - -",
    /* head start     */ "x . . . . - - . - - - - - - -",
    /* tap scene      */ "x x x x x x x x x x x x x x -",
};

// A row has a mark for each column and a space between them: 15 columns make 15 + 14 = 29
// characters.
static constexpr bool EachHasAColumn(size_t count) {
    return std::ranges::all_of(Rules, [=](std::string_view row) { return row.size() == 2 * count - 1; });
}

// Doubling the column skips the spaces. `RuleFor(0, 5)` reads character 10 of the superpower's
// row, a `-`: it doesn't begin during a climb.
static char RuleFor(int begun, int on) { return Rules[begun][2 * on]; }

Interludes::Interludes(RunnerController& runner)
    : superpower(runner), snowball(runner), kite(runner), rope(runner), charge(runner),
      climb(runner, RooftopTransition::Way::Up), descent(runner, RooftopTransition::Way::Down), revival(runner),
      pod(runner), mounting(runner), portal(runner), gadgetPortal(runner), wayBack(runner), headStart(runner),
      tapScene(runner), run(runner),
      all(std::to_array<Interlude*>({&superpower, &snowball, &kite, &rope, &charge, &climb, &descent, &revival, &pod,
                                     &mounting, &portal, &gadgetPortal, &wayBack, &headStart, &tapScene})) {
    // These check only the table's size. Its order must be kept by hand to match `all`, or a rule
    // would hit the wrong interlude.
    static_assert(std::size(Rules) == Count, "each interlude has a row in Rules");
    static_assert(EachHasAColumn(Count), "each interlude has a column in Rules");
}

// Compares addresses, not types, as climb and descent share a class. The interlude must be one of
// this object's own, or the index would lie past the table.
int Interludes::IndexOf(const Interlude& interlude) const {
    return static_cast<int>(std::ranges::find(all, &interlude) - all.begin());
}

bool Interludes::MayBegin(const Interlude& begun) const {
    // Once the special event has ended, nothing that asks may begin.
    if (run.characterPathKinematics->specialEventEnded) return false;
    for (int i = 0; i < Count; ++i)
        if (all[i]->IsOn() && RuleFor(IndexOf(begun), i) == '-') return false;
    return true;
}

// A `-` has no effect here, so whoever must respect it asks `MayBegin` first.
void Interludes::MakeWayFor(const Interlude& begun) {
    for (int i = 0; i < Count; ++i)
        if (all[i]->IsOn() && RuleFor(IndexOf(begun), i) == 'x') all[i]->MakeWay();
}

// The one that ended is off by now and isn't told. When a superpower ends during a kite flight,
// the kite takes the camera again.
void Interludes::LetOthersTakeAgain() {
    for (Interlude* interlude : all)
        if (interlude->IsOn()) interlude->TakeAgain();
}

void Interludes::EndAll() {
    // Calls `End` and not `MakeWay`, so a kite cut off here doesn't count as flown.
    for (Interlude* interlude : all) interlude->End(Interlude::Ending::CutShort);
}

void Interludes::EndThoseOfTheTrack() {
    for (Interlude* interlude : {static_cast<Interlude*>(&kite), static_cast<Interlude*>(&rope),
                                 static_cast<Interlude*>(&climb), static_cast<Interlude*>(&descent)})
        interlude->End(Interlude::Ending::CutShort);
}

Teleport* Interludes::CurrentTeleport() {
    for (Teleport* teleport : {static_cast<Teleport*>(&portal), static_cast<Teleport*>(&gadgetPortal),
                               static_cast<Teleport*>(&wayBack), static_cast<Teleport*>(&headStart)})
        if (teleport->IsUnderWay()) return teleport;
    return nullptr;
}

void Interludes::ReleaseCamera() {
    if (run.characterPathKinematics->crashed || superpower.IsOn() || kite.IsFlying() || climb.IsOn() || descent.IsOn())
        return;
    // Whoever is still high up would rise in the picture if the camera came down before him.
    const CharacterPathKinematics& hero = *run.characterPathKinematics;
    // At or below the rooftop height the blend gets 0.2; at 10 above it, 0.2 + 0.35 = 0.55.
    const float height = std::max(hero.worldSpacePosition.y - hero.rooftopHeight, 0.0f);
    hero.cameraFollowPlayer->SetNormalCameraAfterBlend(0.2f + 0.035f * height);
}

// The hero's animation.

void Interludes::SetCharacter(CharacterInstance* instance) {
    // Works on the old `character`, so it must run before the new one is set.
    ListenToCharacter(false);
    character = instance;
    ListenToCharacter(true);
}

void Interludes::ListenToCharacter(bool listen) {
    if (!character) return;
    CharacterAnimationEvents& events = *character->mainCharacterAnimationController->characterAnimationEvents;
    for (Interlude* interlude : all) interlude->Listen(events, listen);
    events.onDisableAnimatedCamera.AddOrRemove(listen, this, &Interludes::ReleaseCamera);
    AnimationStateMachine& machine = *character->mainCharacterAnimationController->animationStateMachine;
    machine.callbacks.onPostStateChangeEvent.AddOrRemove(listen, this, &Interludes::OnStateChange);
}

void Interludes::OnStateChange(int layer, int /*from*/, int to) {
    // A change on another layer would look as if an interlude's clip had been left.
    if (layer != 0) return;
    const std::string& state =
        character->mainCharacterAnimationController->animationStateMachine->GetLayerStateName(0, to);
    for (Interlude* interlude : all) interlude->OnStateEntered(state);
}

}
