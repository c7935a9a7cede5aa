#pragma once

#include "figures/Figure.h"
#include "shapes/ModelFile.h"

namespace Models {

inline constexpr Figure::Measures RaccoonMeasures{
    .hips = {0, 0.3f, 0},
    .spine = {0, 0.46f, 0},
    .neck = {0, 0.8f, 0.02f},
    .head = {0, 0.87f, 0.04f},
    .shoulder = {0.235f, 0.67f, 0},
    .elbow = {0.46f, 0.57f, 0.02f},
    .hand = {0.72f, 0.6f, 0.04f},
    .hip = {0.17f, 0.24f, 0.02f},
    .knee = {0.185f, 0.155f, 0.06f},
    .ankle = {0.18f, 0.07f, 0.03f},
};
inline constexpr Vector3 RaccoonHead{0, 1.06f, 0.06f}, RaccoonHeadRadius{0.47f, 0.335f, 0.34f};

/// Lifts (x, y) onto the front of the pear that is its body.
Vector3 OnPear(Vector2 p);

/// The tail at rest: thick, ringed, held high, with a pointed red tip.
const std::vector<Vector3>& TailAtRest();
inline constexpr int TailJoints = 10;

// RaccoonClips.cpp
std::vector<Clip> RaccoonClips(const Figure& figure); // the few that posters use
std::vector<Clip> AllRaccoonClips(const Figure& figure);
std::vector<Clip> JailerClips(const Figure& figure); // they go with those of Teamwork.cpp

/// `far`: the same skeleton and half the triangles, for beyond 20 units; without clips.
Model MakeRaccoon(bool far = false, ClipMaker clips = RaccoonClips);
/// The striped sail a raccoon flies under; it belongs at the joint `sail`.
Model MakeRaccoonSail();
/// What raccoons wear and carry. Each mesh has its origin at the joint it belongs to.
Model MakeRaccoonThings();

}
