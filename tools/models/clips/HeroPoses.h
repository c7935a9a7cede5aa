#pragma once

#include "figures/Figure.h"

/// What the heroes' clips share. HeroClips.cpp has the everyday moves of a run.
namespace Models::HeroPoses {

// The run goes over the ground at this speed; the game plays it faster or slower as it needs.
inline constexpr float RunSpeed = 12, RunLength = 26 / Clip::Rate;
inline constexpr float SitLength = 4;
/// The camera in front of a hero who stands in a menu. Shots stay on the middle line wherever the game keeps the camera
/// from going sideways, which is all but the superpower and the welcome.
inline constexpr Pose::Shot Portrait{.around = 180, .distance = 10, .height = 1.3f, .aim = 1.1f, .lens = 36};

Pose Standing();
Pose Running(float phase);  // 0 to 1: two steps
Pose Sailing();             // the poncho is a sail from hand to hand
Pose GlidingIn(float time); // the start of a run: down from the sky under the poncho
Pose Sitting(float time);   // on an edge at the origin, legs over it
Pose Crouching();           // about to leap
Pose Tucked();              // a ball, for somersaults
Pose Star();                // hands and feet thrown wide, with a shout

/// Turned round on the road, to a camera that has come near from behind.
Pose FacingBack(Pose pose);

/// Sets both hands, or both feet, from the left one's place.
void SetHands(Pose& pose, Vector3 left, Vector3 bend = {0.5f, -1, -0.3f});
void SetFeet(Pose& pose, Vector3 left, float pitch, Vector3 bend = {0.3f, 0.2f, 1});
/// The air of a run, with gusts that fit a loop of this length.
Travel Rushing(float length);

std::vector<Clip> MishapClips(const Figure& figure);
std::vector<Clip> StuntClips(const Figure& figure);
std::vector<Clip> MenuClips(const Figure& figure);

}
