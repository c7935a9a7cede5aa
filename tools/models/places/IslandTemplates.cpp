/*
 * Writes the JSON that puts the islands' models to use: a tree of nodes for each world, a small
 * one for each moving part, and the clips that animate them. Clips reach nodes by paths such as
 * Grove/heroMarker and controllers by paths such as ./ground, so the names in UpgradeClip, Level
 * and Children must agree, and the mesh names must match the parts that IslandModel makes.
 * Positions are in the game's space, so a pivot, which is in the models', is mirrored before use.
 * The clips are written once, ahead of the worlds that name them.
 */
#include <fstream>

#include <fmt/format.h>

#include "engine/values/Json.h"
#include "places/Island.h"

// The templates of the builder's worlds and the clips of their upgrades. All islands have the same tree, so they share
// the clips. The levels: 0 broken and daubed, 1 scrubbed, 2 rebuilt, 3 coloured and moving.
namespace Models {
namespace {

// The number of the last level too: there are levels 0 to 3, and the clip numbered n leads from
// level n to n + 1.
constexpr int Upgrades = 3;
constexpr double CleaningTime = 1.3; // into an upgrade's clip
// No key of an upgrade may lie beyond this. The latest now is the end of the shine, at 2.55.
constexpr double UpgradeLength = 3.6;

struct CloudPlace {
    Vector3 place;
    float size;
    const char* mesh;
};
/// In rows from back to front, each of which hides the flat feet of the one behind it. The island's tops look out
/// between the first two.
constexpr CloudPlace LockedClouds[]{{{-3.8f, 0, 5}, 2, "cloud3"},           {{3.6f, 0, 5}, 2.1f, "cloud3"},
                                    {{-4.6f, 0.4f, -3.5f}, 1.4f, "cloud2"}, {{0.2f, 0.2f, -3.5f}, 1.3f, "cloud2"},
                                    {{4.6f, 0.3f, -3.5f}, 1.4f, "cloud2"},  {{-2.6f, -1, -5}, 1.5f, "cloud1"},
                                    {{2.8f, -1.2f, -5}, 1.6f, "cloud1"},    {{-4.4f, -2.2f, -7}, 1.4f, "cloud"},
                                    {{0.1f, -2.4f, -7}, 1.4f, "cloud"},     {{4.5f, -2.3f, -7}, 1.4f, "cloud"}};

Json Numbers(std::initializer_list<double> numbers) {
    Json list = Json::Array();
    // Three decimals keep the text short: 0.70711 becomes 0.707. A value below 0.0005 turns into
    // 0, so 0.001 is the smallest scale that survives.
    for (const double number : numbers) list.Add(std::round(number * 1000) / 1000);
    return list;
}

Json Point(Vector3 point) { return Numbers({point.x, point.y, point.z}); }

Json Node(const std::string& name, Vector3 position = Zero) {
    Json node = Json::Object({{"name", name}});
    // A node at the origin carries no position at all.
    if (position != Zero) node.Set("position", Point(position));
    return node;
}

// Takes a copy, so that the note can be added without touching the caller's tree.
void WriteJson(Json json, const std::filesystem::path& file) {
    json.Set("//", "Written by tools/models/places/IslandTemplates.cpp.");
    std::string text = json.ToText();
    for (const std::string start : {"{\"name\"", "{\"Name\"", "{\"path\""})
        for (size_t at = text.find(start, 1); at != std::string::npos; at = text.find(start, at + 4))
            text.insert(at, "\n  ");
    // A stream creates the file but not its folders.
    std::filesystem::create_directories(file.parent_path());
    std::ofstream(file) << text << "\n";
}

// Clips

using Key = std::pair<double, Vector4>;

// Splits the keys into two lists of equal length, matched by index. A value has four numbers
// whatever the target: positions and scales leave the last at 0, rotations are quaternions. Keys
// are expected in order of time.
Json Track(const std::string& path, const char* target, const std::vector<Key>& keys, const char* steps = "Linear") {
    Json times = Json::Array();
    Json values = Json::Array();
    for (const auto& [time, value] : keys) {
        times.Add(std::round(time * 1000) / 1000);
        values.Add(Numbers({value.x, value.y, value.z, value.w}));
    }
    return Json::Object({{"path", path}, {"target", target}, {"steps", steps}, {"times", times}, {"values", values}});
}

Json ClipOf(double length, const char* wrap, const Json& tracks) {
    return Json::Object({{"type", "Clip"}, {"length", length}, {"wrap", wrap}, {"tracks", tracks}});
}

/// A loop through so many keys; `at` gets the turn, from 0 to two pi.
std::vector<Key> Loop(double length, const std::function<Vector4(float)>& at) {
    constexpr int Steps = 16;
    std::vector<Key> keys;
    // Seventeen keys, as both ends are included: the last one is the start again, so the loop
    // closes without a jump. A length of 8 puts them half a second apart.
    for (int i = 0; i <= Steps; ++i) keys.emplace_back(length * i / Steps, at(2 * Pi * static_cast<float>(i) / Steps));
    return keys;
}

Vector4 Sized(float wide, float high) { return {wide, high, wide, 0}; }

// Swells a little first, then is gone 0.3 after it began. Numbers would still write 0.001, but
// round anything much smaller to 0.
Json Shrinks(const std::string& path, double at) {
    return Track(path, "Scale",
                 {{at, Sized(1, 1)}, {at + 0.12, Sized(1.12f, 1.1f)}, {at + 0.3, Sized(0.001f, 0.001f)}});
}

// Comes up flat and wide, overshoots tall and thin, and settles after 0.6. The body, which starts
// at 0.55, is thus at rest at 1.15, before the shine at 1.3.
Json Grows(const std::string& path, double at) {
    return Track(path, "Scale",
                 {{at, Sized(0.001f, 0.001f)},
                  {at + 0.12, Sized(1.1f, 0.4f)},
                  {at + 0.3, Sized(0.86f, 1.2f)},
                  {at + 0.45, Sized(1.07f, 0.93f)},
                  {at + 0.6, Sized(1, 1)}});
}

/// For what is spread over the ground: it unrolls from the middle before it rises.
Json Rises(const std::string& path, double at) {
    return Track(path, "Scale",
                 {{at, Sized(0.001f, 0.001f)},
                  {at + 0.12, Sized(1, 0.2f)},
                  {at + 0.25, Sized(1, 1.2f)},
                  {at + 0.45, Sized(1, 1)}});
}

/// Numbers for the clip, and 1 or 0 for seen or not, from each time on.
Json Marks(const std::string& path, const std::vector<std::tuple<double, float, float>>& marks) {
    // The mark travels as the scale of an otherwise empty node: x is the clip's number, y whether
    // it is seen. The track is stepped because a blend from 1 to 2 would pass through numbers that
    // name no clip.
    std::vector<Key> keys;
    for (const auto& [time, clip, seen] : marks) keys.emplace_back(time, Vector4(clip, seen, 1, 0));
    return Track(path, "Scale", keys, "Stepped");
}

/// Suds for the scrubbing, dust for the rest. The digit is the effect's number in the builder's data.
const char* FirstEffect(int level) { return level == 0 ? "suds3" : "dust1"; }

// In the game's space. The painter's node and the first key of his flight both use it, so that he
// doesn't jump when the clip starts.
constexpr Vector3 PainterSpot(-1.9f, 0, -4.3f);

/// A raccoon's part in the clip: he is flung off the island.
void Fling(Json& tracks, const std::string& root, const std::string& who, Vector3 from) {
    // His second clip starts at 0.3, as he takes off, and he is hidden at 1.2, as the flight ends.
    // These times must follow the keys of the position below.
    tracks.Add(Marks(root + who + "Marker", {{0, 1, 1}, {0.3, 2, 1}, {1.2, 2, 0}}));
    const Vector4 spot(from, 0);
    // To the side on which he stands, and to the left from x 0. The building's raccoon starts at x
    // 3.5 and ends at 11.5, 7.5 above the ground; he climbs fast at first and then more slowly, as
    // in a throw.
    const Vector4 away(from.x > 0 ? 8 : -8, 0, 0, 0);
    tracks.Add(Track(root + who, "Position",
                     {{0.3, spot},
                      {0.55, spot + away * 0.28f + Vector4(0, 4, 0, 0)},
                      {0.85, spot + away * 0.6f + Vector4(0, 6.5f, 0, 0)},
                      {1.2, spot + away + Vector4(0, 7.5f, 0, 0)}}));
}

// Plays between two levels, so it moves nodes of both: in the first clip the daubs shrink and the
// works grow, though the works get their mesh from the next level's list.
Json UpgradeClip(const Plot& plot, int level) {
    const std::string root = plot.name + std::string("/");
    Json tracks = Json::Array();
    // The hero changes clips at 0.5 and again when the shine begins. A helper reads the same
    // marker and needs no track.
    tracks.Add(Marks(root + "heroMarker", {{0, 1, 1}, {0.5, 2, 1}, {CleaningTime, 3, 1}}));
    tracks.Add(Marks(root + FirstEffect(level) + "/marker", {{0, 1, 0}, {0.4, 1, 1}, {2.4, 1, 0}}));
    tracks.Add(Marks(root + "shine2/marker", {{0, 1, 0}, {CleaningTime, 1, 1}, {2.55, 1, 0}}));
    if (level == 0) {
        tracks.Add(Shrinks(root + "daubs_paint", 0.3));
        // It is drawn into the suds, but has no middle of its own.
        tracks.Add(Track(root + "spills_paint", "Scale", {{0.3, Sized(1, 1)}, {0.6, Sized(0.001f, 0.001f)}}));
        // The spills have the island's middle as their origin and would shrink towards that.
        // Moving the node to the foot over the same 0.3 makes them close in on the attraction; the
        // building's end at (3.6, 0, 0.3).
        tracks.Add(Track(root + "spills_paint", "Position", {{0.3, Vector4(0)}, {0.6, Vector4(plot.foot, 0)}}));
        tracks.Add(Grows(root + "works", 0.7));
        if (&plot == &GrovePlot) Fling(tracks, root, "painter", PainterSpot);
    }
    if (level == 1) {
        tracks.Add(Shrinks(root + "ruin", 0.3));
        tracks.Add(Shrinks(root + "works", 0.3));
        tracks.Add(Rises(root + "yard", CleaningTime));
        // Starts 0.05 before the ruin is gone, so that the spot is never bare.
        tracks.Add(Grows(root + "body", 0.55));
        // The node exists in every attraction, with or without something that moves, and that is
        // why one clip can serve all islands.
        tracks.Add(Grows(root + "still", 0.95));
    }
    if (level == 2) {
        tracks.Add(Rises(root + "garden", CleaningTime));
        Fling(tracks, root, "raccoon", plot.raccoon);
    }
    return ClipOf(UpgradeLength, "Hold", tracks);
}

void WriteIslandClips(const std::filesystem::path& folder) {
    // Twelve files, from Grove_0 to Landmark_2. The pattern of the name is repeated in Level,
    // which refers to them without the extension.
    for (const Plot& plot : Plots)
        for (int level = 0; level < Upgrades; ++level)
            WriteJson(UpgradeClip(plot, level), folder / fmt::format("{}_{}.json", plot.name, level));

    // The quaternion for a turn about an axis, which must have length 1. A quarter turn about Up
    // gives (0, 0.707, 0, 0.707).
    const auto about = [](Vector3 axis, float turn) { return Vector4(axis * std::sin(turn / 2), std::cos(turn / 2)); };
    // These clips move a node called "part", which is the child that WriteMovingPart creates.
    // Their file names are the values an attraction's motion may take.
    const auto motion = [&](const char* name, double length, const char* target,
                            const std::function<Vector4(float)>& at) {
        WriteJson(ClipOf(length, "Loop", Json::Array().Add(Track("part", target, Loop(length, at)))), folder / name);
    };
    // After a full turn the quaternion is the negative of the first one. Both mean the same
    // rotation, so the wheel runs on smoothly.
    motion("spin.json", 8, "Rotation", [&](float turn) { return about({0, 0, 1}, turn); });
    motion("turn.json", 6, "Rotation", [&](float turn) { return about(Up, turn); });
    // At most 0.25 radians, about 14 degrees, to either side.
    motion("swing.json", 2.4, "Rotation", [&](float turn) { return about({0, 0, 1}, 0.25f * std::sin(turn)); });
    motion("bob.json", 3, "Position", [](float turn) { return Vector4(0, 0.13f * std::sin(turn), 0, 0); });

    // The path starts at the Boss node, which plays the clip and has Lift as its child. The two
    // clips are each other's reverse, so the one that brings him back must start at the height
    // where the other left him.
    const auto lift = [&](const char* name, float from, float to) {
        const Json track = Track("Lift", "Position", {{0, {0, from, 0, 0}}, {0.6, {0, to, 0, 0}}});
        WriteJson(ClipOf(0.6, "Hold", Json::Array().Add(track)), folder / name);
    };
    lift("boss_away.json", 0, 24);
    lift("boss_back.json", 24, 0);

    Json drift = Json::Array();
    Json part = Json::Array();
    for (size_t i = 0; i < std::size(LockedClouds); ++i) {
        // The same names, by the same index, as in LockedCloudsTree.
        const std::string path = fmt::format("Clouds/cloud{}", i);
        const Vector4 place(LockedClouds[i].place, 0);
        // Away from the middle, so that the clouds open like a curtain; one at x 0 would go left.
        const Vector4 aside(place.x > 0 ? 1 : -1, 0, 0, 0);
        const float size = LockedClouds[i].size;
        // The size shifts the phase, so that clouds of different sizes don't sway together.
        drift.Add(Track(path, "Position",
                        Loop(9, [&](float turn) { return place + aside * 0.4f * std::sin(turn + size * 9); })));
        // A slow start and then a rush: the first cloud goes from x -3.8 to -5.3 in 0.6 and is at
        // -12.8 by 1.5. It shrinks from 0.8 on. The first key of that scale has to equal the
        // node's own, or the cloud would change size at once.
        part.Add(Track(path, "Position", {{0, place}, {0.6, place + aside * 1.5f}, {1.5, place + aside * 9.0f}}));
        part.Add(Track(path, "Scale", {{0.8, Sized(size, size)}, {1.5, Sized(0.001f, 0.001f)}}));
    }
    WriteJson(ClipOf(9, "Loop", drift), folder / "clouds_drift.json");
    WriteJson(ClipOf(1.5, "Hold", part), folder / "clouds_part.json");
}

// Templates

class AttractionTemplate {
public:
    // An attraction that is absent, as the gate's is, and one without a motion both leave `moves`
    // null. The plot and the attraction are kept by reference and pointer, so they must outlive
    // this object.
    AttractionTemplate(const Island& island, int number, const Plot& plot, const Attraction* attraction)
        : world(island.world->name), number(number), plot(plot),
          moves(attraction && !attraction->motion.empty() ? attraction : nullptr) {}

    // The index in the list of levels is the level's number. Hooks are listed under the same
    // conditions under which Children creates their nodes; a change to one must be made in the
    // other.
    Json Tree() const {
        Json levels = Json::Array();
        for (int level = 0; level <= Upgrades; ++level) levels.Add(Level(level));
        Json hooks = Json::Array().Add("./glints");
        if (Smoulders()) hooks.Add("./smoke");
        if (moves) hooks.Add("./moving");
        const Json controller = Json::Object({{"Levels", levels}, {"EffectHooks", hooks}});
        return Node(plot.name).Set("AttractionController", controller).Set("children", Children());
    }

    /// What takes the place of the part that stood still.
    void WriteMovingPart(const std::filesystem::path& folder) const {
        if (!moves) return;
        const Json renderer = Json::Object({{"mesh", Mesh("moving")}, {"materials", "builder/materials/clean"}});
        WriteJson(Node("Moving")
                      .Set("BuilderEffectHookController", Json::Object())
                      .Set("ClipPlayer", Json::Object({{"clip", "builder/clips/" + moves->motion}}))
                      .Set("children", Json::Array().Add(Node("part").Set("MeshRenderer", renderer))),
                  folder / (MovingName() + ".json"));
    }

private:
    // The model's path, then # and the part in it: the ruin of the grove is the part Grove_ruin of
    // its world's model.
    std::string Mesh(const std::string& piece) const {
        return fmt::format("models/builder/{}#{}_{}", world, plot.name, piece);
    }
    // Serves both as the file's name and as the path by which the tree refers to it.
    std::string MovingName() const { return fmt::format("moving/{}_{}", world, plot.name); }

    Json Level(int level) const {
        Json renderers = Json::Array();
        Json meshes = Json::Array();
        // Adds to both lists at once, since they are matched by index.
        const auto show = [&](const std::string& node, const std::string& mesh) {
            renderers.Add("./" + node);
            meshes.Add(mesh);
        };
        show("ground", Mesh("ground"));
        if (level == 0) show("daubs_paint", Mesh("paint"));
        if (level == 0) show("spills_paint", Mesh("spills"));
        if (level == 1) show("works", Mesh("works"));
        if (level >= 2) show("yard", Mesh("yard"));
        if (level <= 1) show("ruin", Mesh("ruin"));
        if (level >= 2) show("body", Mesh("body"));
        // Rebuilt but still at level 2. At level 3 this mesh is dropped here, and the hook on
        // "moving" brings the part that moves.
        if (level == 2 && moves) show("still", Mesh("moving"));
        if (level == 3) show("garden", Mesh("garden"));
        Json json = Json::Object(
            {{"Name", fmt::format("Level {}", level)}, {"Renderers", renderers}, {"RenderersMeshes", meshes}});
        // Nothing comes after the last level, so it has no upgrade to describe.
        if (level == Upgrades) return json;

        // What gleams once the upgrade is done. It includes nodes that first get a mesh at the
        // next level, such as the works at level 0 and the garden at level 2.
        Json cleaned = Json::Array();
        if (level == 0) cleaned.Add("./ground").Add("./works");
        if (level == 1) cleaned.Add("./yard");
        if (level == 2) cleaned.Add("./body").Add("./garden").Add("./still");
        Json heroes = Json::Array().Add("./hero");
        Json markers = Json::Array().Add("./heroMarker");
        // From the second world on there are two heroes. The marker is listed twice because the
        // lists are matched by index, and sharing it makes both act in step.
        if (number > 1) {
            heroes.Add("./helper");
            markers.Add("./heroMarker");
        }
        Json raccoons = Json::Array().Add("./raccoon");
        // The clip of level 0 flings the painter away, so later levels don't list him.
        if (HasPainter() && level == 0) raccoons.Add("./painter");
        return json.Set("UpgradedRenderers", cleaned)
            .Set("UpgradeAnimationPath", fmt::format("builder/clips/{}_{}", plot.name, level))
            .Set("CharacterUpgradeCrms", heroes)
            .Set("CharacterUpgradeAnimClips", markers)
            .Set("MultiplierVfxStartTime", CleaningTime)
            .Set("UpgradeEffectsCrms", Json::Array().Add(std::string("./") + FirstEffect(level)).Add("./shine2"))
            .Set("RaccoonCrmAnimationControllers", raccoons);
    }

    // The clips test for the same plot before they fling the painter, since only this one has his
    // nodes.
    bool HasPainter() const { return &plot == &GrovePlot; }

    bool Smoulders() const { return &plot == &Plots[1]; }

    // An effect that belongs to a single level. Its node bears the effect's own name, which is how
    // Tree refers to it.
    Json IdleEffect(const std::string& name, float height, int level) const {
        const Json hook =
            Json::Object({{"EffectPrefab", "builder/effects/" + name}, {"LevelIndices", Json::Array().Add(level)}});
        return Node(name, plot.foot + Up * height).Set("BuilderEffectHook", hook);
    }

    Json Children() const {
        // The pivot counts from the foot and in the models' space, so it is mirrored and then
        // added. Without a moving part this is just the foot.
        const Vector3 pivot = plot.foot + (moves ? Mirror(moves->pivot) : Zero);
        // Turns a figure round, plus 7 degrees for each unit it stands to the side: at x -2.2 that
        // makes 164.6. Just the x of the place counts.
        const auto facing = [](Json node, Vector3 place) {
            return node.Set("rotation", Numbers({0, 180 + place.x * 7, 0}));
        };
        Json children = Json::Array();
        // Their meshes have the island's middle as origin, so the nodes stay there. Those of the
        // next loop start from the attraction's foot and are put on it. The renderers are empty
        // because the levels name the meshes.
        for (const char* piece : {"ground", "spills_paint", "yard", "garden"})
            children.Add(Node(piece).Set("MeshRenderer", Json::Object()));
        for (const char* piece : {"daubs_paint", "ruin", "body", "works"})
            children.Add(Node(piece, plot.foot).Set("MeshRenderer", Json::Object()));
        // Added even if nothing moves, because the shared clip of the second upgrade has a track
        // for it.
        children.Add(Node("still", pivot).Set("MeshRenderer", Json::Object()));
        if (moves)
            children.Add(Node("moving", pivot)
                             .Set("BuilderEffectHook", Json::Object({{"EffectPrefab", "builder/" + MovingName()},
                                                                     {"LevelIndices", Json::Array().Add(Upgrades)},
                                                                     {"Essential", true}})));
        children.Add(IdleEffect("glints", 2.2f, Upgrades));
        if (Smoulders()) children.Add(IdleEffect("smoke", 1.4f, 0));
        children.Add(facing(Node("hero", plot.hero), plot.hero));
        // Present in the first world too, where the levels leave it out of their heroes.
        children.Add(facing(Node("helper", plot.helper), plot.helper));
        children.Add(Node("heroMarker"));
        children.Add(Node("raccoonMarker"));
        const char* kind = &plot == &Plots[1] ? "builder/raccoons/bruiser_spot" : "builder/raccoons/dauber_spot";
        children.Add(
            facing(Node("raccoon", plot.raccoon), plot.raccoon)
                .Set("from", kind)
                .Set("RaccoonCrmAnimationsController", Json::Object({{"AnimClipTransform", "../raccoonMarker"}})));
        if (HasPainter()) {
            children.Add(Node("painterMarker"));
            // He is turned as if he stood at x -3, which gives 159 degrees, more than his real
            // place would.
            children.Add(
                facing(Node("painter", PainterSpot), {-3, 0, 0})
                    .Set("from", "builder/raccoons/dauber_spot")
                    .Set("RaccoonCrmAnimationsController", Json::Object({{"AnimClipTransform", "../painterMarker"},
                                                                         {"ShowInIntroOnAllSettings", true}})));
        }
        // The digits are part of the names in the clips. The marker starts with a y of 0, that is
        // unseen, until the clip shows it. All three are there for each plot, though one clip uses
        // two of them.
        for (const char* effect : {"dust1", "shine2", "suds3"})
            children.Add(Node(effect, plot.foot + Vector3(0, 1.2f, -1.2f))
                             .Set("children", Json::Array().Add(Node("marker").Set("scale", Numbers({1, 0, 1})))));
        return children;
    }

    std::string world;
    int number;
    // Must be an element of Plots, as its address decides whether there is a painter or smoke.
    const Plot& plot;
    const Attraction* moves;
};

Json LockedCloudsTree() {
    Json children = Json::Array();
    Json renderers = Json::Array();
    Json meshes = Json::Array();
    for (const CloudPlace& cloud : LockedClouds) {
        // The index comes from the address, which works because the loop takes the clouds by
        // reference; a copy would lie outside the array.
        const std::string name = fmt::format("cloud{}", &cloud - LockedClouds);
        children.Add(
            Node(name, cloud.place).Set("scale", Point(Vector3(cloud.size))).Set("MeshRenderer", Json::Object()));
        renderers.Add("./" + name);
        meshes.Add(std::string("models/builder/cloud#") + cloud.mesh);
    }
    const Json controller = Json::Object({{"CloudsRenderers", renderers},
                                          {"CloudsMeshFilters", renderers},
                                          {"CloudsMeshes", meshes},
                                          {"LOD0Material", "builder/materials/cloud"},
                                          {"LOD1Material", "builder/materials/cloud"}});
    return Node("Clouds").Set("BuilderCloudsController", controller).Set("children", children);
}

void WriteWorld(const Island& island, int number, bool isLast, const std::filesystem::path& folder) {
    // In the order of Plots. The gate's entry is null, since it has no part that moves.
    const Attraction* attractions[]{&island.grove, &island.building, nullptr, &island.landmark};
    Json children = Json::Array();
    Json paths = Json::Array();
    for (size_t i = 0; i < std::size(Plots); ++i) {
        const AttractionTemplate attraction(island, number, Plots[i], attractions[i]);
        attraction.WriteMovingPart(folder);
        children.Add(attraction.Tree());
        paths.Add(std::string("./") + Plots[i].name);
    }
    const Json rock = Json::Object({{"mesh", fmt::format("models/builder/{}#rock", island.world->name)},
                                    {"materials", "builder/materials/clean"}});
    children.Add(Node("Rock").Set("MeshRenderer", rock));
    children.Add(LockedCloudsTree());
    // Below the sun, which carries the score, and behind the price tags, on which he would seem to sit.
    const Json anchors = Json::Array()
                             .Add(Node("Near", {0, 1.8f, 9}).Set("scale", 0.55))
                             .Add(Node("Far", {0, 1.35f, 14}).Set("scale", 0.62));
    // The clip player sits on the outer node and moves Lift, so both anchors rise together and
    // keep their own places below it.
    children.Add(Node("Boss")
                     .Set("ClipPlayer", Json::Object())
                     .Set("children", Json::Array().Add(Node("Lift").Set("children", anchors))));
    children.Add(Node("Birds", {-3.2f, 8.6f, 3})
                     .Set("BuilderEffectHook", Json::Object({{"EffectPrefab", "builder/effects/birds"}})));
    Json finished = Json::Array().Add("./Birds");
    // The friends gather in the last world alone, so the node and its entry in the list are added
    // together.
    if (isLast) {
        finished.Add("./Friends");
        children.Add(
            Node("Friends").Set("BuilderEffectHook", Json::Object({{"EffectPrefab", "builder/effects/friends"}})));
    }

    const std::string name = fmt::format("World_{}", number);
    // The paths count from the world's root, which also plays the upgrades and the clouds' clips;
    // that is why their tracks begin with a plot's name or with Clouds.
    const Json controller =
        Json::Object({{"StaticTransform", "./Rock"},
                      {"Attractions", paths},
                      {"LockedCloudsController", "./Clouds"},
                      {"Animation", "."},
                      {"LockedCloudsLoopAnimationPath", "builder/clips/clouds_drift"},
                      {"LockedCloudsMoveAwayAnimationPath", "builder/clips/clouds_part"},
                      {"BossFarAnimationCRMDatas", Json::Array().Add("./Boss/Lift/Near").Add("./Boss/Lift/Far")},
                      {"BossDisappearOnUpgradeAnimation", "./Boss"},
                      {"BossDisappearOnUpgradeClipPath", "builder/clips/boss_away"},
                      {"BossDisappearOnUpgradeFinishClipPath", "builder/clips/boss_back"},
                      {"FullyBuiltWorldEffectHooks", finished}});
    WriteJson(Node(name).Set("ClipPlayer", Json::Object()).Set("WorldController", controller).Set("children", children),
              folder / (name + ".json"));
}

}

void WriteIslandTemplates(const std::vector<Island>& islands, const std::filesystem::path& folder) {
    WriteIslandClips(folder / "clips");
    // Worlds are numbered from 1 in the order of the list: five islands give World_1 to World_5,
    // and the fifth counts as the last.
    for (size_t i = 0; i < islands.size(); ++i)
        WriteWorld(islands[i], static_cast<int>(i) + 1, i + 1 == islands.size(), folder);
}

}
