#pragma once

#include "shapes/ModelFile.h"

namespace Models {

// Each world's road, and what stands beside it or hangs in its sky. Origins are at the height of the road.
std::vector<Model> SaffronScenery();
std::vector<Model> FrostScenery();
std::vector<Model> HeatherScenery();
std::vector<Model> KilnScenery();
std::vector<Model> WillowScenery();

// What they are made with.

inline constexpr float RockFoot = -8; // lost in the mist

std::string NameIn(const WorldPalette& world, const std::string& name);
/// A point of a level circle round the origin.
Vector3 Round(float turn, float radius);
/// From 0 to 1, and always the same for one number.
float Chance(float number);
/// A level rectangle that is seen from above.
void AddFloor(Shape& shape, float left, float right, float height, float from, float to);

struct ColumnRing {
    float height;
    float radius;            // 0 makes a tip
    Colour32 colour = Paper; // from here up to the next ring
};
/// A rough column with flat sides. Its rings go from the bottom to the top, and each seed gives other corners.
void AddColumn(Shape& shape, Vector3 origin, const std::vector<ColumnRing>& rings, int sides, int seed);

Model SceneryModel(const WorldPalette& world, const std::string& name, const std::function<void(Shape&)>& add);
/// Its sails go into a shape of their own, whose place they change. Returns where they turn.
Vector3 AddWindmill(Shape& tower, Shape& cloth, Vector3 foot, float size, const WorldPalette& world);
void AddWillowTree(Shape& shape, Vector3 foot, float height);
/// Makes a pillar twice: `name` with its top beside the road, and `high_name` with it beside the upper viaduct.
void AddLowAndHigh(std::vector<Model>& models, const WorldPalette& world, const std::string& name,
                   const std::function<void(Shape&, float top)>& add);

}
