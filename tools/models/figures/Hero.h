#pragma once

#include "figures/Figure.h"
#include "figures/Poncho.h"
#include "shapes/ModelFile.h"

namespace Models {

/// Outfits are won part by part; each of their vertices says which part it belongs to.
enum SkinPart { NoPart, FacePart, UpperBody, LowerBody, HeadPart, BackPart, Hands, Feet, SpecialItem };

/// What tells one hero from another. A new hero needs a new outline: mostly that is the hair.
struct HeroLook {
    std::string name;
    Colour32 colour, skin;
    Colour32 trim; // the second colour of the Regatta outfit
    Vector3 size;  // wide, tall, deep against ordinary measures
    void (*hair)(Figure& figure, Shape& shape, const HeroLook& look);
    Vector3 capPlace, capTurn; // where a cap perches on the hair, from the middle of the head; degrees
    bool earsShow = true;
};

inline constexpr Figure::Measures HeroMeasures{
    .hips = {0, 0.46f, 0},
    .spine = {0, 0.57f, 0},
    .neck = {0, 0.86f, 0},
    .head = {0, 0.92f, 0},
    .shoulder = {0.165f, 0.785f, 0},
    .elbow = {0.325f, 0.625f, 0},
    .hand = {0.49f, 0.46f, 0},
    .hip = {0.115f, 0.45f, 0},
    .knee = {0.122f, 0.295f, 0.005f},
    .ankle = {0.13f, 0.1f, -0.01f},
};

/// The head of a hero of ordinary size, an ellipsoid.
inline constexpr Vector3 HeadCentre{0, 1.19f, 0}, HeadRadius{0.355f, 0.34f, 0.33f};

/// The part of the head that its hair covers, or the rest: a skin a little above the head's, its rim turned into it.
void AddCrown(Shape& shape, float thickness);
void AddSkin(Shape& shape);

// Hair.cpp
void KasimoHair(Figure& figure, Shape& shape, const HeroLook& look);
void MirenaHair(Figure& figure, Shape& shape, const HeroLook& look);
void DorvoHair(Figure& figure, Shape& shape, const HeroLook& look);
void TibboHair(Figure& figure, Shape& shape, const HeroLook& look);
void OskerHair(Figure& figure, Shape& shape, const HeroLook& look);

// HeroClips.cpp
std::vector<Clip> HeroClips(const Figure& figure); // the few that posters use
std::vector<Clip> AllHeroClips(const Figure& figure);
/// Those that the islands need, where friends stand who don't run.
std::vector<Clip> IslandClips(const Figure& figure);

/// `girth` above 1 makes one that fits over an ordinary boot.
void AddBoot(const Figure& figure, const Figure::Arm& leg, Shape& shape, Colour32 colour, float side, float girth);

/// The meshes that the game switches and colours one by one. The face includes the hair.
struct HeroShapes {
    Shape body, face, eyeLeft, eyeRight, poncho;
};
/// Also gives the figure the joints of its face, poncho and hair, the same for every cloth.
HeroShapes ShapeHero(Figure& figure, const HeroLook& look, const PonchoCloth& cloth);

std::vector<HeroLook> Heroes();
Model MakeHero(const HeroLook& look, ClipMaker clips = HeroClips);

}
