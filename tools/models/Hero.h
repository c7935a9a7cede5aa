#pragma once

#include "Figure.h"
#include "ModelFile.h"

namespace Models {

/// Skins are won part by part; each vertex says which part it belongs to.
enum SkinPart { NoPart, FacePart, UpperBody, LowerBody, HeadPart, BackPart, Hands, Feet, SpecialItem };

/// What tells one hero from another. A new hero needs a new outline: mostly that is the hair.
struct HeroLook {
    std::string name;
    Colour32 colour, skin;
    Vector3 size; // wide, tall, deep against ordinary measures
    void (*hair)(Figure& figure, Shape& shape, const HeroLook& look);
    bool earsShow = true;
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
std::vector<Clip> HeroClips(const Figure& figure);

std::vector<HeroLook> Heroes();
Model MakeHero(const HeroLook& look);

}
