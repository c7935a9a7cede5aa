#pragma once

#include <filesystem>

#include "ModelFile.h"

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
    {"Building", {3.6f, 0, 0.3f}, {2.5f, 0, -2.9f}, {1.6f, 0, -3.9f}, {3.9f, 0, -2.2f}, -45, 45},
    {"Gate", {0.65f, 0, -1.6f}, {-1, 0, -3.2f}, {2.4f, 0, -3}, {1.2f, 0, -4}, 225, 315},
    {"Landmark", {-3.6f, 0, 0.2f}, {-2.2f, 0, -2.8f}, {-1.1f, 0, -3.4f}, {-3.7f, 0, -2.4f}, 135, 225}};

/// Writes their models into `content`/models/builder, and their templates and clips into `content`/builder.
void WriteIslands(const std::filesystem::path& content);
void WriteIslandTemplates(const std::vector<Island>& islands, const std::filesystem::path& folder);

}
