/*
 * Fills materials and shaders from their JSON form and passes whatever doesn't fit to the
 * FieldReader as a mistake. A material gets its shader first, since that decides which values it
 * may have. A shader may start as a copy of another one and then changes or extends it. Both end
 * by refusing members they don't know, so that a misspelt one doesn't go unnoticed.
 */
#include "engine/drawing/MaterialReader.h"

#include "engine/drawing/Material.h"
#include "engine/drawing/ShaderSource.h"
#include "engine/registry/FieldReader.h"
#include "engine/values/Format.h"

namespace Engine {
namespace {

// Names that start with "//" pass, which leaves room for remarks in the JSON.
void RefuseOtherMembers(const Json& json, std::string_view what, std::span<const std::string_view> members,
                        FieldReader& reader) {
    for (auto& member : json.Names())
        if (!member.starts_with("//") && std::ranges::find(members, member) == members.end())
            reader.Mistake(Format("{0} has no \"{1}\"{2}", what, member, DidYouMean(member, members)));
}

/// A number, a colour, or a few numbers.
Vector4 ReadNumbers(const Json& json, FieldReader& reader) {
    Vector4 numbers{0};
    if (json.IsArray()) {
        // Only the first four are read, which keeps the index inside the vector. Missing ones stay
        // 0: [1, 2] gives 1, 2, 0, 0.
        if (json.Count() > 4) reader.Mistake("a value has 4 numbers at most");
        for (int i = 0; i < std::min(json.Count(), 4); ++i) reader.Read(json[i], numbers[i]);
    } else if (json.IsText()) {
        Colour colour;
        reader.Read(json, colour);
        numbers = {colour.r, colour.g, colour.b, colour.a};
    } else {
        // A single number goes into x, the others stay 0.
        reader.Read(json, numbers.x);
    }
    return numbers;
}

/// Numbers, a texture's path, or a texture with its place.
void ReadMaterialValue(const Json& json, ValueId id, ShaderValues& values, FieldReader& reader) {
    const auto readTexture = [&](const Json& path) {
        Ref<Texture> texture;
        reader.Read(path, texture);
        values.SetTexture(id, texture);
    };
    if (json.IsObject()) {
        if (json.Has("texture")) readTexture(json["texture"]);
        // An object sets both, so a missing offset becomes 0 and a missing scale 1, whatever the
        // value had before.
        Vector2 offset{0}, scale{1};
        if (json.Has("offset")) reader.Read(json["offset"], offset);
        if (json.Has("scale")) reader.Read(json["scale"], scale);
        values.SetTextureOffset(id, offset);
        // Text that begins with # is a colour and goes on to ReadNumbers; other text is the path
        // of a texture.
        values.SetTextureScale(id, scale);
    } else if (json.IsText() && !json.AsText().starts_with('#')) {
        readTexture(json);
    } else {
        values.SetVector(id, ReadNumbers(json, reader));
    }
}

/// Into `numbers`, where those that are there already get another usual value.
void ReadUsualValues(const Json& json, bool areExtras, std::vector<ShaderSource::Number>& numbers,
                     FieldReader& reader) {
    for (const std::string& name : json.Names()) {
        FieldReader::Place place(reader, name);
        const ValueId id(name);
        // An inherited number keeps its position and its isExtra and only gets another usual
        // value; new ones go to the end. With a and b inherited, reading b and c leaves the order
        // a, b, c.
        auto number = std::ranges::find(numbers, id, &ShaderSource::Number::id);
        if (number == numbers.end()) number = numbers.insert(numbers.end(), {.id = id, .isExtra = areExtras});
        number->usual = ReadNumbers(json[name], reader);
    }
}

}

// The object has to be a Material, as the cast doesn't check it.
void ReadMaterial(const Json& json, Object& object, FieldReader& reader) {
    auto& material = static_cast<Material&>(object);
    const std::string name = json["shader"].AsText();
    Shader* shader = Shader::Find(name);
    if (!shader) return reader.Mistake("there is no shader \"" + name + "\"" + DidYouMean(name, Shader::Names()));
    // Has to come before the values: it fills in the usual ones, whose names are the ones allowed
    // below.
    material.SetShader(shader);
    material.queue = json.Has("queue") ? json["queue"].AsInt() : shader->Source()->queue;

    // Gathered before anything is read into the material. Setting a value adds it, so a misspelt
    // name would otherwise count as known.
    std::vector<std::string_view> known;
    for (auto& value : material.values.All()) known.push_back(value.id.Name());
    for (const auto* optional : {&shader->Source()->optional, &OptionalValueNames()})
        for (ValueId id : *optional) known.push_back(id.Name());
    const auto check = [&](const std::string& value) {
        if (std::ranges::find(known, value) == known.end())
            reader.Mistake("the shader \"" + name + "\" has no value \"" + value + "\"" + DidYouMean(value, known));
    };
    const Json values = json["values"];
    for (auto& value : values.Names()) {
        FieldReader::Place place(reader, value);
        check(value);
        ReadMaterialValue(values[value], value, material.values, reader);
    }
    for (auto& keyword : json["keywords"].Items()) {
        // A keyword is stored as a value, so its name has to be known like any other.
        check(keyword.AsText());
        material.SetKeyword(keyword.AsText(), true);
    }
    // The first three aren't read here, but they may stand in the JSON and must not be refused.
    static constexpr std::string_view Members[]{"type", "id", "name", "shader", "queue", "values", "keywords"};
    RefuseOtherMembers(json, "a material", Members, reader);
}

void ReadShader(const Json& json, Object& object, FieldReader& reader) {
    auto source = std::make_shared<ShaderSource>();
    const auto read = [&](const char* member, auto& to) {
        // A missing member leaves the target as it was, with its inherited or usual value.
        FieldReader::Place place(reader, member);
        if (json.Has(member)) reader.Read(json[member], to);
    };
    Ref<Shader> like;
    // Read before all else, because the copy below replaces the whole source and would wipe out
    // what was read earlier.
    read("like", like);
    if (like && like->Source()) *source = *like->Source();
    // The other shader's programs are not taken over, since code and defines may differ from here
    // on.
    source->programs = {};
    read("code", source->code);
    List<std::string> defines, textures, optional;
    read("defines", defines);
    read("textures", textures);
    read("optional", optional);
    // Defines and optional values are added to the inherited ones, whereas textures replace them:
    // if the other shader has two and this one names a third, only the third is left. An empty
    // list removes them all.
    source->defines.insert(source->defines.end(), defines.begin(), defines.end());
    source->optional.insert(source->optional.end(), optional.begin(), optional.end());
    if (json.Has("textures")) source->textures.assign(textures.begin(), textures.end());
    // "values" come before "extras", so new extras stand behind them and a name found in both
    // doesn't become an extra.
    for (const char* member : {"values", "extras"}) {
        FieldReader::Place place(reader, member);
        ReadUsualValues(json[member], std::string_view(member) == "extras", source->numbers, reader);
    }
    read("queue", source->queue);
    read("blend", source->blend);
    read("cull", source->cull);
    read("writesDepth", source->writesDepth);
    read("testsDepth", source->testsDepth);
    read("fillsScreen", source->fillsScreen);
    read("isLit", source->isLit);
    // Checked once everything is read, so inherited values count as well.
    if (source->isLit && source->numbers.size() < 2)
        reader.Mistake("a lit shader begins with two values for its light");
    static constexpr std::string_view Members[]{
        "type",     "id",    "name",  "like", "code",  "defines",     "textures",   "values",     "extras",
        "optional", "queue", "blend", "cull", "isLit", "writesDepth", "testsDepth", "fillsScreen"};
    RefuseOtherMembers(json, "a shader", Members, reader);
    // Handed over last, when the source is complete.
    static_cast<Shader&>(object).SetSource(std::move(source));
}

}
