/*
 * Builds a model's objects, meshes, clips and renderers from a ModelPlan. Prepare does the reading
 * and gives back a function; calling that runs Make, which creates the scene objects. The model
 * owns its meshes, clips and materials, and the renderers and the player under its root point to
 * them. Make goes in a fixed order: nodes, meshes and clips, then the renderers that join them,
 * and the mesh updates after these.
 */
#include "engine/animation/Model.h"

#include "engine/animation/ClipPlayer.h"
#include "engine/animation/ModelPlan.h"
#include "engine/drawing/MeshRenderer.h"
#include "engine/objects/SceneCalls.h"
#include "engine/registry/Type.h"

namespace Engine {
Model::~Model() {
    // Runs before the members are destroyed, so the renderers are gone before the meshes and
    // materials they point to.
    if (root) DestroyNow(root);
}

Clip* Model::FindClip(std::string_view name) const {
    for (auto& clip : clips)
        if (clip->Name() == name) return clip.get();
    return nullptr;
}

Mesh* Model::FindMesh(std::string_view name) const {
    for (auto& mesh : meshes)
        if (mesh->Name() == name) return mesh.get();
    return nullptr;
}

void Model::EachOwned(const Visitor& visit) const {
    for (auto& mesh : meshes) visit(*mesh);
    for (auto& clip : clips) visit(*clip);
    for (auto& material : materials) visit(*material);
}

// An empty name gives the template, if exactly a SceneObject is asked for. If a clip and a mesh
// share a name, the type decides between them.
Object* Model::FindPart(std::string_view name, const Type& type) {
    if (name.empty() && FindType(typeid(SceneObject)) == &type) return root;
    if (Clip* clip = FindClip(name); clip && clip->GetType().Is(type)) return clip;
    if (Mesh* mesh = FindMesh(name); mesh && mesh->GetType().Is(type)) return mesh;
    return nullptr;
}

std::unique_ptr<Model> Model::Read(const std::vector<uint8_t>& bytes, std::string_view name) {
    return Prepare(bytes, name)();
}

std::function<std::unique_ptr<Model>()> Model::Prepare(const std::vector<uint8_t>& bytes, std::string_view name) {
    const auto plan = std::make_shared<ModelPlan>(ModelPlan::Read(bytes, name));
    // The shared pointer makes the function copyable, as std::function demands. The plan is moved
    // out, so call it only once, copies included. The name is copied because the caller's text may
    // be gone by then.
    return [plan, name = std::string(name)] { return Make(std::move(*plan), name); };
}

std::unique_ptr<Model> Model::Make(ModelPlan plan, std::string_view name) {
    auto model = std::make_unique<Model>();
    // "figures/walker.glb" gives "walker.glb" here and "walker" below. Without a slash, npos + 1
    // is 0 and the whole name stays.
    const std::string own(name.substr(name.rfind('/') + 1));
    model->root = &SceneCalls::CreateLoose(own.substr(0, own.find('.')));
    // Has a place for each node of the file, so indices fit; nodes outside the scene stay null.
    std::vector<SceneObject*> objects(plan.nodes.size());
    for (const int index : plan.order) {
        ModelPlan::Node& node = plan.nodes[static_cast<size_t>(index)];
        SceneObject& object = SceneCalls::CreateLoose(std::move(node.name));
        objects[static_cast<size_t>(index)] = &object;
        // The order puts parents before their children, so the parent's object exists by now.
        SceneObject& parent =
            node.parent == ModelPlan::None ? *model->root : *objects[static_cast<size_t>(node.parent)];
        Transform& transform = object.GetTransform();
        transform.SetParent(&parent.GetTransform(), false);
        transform.SetLocalPosition(node.position);
        transform.SetLocalRotation(node.rotation);
        transform.SetLocalScale(node.scale);
    }
    for (ModelPlan::Triangles& from : plan.meshes) {
        Mesh& mesh = *model->meshes.emplace_back(std::make_unique<Mesh>());
        mesh.SetName(std::move(from.name));
        mesh.positions = std::move(from.positions);
        mesh.normals = std::move(from.normals);
        mesh.colours = std::move(from.colours);
        mesh.uv = std::move(from.uv);
        mesh.uv2 = std::move(from.uv2);
        mesh.weights = std::move(from.weights);
        mesh.subMeshes = std::move(from.subMeshes);
    }
    for (ModelPlan::Movement& from : plan.clips) {
        Clip& clip = *model->clips.emplace_back(std::make_unique<Clip>());
        clip.SetName(std::move(from.name));
        clip.wrap = from.loops ? Clip::Wrap::Loop : Clip::Wrap::Once;
        clip.length = from.length;
        clip.tracks = std::move(from.tracks);
        clip.events = std::move(from.events);
    }

    // Makes one material for each shader name and shares it among the model's renderers.
    const auto material = [&](const char* shader) {
        for (auto& made : model->materials)
            if (made->Name() == shader) return static_cast<Material*>(made.get());
        auto& made = model->materials.emplace_back(Material::Make(shader));
        made->SetName(shader);
        return static_cast<Material*>(made.get());
    };
    for (size_t i = 0; i < plan.nodes.size(); ++i) {
        ModelPlan::Node& node = plan.nodes[i];
        if (node.mesh == ModelPlan::None) continue;
        Mesh& mesh = *model->meshes[static_cast<size_t>(node.mesh)];
        Renderer* renderer;
        if (node.hasSkin) {
            auto& skinned = objects[i]->AddComponent<SkinnedRenderer>();
            skinned.mesh = &mesh;
            // Vertices name bones by their place in this list, and bind poses follow the same
            // order, so it must not be sorted or thinned out.
            for (const int bone : node.bones)
                skinned.bones.push_back(&objects[static_cast<size_t>(bone)]->GetTransform());
            if (!skinned.bones.empty()) skinned.rootBone = skinned.bones[0];
            mesh.bindPoses = std::move(node.bindPoses);
            renderer = &skinned;
        } else {
            auto& plain = objects[i]->AddComponent<MeshRenderer>();
            plain.mesh = &mesh;
            renderer = &plain;
        }
        renderer->SetSharedMaterial(material(node.hasSkin ? "figure" : "world"));
    }
    // Comes after the renderers, because the loop above still gives skinned meshes their bind
    // poses.
    for (auto& mesh : model->meshes) {
        try {
            mesh->Changed();
        } catch (const Error& mistake) {
            throw ContentError(std::string(name) + ": mesh \"" + mesh->Name() + "\": " + mistake.what());
        }
    }
    if (!model->clips.empty()) {
        auto& player = model->root->AddComponent<ClipPlayer>();
        // The player's default clip stays unset, so nothing plays until someone chooses a clip.
        for (auto& clip : model->clips) player.clips.push_back(clip.get());
    }
    return model;
}

}
