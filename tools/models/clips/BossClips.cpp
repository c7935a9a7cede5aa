// How the Paint Tub flies. content/boss/animation/ship.json has the times of its events.

#include "engine/values/Format.h"
#include "figures/Boss.h"

namespace Models {
namespace {

struct Flight {
    Vector3 place = TubMiddle;
    Vector3 turn{0}; // degrees; with x below 0 it bows to the hero
    float size = 1;
    float swing = 0;   // degrees of the cage
    float open = 0;    // 1: its door is wide open
    float slump = 0;   // how far the captain has sunk into the tub
    Vector2 dented{0}; // 1: that engine hangs down
};

/// It rides the air, `rounds` times up and down in `length` seconds.
Flight Afloat(Flight flight, float time, float length, float rounds = 1) {
    const float turn = 2 * Pi * rounds * time / length;
    flight.place.y += 0.07f * std::sin(turn);
    flight.turn.z += 2.5f * std::cos(turn);
    flight.swing += 4 * std::sin(turn - 1);
    return flight;
}

/// A blow that rings out: 0 at both ends.
float Jolt(float time, float length) {
    const float way = Clamp01(time / length);
    return 2 * std::sin(2 * Pi * way) * (1 - way) * (1 - way);
}

// ---------------------------------------------------------------- over the road

/// Small and low enough to leave the score free.
Flight Ahead() { return {.place = {0, 3.55f, 0}, .size = 0.8f}; }

Flight Leading(float time) {
    Flight flight = Afloat(Ahead(), time, 3, 2);
    flight.place.x += 0.5f * std::sin(2 * Pi * time / 3);
    flight.turn.z -= 7 * std::cos(2 * Pi * time / 3);
    return flight;
}

/// From behind the camera, over the hero's head, and round to face him.
Flight Overtaking(float time, Vector3 goal) {
    Flight flight = Ahead();
    flight.place =
        Way(time, {{0, {-1.5f, 8, -27}}, {0.6f, {-1, 5.2f, -13}}, {1.2f, goal + Vector3(0.8f, 0.3f, 1)}, {1.8f, goal}});
    flight.turn = Way(time, {{0, {10, 180, 0}}, {0.6f, {14, 170, 16}}, {1.3f, {8, -14, -16}}, {1.8f, Zero}});
    flight.swing = 18 * Jolt(time - 0.6f, 1.2f);
    return flight;
}

/// A dip, and off into the sky, from `start` on.
Flight Leaving(Flight flight, float time, float start) {
    flight.place +=
        Way(time - start, {{0, Zero}, {0.3f, {0.3f, -0.3f, 0}}, {0.8f, {-2.5f, 2, 5}}, {1.4f, {-16, 11, 18}}});
    flight.turn += Way(time - start, {{0, Zero}, {0.3f, {0, 10, -10}}, {0.9f, {6, -70, 26}}});
    flight.swing += 16 * Ease(start + 0.3f, start + 0.8f, time);
    return flight;
}

Flight FlyingBy(float time) { return Leaving(Afloat(Overtaking(time, Ahead().place), time, 1), time, 2.4f); }

/// It shakes the tutorial's raccoons out.
Flight Dumping(float time) {
    Flight flight = Overtaking(time, Ahead().place);
    flight.turn.z += 20 * std::sin(22 * time) * (Ease(1.6f, 1.8f, time) - Ease(2.4f, 2.6f, time));
    return Leaving(flight, time, 2.6f);
}

Flight Throwing(float time) {
    Flight flight = Ahead();
    flight.place += Vector3(0, 0.25f, 0.7f) * Jolt(time, 0.5f);
    flight.turn.x = -20 * Jolt(time, 0.5f);
    flight.swing = 8 * Jolt(time - 0.1f, 0.4f);
    return flight;
}

/// It rears, sprays from side to side, and charges.
Flight Charging(float time) {
    Flight flight = Ahead();
    flight.place = Way(time, {{0, flight.place},
                              {0.7f, {0, 4.2f, 2}},
                              {1.4f, {0, 3.7f, -3}},
                              {2.5f, {0, 3.9f, -2}},
                              {3.7f, {0, 3.2f, -14}}});
    flight.turn.x = 14 * Jolt(time, 1.4f) - 14 * Ease(2.5f, 3, time);
    const float spraying = Ease(0.6f, 0.9f, time) - Ease(2.3f, 2.7f, time);
    flight.turn.y = 28 * std::sin(9 * time) * spraying;
    flight.swing = 12 * std::cos(9 * time) * spraying;
    return flight;
}

/// The game keeps the origin level with the hero, so what lies still moves backwards here.
Flight Crashing(float time) {
    constexpr float Impact = 1.5f;
    Flight flight{.size = 0.85f, .open = 1, .slump = 0.3f, .dented = Vector2(1)};
    flight.place = Way(time, {{0, {4, 15, 16}},
                              {0.7f, {-1.2f, 6, 17}},
                              {1.15f, {0.8f, 4, 16}},
                              {Impact, {-2.4f, 1.3f, 15}},
                              {1.85f, {-3.4f, 2.8f, 13}},
                              {2.6f, {-5.5f, -9, 6}},
                              {3, {-6, -18, 0}}});
    flight.turn = {-12, 480 * time, 22 * std::sin(7 * time) + 150 * Ease(Impact, 2.6f, time)};
    flight.swing = 30 * std::sin(9 * time);
    return flight;
}

/// The next world's boss has a look at the hero. The origin is level with him.
Flight Greeting(float time) {
    Flight flight = Ahead();
    const Vector3 goal = flight.place + Vector3(0, 0, 17); // as far ahead as in a fight
    flight.place = Way(time, {{0, {9, 9, 25}}, {0.9f, goal + Vector3(-0.5f, -0.1f, -1)}, {1.4f, goal}});
    flight.turn = Way(time, {{0, {0, 50, 24}}, {0.9f, {0, -10, -12}}, {1.4f, Zero}});
    return Leaving(Afloat(flight, time, 1), time, 2.2f);
}

// ---------------------------------------------------------------- the tap scene

/// Each stage shows what the earlier ones have done to it.
Flight AtStage(int stage) {
    Flight flight{.place = TubInTapScene};
    flight.dented = {stage > 0, stage > 1};
    flight.turn.z = stage == 1 ? -5 : 0;
    flight.slump = stage == 3 ? 0.55f : 0;
    return flight;
}

Flight Arriving(int stage, float time) {
    Flight flight = AtStage(stage);
    flight.place += Way(time, {{0, {0, -0.2f, -0.8f}}, {0.6f, {0, 0.4f, 2}}, {LeapLength, Zero}});
    flight.turn.x = 12 * Jolt(time, LeapLength);
    return flight;
}

Flight Struck(int stage, float time) {
    constexpr Vector3 Turns[]{{0, -14, 7}, {0, 14, -7}, {11, 0, 3}, {2, 0, -3}};
    const float jolt = Jolt(time - 0.02f, HitLength - 0.02f);
    Flight flight = AtStage(stage);
    flight.place.z += 0.25f * jolt;
    flight.turn += Turns[stage] * jolt;
    flight.swing = (stage == 3 ? 12 : 4) * jolt;
    flight.slump += stage == 2 ? 0.2f * jolt : 0;
    return flight;
}

/// The blow that ends a stage sends it once round.
Flight Reeling(int stage, float time) {
    const Flight before = AtStage(stage - 1);
    const float way = Ease(0, 0.3f, time), side = stage == 2 ? 1 : -1;
    Flight flight = AtStage(stage);
    flight.dented = LerpUnclamped(before.dented, flight.dented, way);
    flight.slump *= way;
    flight.place += Vector3(0, 0.3f, 2.4f) * std::sin(Pi * time / NextStageLength);
    const float left = 1 - time / NextStageLength;
    flight.turn.y = side * 360 * (1 - left * left);
    flight.turn.z += side * 16 * Jolt(time, NextStageLength);
    flight.swing = 20 * Jolt(time, NextStageLength);
    return flight;
}

Flight Escaping(float time) {
    Flight flight{.place = TubInTapScene};
    flight.turn.y = 360 * Ease(0, 0.55f, time);
    flight.place += Way(time, {{0.3f, Zero}, {0.7f, {0, 0.2f, 2}}, {1.6f, {0, 1, 24}}});
    flight.swing = 18 * Jolt(time, 1.2f);
    return flight;
}

Flight Opening(float time) {
    Flight flight = AtStage(3);
    flight.place.y -= 0.35f * Ease(0, 0.5f, time);
    flight.open = Ease(0.05f, 0.3f, time) + 0.15f * Jolt(time - 0.3f, 0.8f);
    flight.swing = 12 * Jolt(time, 0.9f);
    return flight;
}

/// Knocked into the sun.
Flight Beaten(float time) {
    Flight flight = AtStage(2);
    flight.place += Way(time, {{0, Zero}, {0.25f, {0, 0.6f, 3}}, {1, {0.5f, 4, 22}}, {1.8f, {0, 9, 65}}});
    flight.turn = {25, 300 * time, 420 * time};
    flight.size = 1 - Ease(1.3f, 1.8f, time);
    return flight;
}

// ---------------------------------------------------------------- the hub: the cage hangs just above the anchor

Flight Waiting() { return {.place = TubMiddle + Vector3(0, 0.3f, 0)}; }

Flight Descending(float time) {
    Flight flight = Waiting();
    flight.place += Way(time, {{0, {14, 10, 8}}, {1, {-0.8f, -0.2f, 0}}, {1.6f, Zero}});
    flight.turn = Way(time, {{0, {0, 60, 22}}, {1, {0, -12, -14}}, {1.6f, Zero}});
    flight.swing = 18 * Jolt(time - 0.6f, 1);
    return flight;
}

Flight Visiting(float time) { return Leaving(Afloat(Descending(time), time, 1), time, 3); }

Flight Loitering(float time, float sway, float twirls) {
    Flight flight = Afloat(Waiting(), time, 3, 2);
    flight.place.x += sway * std::sin(2 * Pi * time / 3);
    flight.turn.y = 360 * twirls * Ease(0.8f, 2, time);
    return flight;
}

/// Far behind an island. Its price tags stand lower on the right, and he passes behind their middles.
Flight Crossing(float time, float side) {
    Flight flight = Afloat(Waiting(), time, 1.5f);
    flight.place += Vector3(side * 6 * (3 - time), side * (3 - time) + 0.3f * std::sin(2 * time), 0);
    flight.turn += Vector3(0, side * 35, side * 10);
    flight.size = Ease(0, 0.5f, time) - Ease(5.5f, 6, time);
    return flight;
}

}

std::vector<Clip> PaintTubClips(const Skeleton& skeleton) {
    std::vector<Clip> clips;
    const auto add = [&](std::string name, float length, bool loops, const std::function<Flight(float)>& flights) {
        // A fan looks the same after a third of a turn.
        const float fanDegrees = 120 * std::round(length * 5);
        const auto move = [&](float time, Frame& frame) {
            const auto joint = [&](const char* called) -> JointPose& { return frame[skeleton.Find(called)]; };
            const Flight flight = flights(time);
            joint("tub") = {flight.place - TubMiddle, FromEuler(flight.turn), Vector3(flight.size)};
            joint("cage").turn = FromEuler({0, 0, flight.swing});
            joint("door").turn = FromEuler({0, 125 * flight.open, 0});
            joint("seat").shift.y = -flight.slump;
            joint("engine1") = {Vector3(-0.08f, -0.28f, 0) * flight.dented.x,
                                FromEuler(Vector3(-18, -22, 0) * flight.dented.x)};
            joint("engine2") = {Vector3(0.08f, -0.28f, 0) * flight.dented.y,
                                FromEuler(Vector3(-18, 22, 0) * flight.dented.y)};
            joint("fan1").turn = FromEuler({0, 0, fanDegrees * time / length});
            joint("fan2").turn = FromEuler({0, 0, -fanDegrees * time / length});
        };
        clips.push_back(Animate(skeleton, std::move(name), length, loops, move));
    };
    add("lead", 3, true, Leading);
    add("overtake", 1.8f, false, [](float time) { return Overtaking(time, Ahead().place); });
    add("throw", 0.5f, false, Throwing);
    add("charge", 3.7f, false, Charging);
    add("crash", 3, false, Crashing);
    add("greet", 3.6f, false, Greeting);
    add("fly_by", 3.8f, false, FlyingBy);
    add("dump", 4, false, Dumping);

    for (int stage = 0; stage < 4; ++stage) {
        const auto named = [&](const char* move) { return Format("{0}_{1}", FightStages[stage], move); };
        add(named("leap"), LeapLength, false, [=](float time) { return Arriving(stage, time); });
        add(named("idle"), 1.2f, true, [=](float time) { return Afloat(AtStage(stage), time, 1.2f); });
        add(named("hit"), HitLength, false, [=](float time) { return Struck(stage, time); });
        if (stage > 0) add(named("next"), NextStageLength, false, [=](float time) { return Reeling(stage, time); });
    }
    add("escape", 1.6f, false, Escaping);
    add("cage_open", CageOpenLength, false, Opening);
    add("beaten", 1.8f, false, Beaten);

    add("visit", 4.4f, false, Visiting);
    add("descend", 1.6f, false, Descending);
    add("loiter", 3, false, [](float time) { return Loitering(time, 0, 0); });
    add("sway", 3, false, [](float time) { return Loitering(time, 0.5f, 0); });
    add("twirl", 3, false, [](float time) { return Loitering(time, 0, 1); });
    add("leave", 1.4f, false, [](float time) { return Leaving(Waiting(), time, 0); });
    add("cross_right", 6, false, [](float time) { return Crossing(time, 1); });
    add("cross_left", 6, false, [](float time) { return Crossing(time, -1); });
    return clips;
}

}
