/*
 * Plays an endless run without a player: the belts glide towards the hero, who hardly moves ahead
 * himself, and cues along a lap make him jump, slide and change lanes. Each frame carries the
 * world first, then moves the hero, then takes the coins he touches, so that coins are tested
 * against this frame's places. The distance is kept twice: `travelled` starts again with each lap
 * and drives the cues, while `scored` keeps growing and drives the score, the coins' turning and
 * the power arc.
 */
#include "effects/samples/RunSample.h"

#include "engine/registry/Class.h"
#include "engine/time/Clock.h"
#include "engine/values/Format.h"

namespace Brenvik::Velmora {

using namespace Engine;

void RunSample::WhenStarted() {
    for (const Belt& belt : belts)
        for (Transform* thing : belt.things->Children())
            if (thing->CompareTag("Coin")) allCoins.push_back(thing);
    // A way of 0 moves nothing and sets off no cue, but makes each belt with a sight show or hide
    // its things for the first picture.
    Carry(0);
}

void RunSample::EachFrame() {
    const float step = Clock::FrameStep();
    if (!paused) {
        Carry(speed * step);
        MoveHero(step);
        TakeCoins();
    }
    // Outside the pause check, so that a coin's pop still ends while the run stands still.
    ShowNumbers(step);
}

void RunSample::CarryThing(Transform& thing, const Belt& belt, float way) {
    Vector3 place = thing.LocalPosition();
    const float before = place.z;
    place.z -= way;
    // With a length of 100, a thing at -14.5 comes back at 85.5. Only one length is added, so a
    // step must stay shorter than the belt.
    if (place.z < -Behind) place.z += belt.length;
    // From 0 at the edge of sight to 1 when 18 units nearer. With a sight of 60, a thing at 51
    // shows by 0.5 and, if it rises, still lies 2.5 too low.
    const float shows = belt.sight > 0 ? Clamp01((belt.sight - place.z) / ShowsOver) : 1;
    if (belt.rises) place.y = -RisesBy * (1 - shows) * (1 - shows);
    thing.SetLocalPosition(place);
    if (belt.sight <= 0) return;
    const bool wasSeen = before < belt.sight, isSeen = place.z < belt.sight;
    // Only a crossing of the edge switches a thing. A taken coin therefore stays hidden until it
    // has wrapped round beyond the sight and comes into it again.
    if (isSeen != wasSeen || way == 0) thing.GetObject().SetActive(isSeen); // coins that were taken, too
    // Full size is reached after a third of the way, 6 units inside the sight.
    if (isSeen && !belt.rises) thing.SetLocalScale(Vector3(std::min(shows * 3, 1.0f)));
}

void RunSample::Carry(float way) {
    for (const Belt& belt : belts)
        for (Transform* thing : belt.things->Children()) CarryThing(*thing, belt, way);
    const float before = travelled;
    travelled += way;
    for (const Cue& cue : cues)
        if ((cue.at > before && cue.at <= travelled) || cue.at + lap <= travelled) Do(cue.move);
    if (travelled >= lap) travelled -= lap;
    scored += way;
}

// Rewinding makes a clip start from its beginning even if it still runs from an earlier cue.
// Nothing limits `lane`, so the cues of a lap need as many moves to the left as to the right, or
// the hero drifts further out with each lap.
void RunSample::Do(Move move) {
    switch (move) {
    case Move::Jump:
        jumping = 0;
        hero->CrossFade("jump", 0.06f);
        hero->Rewind("jump");
        break;
    case Move::Slide:
        sliding = 0;
        hero->CrossFade("slide", 0.06f);
        hero->Rewind("slide");
        break;
    case Move::Left:
        lane -= 1;
        hero->CrossFade("lane_left", 0.05f);
        hero->Rewind("lane_left");
        break;
    case Move::Right:
        lane += 1;
        hero->CrossFade("lane_right", 0.05f);
        hero->Rewind("lane_right");
        break;
    }
}

void RunSample::MoveHero(float step) {
    Transform& place = hero->GetTransform();
    Vector3 at = place.LocalPosition();
    at.x = MoveTowards(at.x, lane * LaneWidth, LaneWidth / LaneSeconds * step);
    if (jumping >= 0) {
        jumping += step;
        const float t = jumping / JumpSeconds;
        // A parabola that is 0 at both ends and highest halfway: 1.5 units after 0.4 seconds.
        at.y = t < 1 ? JumpHeight * 4 * t * (1 - t) : 0;
        if (t >= 1) {
            jumping = -1;
            hero->CrossFade("run", 0.1f);
        }
    }
    if (sliding >= 0 && (sliding += step) >= SlideSeconds) {
        sliding = -1;
        hero->CrossFade("run", 0.1f);
    }
    // Brings the run back after a change of lane, which has no timer of its own. The exact
    // comparison relies on `MoveTowards` ending on the target itself.
    if (jumping < 0 && sliding < 0 && at.x == lane * LaneWidth && !hero->IsPlaying("run"))
        hero->CrossFade("run", 0.12f);
    // Set each frame to keep the feet from slipping: at speed 10 the clip plays at 10 / 12, about
    // 0.83. This also replaces the 1 that `TogglePause` leaves behind.
    if (ClipState* run = hero->Find("run")) run->speed = speed / ClipSpeed;
    place.SetLocalPosition(at);
}

void RunSample::TakeCoins() {
    // Measured from the middle of the body rather than the feet.
    const Vector3 body = hero->GetTransform().Position() + Vector3(0, 0.7f, 0);
    const Rotation turned = FromEuler(0, Repeat(scored * 15, 360), 0);
    for (Transform* coin : allCoins) {
        const Vector3 away = coin->Position() - body;
        // Each a little later than the one before: a row of them turns like a wave.
        coin->SetLocalRotation(turned * FromEuler(0, coin->LocalPosition().z * 9, 0));
        if (std::abs(away.z) > 0.3f || std::abs(away.x) > 0.6f || std::abs(away.y) > 0.9f ||
            !coin->GetObject().ActiveSelf())
            continue;
        coin->GetObject().SetActive(false);
        ++coins;
        PopCoins();
        sparks->GetTransform().SetPosition(coin->Position());
        sparks->Emit(7);
    }
}

void RunSample::ShowNumbers(float step) {
    coinPop = std::max(coinPop - step / 0.18f, 0.0f);
    // Half a sine wave: the text swells to 1.08 and is back at its own size when the pop runs out
    // after 0.18 seconds.
    coinText->GetTransform().SetLocalScale(Vector3(1 + 0.08f * std::sin(coinPop * Pi)));
    // Starts at 0.7, runs empty after 182 units, then jumps back to full and drains over 260.
    power->SetAmount(1 - Repeat(scored / 260 + 0.3f, 1));
    const int now = score + static_cast<int>(scored * 1.2f);
    // The texts are set only when a number changes; the -1 they start from makes sure of the first
    // time.
    if (now != shownScore) scoreText->SetText(Format("{0:#,0}", shownScore = now));
    if (coins != shownCoins) coinText->SetText(Format("{0:#,0}", shownCoins = coins));
}

void RunSample::TogglePause() {
    paused = !paused;
    pauseSign->SetActive(!paused);
    goSign->SetActive(paused);
    for (ClipPlayer* player : GetObject().GetComponentsInChildren<ClipPlayer>())
        for (auto& state : player->States()) state->speed = paused ? 0.0f : 1.0f;
}

void RunSample::Register() {
    Enumeration<Move>("SampleMove",
                      {{"Jump", Move::Jump}, {"Slide", Move::Slide}, {"Left", Move::Left}, {"Right", Move::Right}});
    RecordClass<Belt>("SampleBelt")
        .Field("things", &Belt::things)
        .Field("length", &Belt::length)
        .Field("sight", &Belt::sight)
        .Field("rises", &Belt::rises);
    RecordClass<Cue>("SampleCue").Field("at", &Cue::at).Field("move", &Cue::move);
    Class<RunSample, Component>("RunSample")
        .Field("speed", &RunSample::speed)
        .Field("lap", &RunSample::lap)
        .Field("belts", &RunSample::belts)
        .Field("cues", &RunSample::cues)
        .Field("hero", &RunSample::hero)
        .Field("scoreText", &RunSample::scoreText)
        .Field("coinText", &RunSample::coinText)
        .Field("power", &RunSample::power)
        .Field("pauseSign", &RunSample::pauseSign)
        .Field("goSign", &RunSample::goSign)
        .Field("sparks", &RunSample::sparks)
        .Field("score", &RunSample::score)
        .Field("coins", &RunSample::coins)
        .Call("TogglePause", &RunSample::TogglePause)
        .Call("PopCoins", &RunSample::PopCoins);
}

}
