/*
 * Turns the bytes of a glTF file, text or binary, into a ModelPlan in the engine's own space.
 * ModelPlan::Read checks the nesting, lets tinygltf parse the bytes without touching other files,
 * and hands the result to a ModelReader. That reads nodes first, since skins and clips refer to
 * them, then meshes and clips. Indices and sizes from the file are checked before use, and a
 * mistake ends in a ContentError that names the file.
 */
#include "engine/animation/ModelPlan.h"

#include <cstring>

#include <glm/gtc/type_ptr.hpp>
#include <tiny_gltf.h>

namespace Engine {
namespace {

// Also bounds how deep ReadNode can call itself, as a node is entered only once.
constexpr size_t MostNodes = 10'000;
constexpr int MostNesting = 100;
// The highest bone number, not a count: 0 to 255 makes 256 bones. A float, because joints are
// compared as floats before they are converted.
constexpr float MostBones = 255; // their numbers are bytes

// The file's space is right-handed with left on +x; ours is left-handed. Mirroring x turns one into the other.
// Triangles run anticlockwise there and clockwise here, so they are turned round too.
Vector3 Mirrored(Vector3 v) { return {-v.x, v.y, v.z}; }
// A mirror in x keeps turns about x and reverses those about y and z: the quarter turn (0, 0.71,
// 0, 0.71) becomes (0, -0.71, 0, 0.71). Scales have no side and stay. Only signs change, so the
// tangents of cubic tracks can go through here too.
Vector4 Mirrored(Vector4 v, Clip::Target target) {
    if (target == Clip::Target::Position) return {-v.x, v.y, v.z, 0};
    if (target == Clip::Target::Rotation) return {v.x, -v.y, -v.z, v.w};
    return v;
}

/// The library reads lists within lists by calling itself: a file full of brackets would end the program.
bool IsNestedTooDeeply(std::string_view text) {
    int depth = 0;
    bool isQuoted = false;
    for (size_t i = 0; i < text.size(); ++i) {
        // Skips the character after a backslash, so an escaped quote doesn't end the text it
        // stands in. Brackets within quotes don't count.
        if (text[i] == '\\')
            ++i;
        else if (text[i] == '"')
            isQuoted = !isQuoted;
        else if (isQuoted)
            continue;
        else if (text[i] == '[' || text[i] == '{')
            ++depth;
        else if (text[i] == ']' || text[i] == '}')
            --depth;
        if (depth > MostNesting) return true;
    }
    return false;
}

/// Reads one file; every number in it is a claim to be checked.
class ModelReader {
public:
    // Keeps only a reference and a view, so the file and the name must outlive the reader.
    ModelReader(const tinygltf::Model& file, std::string_view name) : file(file), name(name) {}

    [[noreturn]] void Refuse(const std::string& why) const { throw ContentError(std::string(name) + ": " + why); }

    // Also refuses -1, which tinygltf uses for an index that the file leaves out. Callers for
    // which an index is optional test for that first.
    template <class T> const T& At(const std::vector<T>& list, int index, const char* what) const {
        if (index < 0 || static_cast<size_t>(index) >= list.size())
            Refuse(std::string("names a ") + what + " that isn't there");
        return list[static_cast<size_t>(index)];
    }

    /// An accessor's numbers as floats, `width` for each item; whole ones from 0 to 1 if they are marked so.
    std::vector<float> Floats(int index, int width) const {
        // The result has `width` floats for each item, whatever the file holds: missing components
        // stay 0 and surplus ones are dropped. A colour of three numbers read with width 4 gives
        // r, g, b, 0.
        const auto& accessor = At(file.accessors, index, "list");
        const int size = tinygltf::GetComponentSizeInBytes(static_cast<uint32_t>(accessor.componentType));
        const int held = tinygltf::GetNumComponentsInType(static_cast<uint32_t>(accessor.type));
        if (size <= 0 || held < 1 || accessor.sparse.isSparse) Refuse("has a list of an unknown kind");
        const auto& view = At(file.bufferViews, accessor.bufferView, "buffer view");
        const auto& buffer = At(file.buffers, view.buffer, "buffer");
        // A stride of 0 means that items lie close together: three floats make 12 bytes.
        const size_t item = static_cast<size_t>(size) * static_cast<size_t>(held),
                     stride = view.byteStride ? view.byteStride : item;
        const size_t bytes = buffer.data.size();
        // The order matters, as these numbers are unsigned: each offset is compared before it is
        // subtracted, and a count of 0 never reaches count - 1. Limiting stride and count first
        // keeps the product from growing wild. For 100 items of 12 bytes, 99 * 12 + 12 = 1200
        // bytes must be left in the view after the accessor's offset.
        if (stride < item || stride > 4096 || view.byteOffset > bytes || view.byteLength > bytes - view.byteOffset ||
            accessor.byteOffset > view.byteLength ||
            (accessor.count > 0 &&
             (accessor.count > bytes || (accessor.count - 1) * stride + item > view.byteLength - accessor.byteOffset)))
            Refuse("has a list that ends outside its buffer");

        // Allocated only after the check, so a false count can't ask for more than `width` floats
        // for each byte of the buffer.
        std::vector<float> floats(accessor.count * static_cast<size_t>(width));
        const uint8_t* from = buffer.data.data() + view.byteOffset + accessor.byteOffset;
        for (size_t i = 0; i < accessor.count; ++i)
            for (int c = 0; c < std::min(width, held); ++c)
                floats[i * static_cast<size_t>(width) + static_cast<size_t>(c)] = Number(
                    from + i * stride + static_cast<size_t>(c * size), accessor.componentType, accessor.normalized);
        return floats;
    }

    float Number(const uint8_t* at, int kind, bool normalised) const {
        // Copies the bytes, since a number in the buffer needn't be aligned for its type.
        // Normalised, an unsigned byte of 255 gives 1, and a signed one of -128 gives -128 / 127,
        // a little below -1, hence the limit.
        const auto whole = [&]<class T>(T) {
            T value;
            std::memcpy(&value, at, sizeof value);
            return normalised
                       ? std::max(static_cast<float>(value) / static_cast<float>(std::numeric_limits<T>::max()), -1.0f)
                       : static_cast<float>(value);
        };
        switch (kind) {
        case TINYGLTF_COMPONENT_TYPE_BYTE:
            return whole(int8_t());
        case TINYGLTF_COMPONENT_TYPE_UNSIGNED_BYTE:
            return whole(uint8_t());
        case TINYGLTF_COMPONENT_TYPE_SHORT:
            return whole(int16_t());
        case TINYGLTF_COMPONENT_TYPE_UNSIGNED_SHORT:
            return whole(uint16_t());
        case TINYGLTF_COMPONENT_TYPE_UNSIGNED_INT:
            return whole(uint32_t());
        case TINYGLTF_COMPONENT_TYPE_FLOAT: {
            float value;
            std::memcpy(&value, at, sizeof value);
            // Infinite numbers and NaN stop here, so code that uses Floats needn't test for them.
            if (!std::isfinite(value)) Refuse("has a number that is none");
            return value;
        }
        default:
            Refuse("has numbers of an unknown kind");
        }
    }

    std::vector<uint32_t> Indices(int index) const {
        const auto& accessor = At(file.accessors, index, "list");
        const int kind = accessor.componentType;
        // Unsigned kinds only, so no index is negative when it is converted below.
        if (kind != TINYGLTF_COMPONENT_TYPE_UNSIGNED_BYTE && kind != TINYGLTF_COMPONENT_TYPE_UNSIGNED_SHORT &&
            kind != TINYGLTF_COMPONENT_TYPE_UNSIGNED_INT)
            Refuse("has triangles that don't count vertices");
        const std::vector<float> values = Floats(index, 1); // exact up to 16 million
        return std::vector<uint32_t>(values.begin(), values.end());
    }

    // Joins all parts of a mesh into one set of vertex lists, with one submesh of triangles for
    // each part. Vertices of later parts are appended, and their indices are moved up to match.
    ModelPlan::Triangles ReadMesh(const tinygltf::Mesh& from) const {
        ModelPlan::Triangles mesh;
        mesh.name = from.name;
        for (const auto& part : from.primitives) {
            // -1 stands for a mode that wasn't given, which in glTF means triangles.
            if (part.mode != TINYGLTF_MODE_TRIANGLES && part.mode != -1)
                Refuse("has a mesh that isn't made of triangles");
            // The number of vertices from earlier parts. Taken before the positions are filled, as
            // every list below is padded up to it.
            const auto first = static_cast<uint32_t>(mesh.positions.size());
            const auto list = [&](const char* attribute, int width) {
                const auto found = part.attributes.find(attribute);
                return found == part.attributes.end() ? std::vector<float>() : Floats(found->second, width);
            };
            const std::vector<float> places = list("POSITION", 3), normals = list("NORMAL", 3),
                                     colours = list("COLOR_0", 4), uv = list("TEXCOORD_0", 2),
                                     uv2 = list("TEXCOORD_1", 2), joints = list("JOINTS_0", 4),
                                     weights = list("WEIGHTS_0", 4);
            // The positions set the count that the other lists must match. A part without
            // positions has 0 vertices, so any other list with content is refused.
            const size_t count = places.size() / 3;
            // False means that the list is absent, which is allowed; a list of the wrong length is
            // refused.
            const auto fits = [&](const std::vector<float>& values, size_t width) {
                if (!values.empty() && values.size() != count * width)
                    Refuse("has a mesh with lists of different lengths");
                return !values.empty();
            };
            // All parts of a mesh share its lists, so each list is as long as there are vertices.
            const auto fill = [&](auto& target, const std::vector<float>& values, size_t width, auto plain, auto make) {
                // If part one has 100 vertices without colours and part two has 50 with them, part
                // one leaves the list empty, and part two first pads it with 100 plain values and
                // then adds its 50. Had only part one colours, part two would add 50 plain ones.
                // If no part has any, the list stays empty.
                const bool has = fits(values, width);
                if (!has && target.empty()) return;
                target.reserve(first + count);
                target.resize(first, plain);
                for (size_t i = 0; i < count; ++i) target.push_back(has ? make(&values[i * width]) : plain);
            };
            const auto mirrored = [](const float* v) { return Mirrored(Vector3(v[0], v[1], v[2])); };
            fill(mesh.positions, places, 3, Vector3(0), mirrored);
            fill(mesh.normals, normals, 3, Engine::Up, mirrored);
            // Floats leaves the fourth number of such colours at 0, which would make them
            // transparent, so alpha is set to 1 below. The index needs no check here, as reading
            // the list has already done it.
            const bool noAlpha =
                part.attributes.contains("COLOR_0") &&
                file.accessors[static_cast<size_t>(part.attributes.at("COLOR_0"))].type == TINYGLTF_TYPE_VEC3;
            fill(mesh.colours, colours, 4, Colour32{255, 255, 255, 255},
                 [&](const float* v) { return ToColour32({v[0], v[1], v[2], noAlpha ? 1 : v[3]}); });
            // glTF counts v from the top of the picture, so it is turned over: 0.25 becomes 0.75.
            fill(mesh.uv, uv, 2, Vector2(0), [](const float* v) { return Vector2(v[0], 1 - v[1]); });
            fill(mesh.uv2, uv2, 2, Vector2(0), [](const float* v) { return Vector2(v[0], 1 - v[1]); });
            if (fits(joints, 4) && fits(weights, 4)) {
                mesh.weights.reserve(first + count);
                // Gives vertices of earlier parts without bones an entry too, so that the new ones
                // land at their own index.
                mesh.weights.resize(first);
                for (size_t i = 0; i < count; ++i) {
                    BoneWeights& bones = mesh.weights.emplace_back();
                    for (size_t k = 0; k < 4; ++k) {
                        // Checked before the conversion, because turning a float outside a byte's
                        // range into a byte is undefined.
                        if (!(joints[4 * i + k] >= 0 && joints[4 * i + k] <= MostBones))
                            Refuse("has a vertex on a bone beyond the first 256");
                        bones.bone[k] = static_cast<uint8_t>(joints[4 * i + k]);
                        bones.weight[k] = weights[4 * i + k];
                    }
                }
            }
            auto& triangles = mesh.subMeshes.emplace_back();
            if (part.indices >= 0)
                triangles = Indices(part.indices);
            else
                for (uint32_t i = 0; i < count; ++i) triangles.push_back(i);
            // Indices count from 0 within each part. After 100 earlier vertices, index 2 becomes
            // 102.
            for (uint32_t& index : triangles) index += first;
            // Triangle 0, 1, 2 becomes 0, 2, 1; without this the mirrored faces would show their
            // backs. One or two indices left over at the end stay as they are.
            for (size_t i = 0; i + 2 < triangles.size(); i += 3) std::swap(triangles[i + 1], triangles[i + 2]);
        }
        // Covers parts without bones that come after one with them.
        if (!mesh.weights.empty()) mesh.weights.resize(mesh.positions.size());
        return mesh;
    }

    /// Each node once, so a ring of children is refused.
    void ReadNodes() {
        if (file.nodes.size() > MostNodes) Refuse("has too many nodes");
        // Takes its full size before ReadNode runs, which holds a reference into the list while it
        // calls itself.
        plan.nodes.resize(file.nodes.size());
        // Without a default scene tinygltf gives -1, and the first scene is taken. A file with no
        // scenes is refused.
        const auto& scene = At(file.scenes, std::max(file.defaultScene, 0), "scene");
        for (int node : scene.nodes) ReadNode(node, ModelPlan::None);
        // A second pass, because a skin may name bones that come later in the tree, and ReadShape
        // must know whether they are in the scene.
        for (size_t i = 0; i < plan.nodes.size(); ++i)
            if (plan.nodes[i].isInScene) ReadShape(file.nodes[i], plan.nodes[i]);
    }

    void ReadNode(int index, int parent) {
        const tinygltf::Node& from = At(file.nodes, index, "node");
        ModelPlan::Node& node = plan.nodes[static_cast<size_t>(index)];
        // Marked before the children are read, so a ring from A to B and back is caught on the
        // second visit to A.
        if (std::exchange(node.isInScene, true)) Refuse("has a node with two parents");
        if (!from.matrix.empty()) Refuse("has a node placed by a matrix; export position, rotation and scale");
        // Lays the file's numbers over the default. A node without them gets position 0, no turn
        // and scale 1.
        const auto vector = [](const std::vector<double>& values, Vector4 otherwise) {
            for (size_t i = 0; i < std::min<size_t>(values.size(), 4); ++i)
                otherwise[static_cast<int>(i)] = static_cast<float>(values[i]);
            return otherwise;
        };
        node.name = from.name;
        node.parent = parent;
        node.position = Vector3(Mirrored(vector(from.translation, Vector4(0)), Clip::Target::Position));
        const Vector4 turn = Mirrored(vector(from.rotation, {0, 0, 0, 1}), Clip::Target::Rotation);
        // Rotation takes w first, while the file has it last.
        node.rotation = Normalised(Rotation(turn.w, turn.x, turn.y, turn.z));
        node.scale = Vector3(vector(from.scale, Vector4(1)));
        // Added before its children, so parents come first in the order. Model::Make depends on
        // that.
        plan.order.push_back(index);
        for (int child : from.children) ReadNode(child, index);
    }

    void ReadShape(const tinygltf::Node& from, ModelPlan::Node& node) const {
        if (from.mesh < 0) return;
        At(file.meshes, from.mesh, "mesh");
        // Stays valid as an index into the plan's meshes, because ReadAll reads all meshes of the
        // file in their order, used or not.
        node.mesh = from.mesh;
        node.hasSkin = from.skin >= 0;
        if (!node.hasSkin) return;
        const tinygltf::Skin& skin = At(file.skins, from.skin, "skin");
        const std::vector<float> poses =
            skin.inverseBindMatrices >= 0 ? Floats(skin.inverseBindMatrices, 16) : std::vector<float>();
        for (const int joint : skin.joints) {
            if (!At(plan.nodes, joint, "node").isInScene) Refuse("has a bone that isn't in the scene");
            // Where this bone's matrix begins: 0 for the first, 16 for the second. A skin with too
            // few matrices gives the remaining bones the identity.
            const size_t first = 16 * node.bones.size();
            node.bones.push_back(joint);
            Matrix pose(1);
            // Both glTF and glm store matrices column by column, so the numbers can be taken as
            // they are.
            if (first + 16 <= poses.size()) pose = glm::make_mat4(&poses[first]);
            // Mirrored on both sides: the first row and the first column, but not where they meet.
            for (int k = 1; k < 4; ++k) {
                // A shift of 2 along x, held in pose[3][0], becomes -2. The corner pose[0][0]
                // would be turned twice, so k starts at 1.
                pose[0][k] = -pose[0][k];
                pose[k][0] = -pose[k][0];
            }
            node.bindPoses.push_back(pose);
        }
    }

    // Builds the path from the node upwards: "spine" with the parent "hips" gives "hips/spine".
    // The model's own root object isn't part of it, since the player sits there. ReadNodes must
    // have run, and because it refuses rings, the walk comes to an end.
    std::string PathTo(int index) const {
        const ModelPlan::Node* node = &At(plan.nodes, index, "node");
        if (!node->isInScene) Refuse("moves a node that isn't in the scene");
        std::string path = node->name;
        while (node->parent != ModelPlan::None) {
            node = &plan.nodes[static_cast<size_t>(node->parent)];
            path = node->name + "/" + path;
        }
        return path;
    }

    ModelPlan::Movement ReadClip(const tinygltf::Animation& from) const {
        ModelPlan::Movement clip;
        clip.name = from.name;
        // Only a true boolean makes the clip loop; text or a number is ignored.
        if (from.extras.Has("loop") && from.extras.Get("loop").IsBool() && from.extras.Get("loop").Get<bool>())
            clip.loops = true;
        for (size_t i = 0; from.extras.Has("events") && i < from.extras.Get("events").ArrayLen(); ++i) {
            const tinygltf::Value& event = from.extras.Get("events").Get(static_cast<int>(i));
            if (!event.Has("time") || !event.Get("time").IsNumber() || !event.Has("call") ||
                !event.Get("call").IsString())
                Refuse("has a clip event without a time or a call");
            const auto time = static_cast<float>(event.Get("time").GetNumberAsDouble());
            // Only text is passed on as an argument. With anything else the event has an empty
            // value.
            const bool hasText = event.Has("with") && event.Get("with").IsString();
            const Value argument = hasText ? Value(event.Get("with").Get<std::string>()) : Value();
            clip.events.push_back({time, event.Get("call").Get<std::string>(), argument});
        }
        clip.tracks.reserve(from.channels.size());
        for (const auto& channel : from.channels) {
            const auto& sampler = At(from.samplers, channel.sampler, "sampler");
            Clip::Track track;
            if (channel.target_path == "translation")
                track.target = Clip::Target::Position;
            else if (channel.target_path == "rotation")
                track.target = Clip::Target::Rotation;
            else if (channel.target_path == "scale")
                track.target = Clip::Target::Scale;
            else
                continue;
            track.path = PathTo(channel.target_node);
            // An unknown or missing interpolation counts as linear, which is glTF's default.
            track.steps = sampler.interpolation == "STEP"          ? Clip::Steps::Stepped
                          : sampler.interpolation == "CUBICSPLINE" ? Clip::Steps::Cubic
                                                                   : Clip::Steps::Linear;
            // Positions and scales have three numbers, so their fourth is 0. A cubic track has
            // three values for each time: tangent, value, tangent.
            const std::vector<float> times = Floats(sampler.input, 1), values = Floats(sampler.output, 4);
            track.times.assign(times.begin(), times.end());
            track.values.reserve(values.size() / 4);
            for (size_t i = 0; i + 3 < values.size(); i += 4)
                track.values.push_back(
                    Mirrored(Vector4(values[i], values[i + 1], values[i + 2], values[i + 3]), track.target));
            // Stands before times.back(), which needs a last time to exist.
            if (!track.IsSound()) Refuse("has a clip \"" + from.name + "\" whose times and values don't fit");
            // The clip lasts until the latest time in its tracks: ends at 1.5 and 2 give 2. Events
            // don't lengthen it.
            clip.length = std::max(clip.length, track.times.back());
            clip.tracks.push_back(std::move(track));
        }
        return clip;
    }

    ModelPlan ReadAll() {
        ReadNodes();
        for (const auto& mesh : file.meshes) plan.meshes.push_back(ReadMesh(mesh));
        for (const auto& animation : file.animations) plan.clips.push_back(ReadClip(animation));
        // Moves the plan out of the reader, so a reader serves only once.
        return std::move(plan);
    }

private:
    const tinygltf::Model& file;
    std::string_view name;
    ModelPlan plan;
};

}

/// tinygltf takes its callbacks only if none is missing, and newer versions have one more.
template <class Callbacks> static Callbacks NoFiles() {
    // Each file access reports failure, so a buffer that lies in another file can't be loaded.
    Callbacks files{};
    files.FileExists = [](const std::string&, void*) { return false; };
    files.ExpandFilePath = [](const std::string& path, void*) { return path; };
    files.ReadWholeFile = [](std::vector<unsigned char>*, std::string*, const std::string&, void*) { return false; };
    files.WriteWholeFile = [](std::string*, const std::string&, const std::vector<unsigned char>&, void*) {
        return false;
    };
    // Tests for the newer member. This has to stand in a template, where a missing member makes
    // the test false instead of stopping the build.
    if constexpr (requires { files.GetFileSizeInBytes; })
        files.GetFileSizeInBytes = [](size_t*, std::string*, const std::string&, void*) { return false; };
    return files;
}

ModelPlan ModelPlan::Read(const std::vector<uint8_t>& bytes, std::string_view name) {
    tinygltf::Model file;
    tinygltf::TinyGLTF loader;
    // Pictures are assets of their own, and a model names no other file.
    loader.SetImageLoader([](tinygltf::Image*, int, std::string*, std::string*, int, int, const unsigned char*, int,
                             void*) { return true; },
                          nullptr);
    loader.SetFsCallbacks(NoFiles<tinygltf::FsCallbacks>());
    std::string error, warning;
    const bool binary = bytes.size() >= 4 && std::memcmp(bytes.data(), "glTF", 4) == 0;
    const auto size = static_cast<unsigned>(bytes.size());
    // A binary file begins with its text, behind 20 bytes, and tells how long that is.
    std::string_view text(reinterpret_cast<const char*>(bytes.data()), bytes.size());
    // The length of the text stands at byte 12. Only the text is searched, as the binary data
    // behind it may contain brackets by chance. A length beyond the end is cut off by substr.
    if (uint32_t length = 0; binary && bytes.size() > 20) {
        std::memcpy(&length, &bytes[12], 4);
        text = text.substr(20, length);
    }
    // Must come before the loader runs, since that is where deep nesting would use up the stack.
    if (IsNestedTooDeeply(text))
        throw ContentError(std::string(name) + ": no model that can be read: it is nested too deeply");
    const bool read =
        !bytes.empty() && (binary ? loader.LoadBinaryFromMemory(&file, &error, &warning, bytes.data(), size)
                                  : loader.LoadASCIIFromString(&file, &error, &warning,
                                                               reinterpret_cast<const char*>(bytes.data()), size, ""));
    // Only the first line of tinygltf's message is kept. Refuse uses just the name, so a half-read
    // file does no harm here.
    if (!read) ModelReader(file, name).Refuse("no model that can be read: " + error.substr(0, error.find('\n')));
    return ModelReader(file, name).ReadAll();
}

}
