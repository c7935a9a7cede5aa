#pragma once

#include <filesystem>

#include "shapes/ModelFile.h"

/// The builder's islands. Each attraction is modelled once, finished: its ruin and its paint are made from that.
namespace Models {

/// Its foot is the origin, and it faces -z.
struct Attraction {
    Shape body;
    Shape moving;         // may be empty; it stands still until the last level
    Vector3 pivot{0};     // of that
    std::string motion{}; // "spin" or "swing" about z, "turn" about y, or "bob"
};

struct Island {
    const WorldPalette* world;
    Colour32 bloom = Hex(0xFF9FB8); // of its flowers and flags, beside the world's accent
    Attraction grove{};
    Attraction building{};
    Attraction landmark{};
};

// Each is beside the scenery of its world, whose pieces it uses.
Island SaffronIsland();
Island FrostIsland();
Island HeatherIsland();
Island KilnIsland();
Island WillowIsland();

/// Where things stand on every island, in the game's space.
struct Plot {
    const char* name;
    Vector3 foot;
    Vector3 hero, helper; // the second hero comes from the second world on
    Vector3 raccoon;
    float groundFrom, groundTo; // its share of the ground, in degrees from +x towards +z
};
inline constexpr Plot Plots[]{
    {"Grove", {-1, 0, 2.6f}, {-1.3f, 0, -1.2f}, {-2.3f, 0, -2.2f}, {-1.9f, 0, 0.8f}, 45, 135},
    {"Building", {3.6f, 0, 0.3f}, {2.5f, 0, -2.9f}, {1.6f, 0, -3.9f}, {3.5f, 0, -2.5f}, -60, 45},
    {"Gate", {0.65f, 0, -1.6f}, {-1, 0, -3.2f}, {2.4f, 0, -3}, {1.9f, 0, -3.9f}, 240, 300},
    {"Landmark", {-3.6f, 0, 0.2f}, {-2.2f, 0, -2.8f}, {-1.1f, 0, -3.4f}, {-3.7f, 0, -2.4f}, 135, 240}};
inline constexpr const Plot& GrovePlot = Plots[0];
inline constexpr const Plot& GatePlot = Plots[2];
inline constexpr float IslandRadius = 5.7f;

/// From the game's space into that of the models, or back.
inline Vector3 Mirror(Vector3 place) { return {-place.x, place.y, place.z}; }
/// A point of the ground in the models' space, with degrees as plots count them.
Vector3 OnIsland(float degrees, float radius);

// What stands at an attraction for one level. The origin is the attraction's foot.
Shape Daubs(const Plot& plot);
Shape Works(const Plot& plot, const WorldPalette& world);
// What covers its plot. The origin is the island's.
Shape Spills(const Plot& plot);
Shape Yard(const Plot& plot, const WorldPalette& world);
Shape Garden(const Plot& plot, const Island& island);

/// Writes their models into `content`/models/builder, and their templates and clips into `content`/builder.
void WriteIslands(const std::filesystem::path& content);
void WriteIslandTemplates(const std::vector<Island>& islands, const std::filesystem::path& folder);

}
