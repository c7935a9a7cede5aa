#pragma once

#include "engine/content/Pack.h"
#include "engine/registry/FieldReader.h"

namespace Engine {

/// Reads one JSON file of the pack: a data asset, or a template. See docs/content.md for the format.
///
/// A template is read twice: first its tree is made, then its fields are filled, so that they can name any object of
/// it.
class ContentReader : public FieldReader {
public:
    ContentReader(Content::Pack& pack, Content::Pack::File& file) : FieldReader(true), pack(pack), file(file) {}
    void ReadFile(const Json& json);

    void Mistake(std::string_view what) override;
    void NoteCall(const Member& member) override {
        if (pack.checking) pack.called.insert(&member);
    }

protected:
    void ReadReference(const Json& json, const ValueType& type, AnyRef& at) override;
    void ReadCall(const Json& json, AuthoredCall& call) override;
    bool IsSpecial(std::string_view member) const override { return member == "id" || FieldReader::IsSpecial(member); }

private:
    // Assets.
    void MakeNamedAssets(const Json& json);
    Asset* MakeAsset(const Json& json, const Type& base, const std::string& path);
    void ReadObject(const Json& json, Object& object);

    // Templates.
    SceneObject* MakeObject(const Json& json, SceneObject* parent);
    void MakeParts(const Json& json, SceneObject& object);
    void FillObject(const Json& json);
    SceneObject* CopyOf(const std::string& path, int depth);
    const Type& TransformTypeOf(const Json& json, SceneObject* parent);
    Component* FindComponent(std::string_view key, SceneObject& object, bool make);
    bool CountObjects(int count, int depth);

    // References.
    Object* Resolve(const std::string& text, const Type& wanted);
    Object* ResolveInTemplate(std::string_view text, const Type& wanted);
    Object* ResolveInPack(std::string_view text, const Type& wanted);

    Content::Pack& pack;
    Content::Pack::File& file;
    SceneObject* root = nullptr;       // of a template
    SceneObject* self = nullptr;       // the object whose fields are read
    std::vector<SceneObject*> objects; // as the first reading met them
    size_t next = 0;
};

}
