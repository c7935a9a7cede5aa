#pragma once

#include <functional>
#include <memory>
#include <string_view>
#include <vector>

#include "engine/animation/Clip.h"
#include "engine/drawing/Mesh.h"
#include "engine/objects/SceneObject.h"

namespace Engine {

struct ModelPlan;

/// A glTF file: a template of its nodes with renderers and skeleton, its meshes and its clips.
/// In content "figures/walker" is the model, `"from": "figures/walker"` places its nodes, "figures/walker#run" is a
/// clip or mesh.
class Model : public Asset {
public:
    ~Model() override;
    SceneObject& Template() const { return *root; }
    Clip* FindClip(std::string_view name) const;
    Mesh* FindMesh(std::string_view name) const;
    const std::vector<std::unique_ptr<Clip>>& Clips() const { return clips; }
    Object* FindPart(std::string_view name, const Type& type) override;
    void EachOwned(const Visitor& visit) const override;

    /// Throws ContentError that names the file for anything that isn't a sound model.
    static std::unique_ptr<Model> Read(const std::vector<uint8_t>& file, std::string_view name);
    /// The longer part of `Read`, on any thread. What it gives makes the model, on the main thread.
    static std::function<std::unique_ptr<Model>()> Prepare(const std::vector<uint8_t>& file, std::string_view name);

private:
    static std::unique_ptr<Model> Make(ModelPlan plan, std::string_view name);

    SceneObject* root = nullptr;
    std::vector<std::unique_ptr<Mesh>> meshes;
    std::vector<std::unique_ptr<Clip>> clips;
    std::vector<std::unique_ptr<Asset>> materials;
};

}
