#include "shapes/ModelFile.h"

#include <cstring>
#include <map>

#include "engine/base/Error.h"
#include "engine/storage/Files.h"
#include "engine/values/Json.h"

namespace Models {
namespace {

enum ComponentType { Byte = 5121, Short = 5123, Float = 5126 };
enum Target { NoTarget = 0, VertexData = 34962, IndexData = 34963 };

/// The file's lists and its one buffer.
class Writer {
public:
    Json accessors = Json::Array(), views = Json::Array();
    Bytes buffer;

    template <class T>
    int Add(const std::vector<T>& values, const char* type, ComponentType component, Target target = NoTarget,
            bool withRange = false, bool normalised = false) {
        while (buffer.size() % 4) buffer.push_back(0);
        const size_t size = values.size() * sizeof(T);
        Json view = Json::Object({{"buffer", 0}, {"byteOffset", buffer.size()}, {"byteLength", size}});
        if (target != NoTarget) view.Set("target", static_cast<int>(target));
        views.Add(view);
        buffer.resize(buffer.size() + size);
        std::memcpy(buffer.data() + buffer.size() - size, values.data(), size);

        Json accessor = Json::Object({{"bufferView", views.Count() - 1},
                                      {"componentType", static_cast<int>(component)},
                                      {"count", values.size()},
                                      {"type", type}});
        if (normalised) accessor.Set("normalized", true);
        if (withRange) SetRange(accessor, reinterpret_cast<const float*>(values.data()), values.size(), sizeof(T) / 4);
        accessors.Add(accessor);
        return accessors.Count() - 1;
    }

    /// Many tracks have the same times, or stand still at the same value.
    template <class T> int AddOnce(const std::vector<T>& values, const char* type) {
        const auto* numbers = reinterpret_cast<const float*>(values.data());
        const std::vector<float> all(numbers, numbers + values.size() * sizeof(T) / sizeof(float));
        const auto [found, isNew] = known.try_emplace({sizeof(T), all}, 0);
        if (isNew) found->second = Add(values, type, Float, NoTarget, std::is_same_v<T, float>);
        return found->second;
    }

private:
    std::map<std::pair<size_t, std::vector<float>>, int> known;

    static void SetRange(Json& accessor, const float* values, size_t count, size_t width) {
        Json least = Json::Array(), most = Json::Array();
        for (size_t axis = 0; axis < width; ++axis) {
            float low = values[axis], high = low;
            for (size_t i = 0; i < count; ++i) {
                low = std::min(low, values[i * width + axis]);
                high = std::max(high, values[i * width + axis]);
            }
            least.Add(low);
            most.Add(high);
        }
        accessor.Set("min", least);
        accessor.Set("max", most);
    }
};

Json List(Vector3 v) { return Json::Array({v.x, v.y, v.z}); }

bool Bends(const Shape& shape) { return !shape.vertices.empty() && shape.vertices[0].weights.share[0] > 0; }

Json WriteMesh(Writer& writer, const Model::Part& part, Vector3 origin) {
    std::vector<Vector3> positions, normals;
    std::vector<Colour32> colours;
    std::vector<std::array<uint8_t, 4>> joints;
    std::vector<std::array<float, 4>> shares;
    std::vector<Vector2> parts;
    bool hasParts = false;
    for (const Shape::Vertex& vertex : part.shape.vertices) {
        positions.push_back(vertex.position - origin);
        normals.push_back(vertex.normal);
        colours.push_back(vertex.colour);
        joints.push_back(vertex.weights.joint);
        shares.push_back(vertex.weights.share);
        parts.emplace_back(vertex.part, 0);
        hasParts |= vertex.part != 0;
    }
    if (positions.size() > 65535) throw ArgumentError(part.name + " has too many vertices");
    const std::vector<uint16_t> indices(part.shape.triangles.begin(), part.shape.triangles.end());

    Json attributes = Json::Object({{"POSITION", writer.Add(positions, "VEC3", Float, VertexData, true)},
                                    {"NORMAL", writer.Add(normals, "VEC3", Float, VertexData)},
                                    {"COLOR_0", writer.Add(colours, "VEC4", Byte, VertexData, false, true)}});
    if (Bends(part.shape)) {
        attributes.Set("JOINTS_0", writer.Add(joints, "VEC4", Byte, VertexData));
        attributes.Set("WEIGHTS_0", writer.Add(shares, "VEC4", Float, VertexData));
    }
    if (hasParts) { // the engine reads the second set; files may not have it without the first
        const int accessor = writer.Add(parts, "VEC2", Float, VertexData);
        attributes.Set("TEXCOORD_0", accessor);
        attributes.Set("TEXCOORD_1", accessor);
    }
    const Json primitive = Json::Object(
        {{"attributes", attributes}, {"indices", writer.Add(indices, "SCALAR", Short, IndexData)}, {"material", 0}});
    return Json::Object({{"name", part.name}, {"primitives", Json::Array({primitive})}});
}

// ---------------------------------------------------------------- clips

using Values = std::vector<Vector4>;

/// Leaves out every frame that lies near the straight line between its neighbours.
std::vector<int> FramesNeeded(const Values& values, float tolerance) {
    const int last = static_cast<int>(values.size()) - 1;
    std::vector<int> needed{0};
    const auto straight = [&](int from, int to) {
        for (int i = from + 1; i < to; ++i)
            if (Distance(values[i], LerpUnclamped(values[from], values[to], float(i - from) / (to - from))) > tolerance)
                return false;
        return true;
    };
    for (int to = 2; to <= last; ++to)
        if (!straight(needed.back(), to)) needed.push_back(to - 1);
    if (needed.back() != last) needed.push_back(last);
    if (needed.size() == 2 && Distance(values[0], values[last]) < tolerance) needed.pop_back();
    return needed;
}

/// What a joint's pose holds, as the file states it.
Values ValuesOf(const Model& model, const Clip& clip, int joint, std::string_view target) {
    Values values;
    for (const Frame& frame : clip.frames) {
        const JointPose& pose = frame[joint];
        if (target == "translation") values.emplace_back(model.skeleton.FromParent(joint) + pose.shift, 0);
        if (target == "scale") values.emplace_back(pose.scale, 0);
        if (target == "rotation") {
            Vector4 turn(pose.turn.x, pose.turn.y, pose.turn.z, pose.turn.w);
            if (Dot(turn, values.empty() ? Vector4(0, 0, 0, 1) : values.back()) < 0) turn = -turn; // the short way
            values.push_back(turn);
        }
    }
    return values;
}

Json WriteClips(Writer& writer, const Model& model) {
    Json animations = Json::Array();
    std::vector<Json> samplers, channels;
    for (size_t i = 0; i < model.clips.size(); ++i) {
        samplers.push_back(Json::Array());
        channels.push_back(Json::Array());
    }
    for (std::string_view target : {"translation", "rotation", "scale"})
        for (int joint = 0; joint < static_cast<int>(model.skeleton.joints.size()); ++joint) {
            const float tolerance = target == "rotation" ? 0.004f : 0.002f;
            const Model rest{.name = {}, .skeleton = model.skeleton};
            const Vector4 atRest = ValuesOf(rest, {"", {model.skeleton.Rest()}, false}, joint, target)[0];
            // A joint that one clip moves stands in all of them, so that none leaves it as another clip had it.
            std::vector<Values> all;
            bool moves = false;
            for (const Clip& clip : model.clips) {
                all.push_back(ValuesOf(model, clip, joint, target));
                for (const Vector4& value : all.back()) moves |= Distance(value, atRest) > tolerance;
            }
            if (!moves) continue;
            for (size_t i = 0; i < all.size(); ++i) {
                std::vector<float> times;
                std::vector<Vector3> threes;
                std::vector<Vector4> fours;
                for (int frame : FramesNeeded(all[i], tolerance)) {
                    times.push_back(frame / Clip::Rate);
                    if (target == "rotation")
                        fours.push_back(Normalised(all[i][frame]));
                    else
                        threes.emplace_back(all[i][frame]);
                }
                const int output = fours.empty() ? writer.AddOnce(threes, "VEC3") : writer.AddOnce(fours, "VEC4");
                samplers[i].Add(Json::Object({{"input", writer.AddOnce(times, "SCALAR")}, {"output", output}}));
                channels[i].Add(Json::Object({{"sampler", samplers[i].Count() - 1},
                                              {"target", Json::Object({{"node", joint}, {"path", target}})}}));
            }
        }
    for (size_t i = 0; i < model.clips.size(); ++i) {
        Json events;
        for (const auto& [time, call, with] : model.clips[i].events) {
            Json event = Json::Object({{"time", time}, {"call", call}});
            if (!with.empty()) event.Set("with", with);
            events.Add(event);
        }
        Json extras = Json::Object({{"loop", model.clips[i].loops}});
        extras.Set("events", events);
        animations.Add(Json::Object(
            {{"name", model.clips[i].name}, {"samplers", samplers[i]}, {"channels", channels[i]}, {"extras", extras}}));
    }
    return animations;
}

void AddNumber(Bytes& bytes, size_t number) {
    for (int shift = 0; shift < 32; shift += 8) bytes.push_back(static_cast<uint8_t>(number >> shift));
}

void AddChunk(Bytes& file, const char* kind, const uint8_t* data, size_t size, char filling) {
    const size_t padding = (4 - size % 4) % 4;
    AddNumber(file, size + padding);
    file.insert(file.end(), kind, kind + 4);
    file.insert(file.end(), data, data + size);
    file.insert(file.end(), padding, static_cast<uint8_t>(filling));
}

}

Model RigidModel(std::string name, Shape shape) {
    Model model{.name = std::move(name)};
    model.parts.push_back({"body", std::move(shape)});
    return model;
}

size_t WriteModel(const Model& model, const std::string& path) {
    Writer writer;
    const auto& joints = model.skeleton.joints;

    Json nodes = Json::Array(), roots = Json::Array(), meshes = Json::Array();
    for (size_t i = 0; i < joints.size(); ++i) { // joints come first: their numbers are those of the skeleton
        Json node = Json::Object(
            {{"name", joints[i].name}, {"translation", List(model.skeleton.FromParent(static_cast<int>(i)))}});
        if (joints[i].scale != Vector3(1)) node.Set("scale", List(joints[i].scale));
        if (const Rotation turn = joints[i].turn; turn != NoRotation)
            node.Set("rotation", Json::Array({turn.x, turn.y, turn.z, turn.w}));
        Json children = Json::Array();
        for (size_t child = 0; child < joints.size(); ++child)
            if (joints[child].parent == static_cast<int>(i)) children.Add(child);
        if (children.Count()) node.Set("children", children);
        nodes.Add(node);
        if (joints[i].parent < 0) roots.Add(i);
    }
    bool bends = false;
    for (const Model::Part& part : model.parts) {
        meshes.Add(WriteMesh(writer, part, part.joint < 0 ? Vector3(0) : joints[part.joint].place));
        if (part.joint >= 0) { // the joint itself shows it
            nodes[part.joint].Set("mesh", meshes.Count() - 1);
            continue;
        }
        Json node = Json::Object({{"name", part.name}, {"mesh", meshes.Count() - 1}});
        if (Bends(part.shape)) {
            node.Set("skin", 0);
            bends = true;
        }
        roots.Add(nodes.Count());
        nodes.Add(node);
    }

    Json document = Json::Object({
        {"asset", Json::Object({{"version", "2.0"}, {"generator", "Velmora models"}})},
        {"scene", 0},
        {"scenes", Json::Array({Json::Object({{"name", model.name}, {"nodes", roots}})})},
        {"nodes", nodes},
        {"meshes", meshes},
        {"materials", Json::Array({Json::Object(
                          {{"name", "plain"}, {"pbrMetallicRoughness", Json::Object({{"metallicFactor", 0}})}})})},
    });
    if (bends) {
        std::vector<Matrix> fromRest;
        Json numbers = Json::Array();
        for (size_t i = 0; i < joints.size(); ++i) {
            fromRest.push_back(Place(-joints[i].place, NoRotation, Vector3(1)));
            numbers.Add(i);
        }
        document.Set("skins",
                     Json::Array({Json::Object({{"joints", numbers},
                                                {"skeleton", 0},
                                                {"inverseBindMatrices", writer.Add(fromRest, "MAT4", Float)}})}));
    }
    if (!model.clips.empty()) document.Set("animations", WriteClips(writer, model));
    document.Set("accessors", writer.accessors);
    document.Set("bufferViews", writer.views);
    document.Set("buffers", Json::Array({Json::Object({{"byteLength", writer.buffer.size()}})}));

    const std::string text = document.ToText();
    Bytes chunks, file;
    AddChunk(chunks, "JSON", reinterpret_cast<const uint8_t*>(text.data()), text.size(), ' ');
    AddChunk(chunks, "BIN\0", writer.buffer.data(), writer.buffer.size(), 0);
    file.insert(file.end(), {'g', 'l', 'T', 'F'});
    AddNumber(file, 2);
    AddNumber(file, 12 + chunks.size());
    file.insert(file.end(), chunks.begin(), chunks.end());
    if (!Files::Write(path, file)) throw Error("can't write " + path);
    return file.size();
}

}
