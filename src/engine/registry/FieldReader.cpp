/*
 * Walks JSON side by side with the registered description of a type and writes what fits into
 * memory that already exists. Read switches on the kind of a value and hands compound kinds to
 * helpers, which come back to Read or ReadFields for their parts, so nesting in the JSON becomes
 * recursion here. Place objects on the stack form a chain that says where the reader is. Takes and
 * Needs judge each shape: a lenient reader passes what Takes finds unfit and goes on with a
 * conversion, while Needs refuses it in both modes. Refusals go to the virtual Mistake.
 */
#include "engine/registry/FieldReader.h"

#include <map>

#include "engine/maths/Maths.h"
#include "engine/registry/Registry.h"
#include "engine/values/Numbers.h"

namespace Engine {

// The chain runs from the innermost place outwards, so it is collected first and then walked
// backwards. The places children, 2 and Image give "children[2].Image": an index brings its own
// brackets, and a name gets a dot unless it opens the text.
std::string FieldReader::PlaceText() const {
    std::vector<const Place*> steps;
    for (const Place* at = place; at; at = at->above) steps.push_back(at);
    std::string text;
    // The test comes before the decrement, so an empty chain ends at once and the unsigned counter
    // isn't used after wrapping.
    for (size_t i = steps.size(); i-- > 0;)
        if (steps[i]->index >= 0)
            text += "[" + std::to_string(steps[i]->index) + "]";
        else
            text += (text.empty() ? "" : ".") + std::string(steps[i]->name);
    return text;
}

// True means that the caller goes on to convert. A lenient reader therefore gets true for an unfit
// value too, without a mistake, and the Json conversion decides what is stored.
bool FieldReader::Takes(bool fits, std::string_view wanted) {
    if (!fits && strict) Mistake("should be " + std::string(wanted));
    return fits || !strict;
}

// For shapes that have no useful conversion, such as an array of the wrong length: the mistake is
// told and the caller must stop, in a lenient reader as well.
bool FieldReader::Needs(bool fits, std::string_view wanted) {
    if (!fits) Mistake("should be " + std::string(wanted));
    return fits;
}

// Without a "type" the base itself comes back, even if it can't be made; ReadShared checks that
// afterwards. With one, only a type that passes Is(base) is accepted, and only such types are
// suggested.
const Type* FieldReader::ReadType(const Json& json, const Type& base) {
    if (!json.Has("type")) return &base;
    // From here to the end of the method mistakes are placed at the "type" member, not at the
    // object around it.
    Place here(*this, "type");
    const std::string name = json["type"].AsText();
    const Type* type = Registry::Find(name);
    if (type && type->Is(base)) return type;
    std::vector<std::string_view> fitting;
    for (const Type* each : Registry::All())
        if (each->Is(base)) fitting.push_back(each->GetName());
    Mistake(QuoteJson(name) + " is no " + base.GetName() + DidYouMean(name, fitting));
    return nullptr;
}

// The loop follows the JSON and not the type, so fields that aren't written are never touched, and
// setters run in the order in which the JSON names them. A lenient reader passes something other
// than an object, but then the count is 0 and nothing happens.
void FieldReader::ReadFields(const Json& json, const Type& type, void* record) {
    if (!Takes(json.IsObject(), "an object with the fields of " + type.GetName())) return;
    for (int i = 0, count = json.IsObject() ? json.Count() : 0; i < count; ++i) {
        const std::string& name = json.NameAt(i);
        const Member* field = type.FindField(name);
        // The field is looked up first: a type that registers a field called "type" gets it
        // filled, and only otherwise is the member skipped.
        if (!field && IsSpecial(name)) continue;
        Place here(*this, name);
        // For a strict reader a live-only field is the same as an unknown one, and it is left out
        // of the suggestions below. A lenient reader fills it.
        if (field && !(field->liveOnly && strict)) {
            // A setter may throw. Catching that for each member ties the mistake to its place and
            // lets the members after it still be read.
            try {
                ReadField(json[i], *field, record);
            } catch (const std::exception& error) { // of the class's own code
                Mistake(error.what());
            }
            continue;
        }
        std::vector<std::string_view> names;
        type.EachField([&](const Member& member) {
            if (!member.liveOnly) names.push_back(member.name);
        });
        Mistake(type.GetName() + " has no such field" + DidYouMean(name, names));
    }
}

// A field without a setter is filled right in the record. One with a setter is read into a
// temporary, changed there and written back as a whole.
void FieldReader::ReadField(const Json& json, const Member& field, void* record) {
    if (!field.setter) return Read(json, *field.value, field.In(record));
    auto& object = *static_cast<Object*>(record); // only objects have properties
    Holder value(*field.value);
    // The temporary starts from the current value, so that parts the JSON leaves out, such as
    // single fields of a nested record, survive the write. If the JSON is refused, the setter
    // still runs, with the value just read.
    field.Read(object, value.Get());
    Read(json, *field.value, value.Get());
    field.Write(object, value.Get());
}

// The casts trust `type`: it must describe what really lies at `at`. Where Takes guards a scalar,
// a lenient reader stores the converted value even if the JSON is of another kind.
void FieldReader::Read(const Json& json, const ValueType& type, void* at) {
    switch (type.kind) {
    case Kind::Bool:
        if (Takes(json.GetKind() == Json::Kind::Bool, "true or false")) *static_cast<bool*>(at) = json.AsBool();
        break;
    case Kind::Int:
        return ReadWhole<int32_t>(json, at);
    case Kind::UInt:
        return ReadWhole<uint32_t>(json, at);
    case Kind::Int64:
        return ReadWhole<int64_t>(json, at);
    case Kind::UInt64:
        return ReadWhole<uint64_t>(json, at);
    case Kind::Float:
        if (Takes(json.IsNumber(), "a number")) *static_cast<float*>(at) = json.AsFloat();
        break;
    case Kind::Double:
        if (Takes(json.IsNumber(), "a number")) *static_cast<double*>(at) = json.AsDouble();
        break;
    case Kind::Text:
        if (Takes(json.IsText(), "a text")) *static_cast<std::string*>(at) = json.AsText();
        break;
    case Kind::Vector2:
        ReadNumbers<2>(json, static_cast<float*>(at), "two numbers: [x, y]");
        break;
    case Kind::Vector3:
        ReadNumbers<3>(json, static_cast<float*>(at), "three numbers: [x, y, z]");
        break;
    case Kind::Vector4:
        ReadNumbers<4>(json, static_cast<float*>(at), "four numbers: [x, y, z, w]");
        break;
    case Kind::Rect:
        ReadNumbers<4>(json, static_cast<float*>(at), "four numbers: [x, y, width, height]");
        break;
    case Kind::Rotation:
        return ReadRotation(json, *static_cast<Rotation*>(at));
    case Kind::Colour:
        return ReadColour(json, *static_cast<Colour*>(at));
    case Kind::Curve:
        return ReadCurve(json, *static_cast<std::shared_ptr<Curve>*>(at));
    case Kind::Gradient:
        return ReadGradient(json, *static_cast<std::shared_ptr<Gradient>*>(at));
    case Kind::Enumeration:
        return ReadEnumeration(json, type, at);
    case Kind::Record:
        if (const Type* record = type.GetType()) return ReadFields(json, *record, at);
        return Mistake(type.Name() + " isn't registered");
    case Kind::SharedRecord:
        return ReadShared(json, type, at);
    case Kind::Reference:
        return ReadReference(json, type, *static_cast<AnyRef*>(at));
    case Kind::AssetPath:
        if (Takes(json.IsText(), "the path of an asset")) static_cast<AnyAssetReference*>(at)->path = json.AsText();
        break;
    case Kind::Value:
        return ReadValue(json, *static_cast<Value*>(at));
    case Kind::Call:
        return ReadCall(json, *static_cast<AuthoredCall*>(at));
    case Kind::List:
        return ReadList(json, type, at);
    case Kind::Optional:
        // An optional is handled as a list of at most one element. Null empties it; an element
        // that is already there is kept and read over, so its fields that aren't written stay.
        if (json.IsNull()) return type.resize(at, 0);
        if (!type.count(at)) type.resize(at, 1);
        return Read(json, *type.element, type.at(at, 0));
    }
}

template <class T> void FieldReader::ReadWhole(const Json& json, void* at) {
    // Numbers that other tools would round stand as text.
    const bool large = sizeof(T) == 8 && json.IsText();
    T value;
    if constexpr (std::is_signed_v<T>)
        value = sizeof(T) == 8 ? static_cast<T>(json.AsInt64()) : json.AsInt();
    else
        value = static_cast<T>(json.AsUInt64());
    // Printing the converted value and comparing texts catches fractions, signs and overflow in
    // one test. 4294967296 for a uint32_t is cut to 0, and "0" differs from "4294967296". A
    // lenient reader stores the converted value all the same.
    const bool same = json.AsText() == std::to_string(value);
    if (Takes((json.IsNumber() || large) && same, std::is_signed_v<T> ? "a whole number" : "a whole number from 0 up"))
        *static_cast<T*>(at) = value;
}

template <int N> bool FieldReader::ReadNumbers(const Json& json, float* to, std::string_view wanted) {
    // One number stands for all, but not in a list, where [1, 2, 3] would be read as three vectors.
    const bool one = json.IsNumber() && !(place && place->index >= 0);
    bool fits = one || (json.IsArray() && json.Count() == N);
    for (int i = 0; i < N && fits && !one; ++i) fits = json[i].IsNumber();
    if (!Needs(fits, wanted)) return false;
    // Writing starts only after every element was checked, so a refused array leaves the target
    // whole. The target must be N floats in a row.
    for (int i = 0; i < N; ++i) to[i] = one ? json.AsFloat() : json[i].AsFloat();
    return true;
}

// Four elements are a quaternion, anything else is tried as angles in degrees. Both go through a
// local, so a refused value leaves the rotation as it was.
void FieldReader::ReadRotation(const Json& json, Rotation& rotation) {
    if (json.Count() == 4) {
        Vector4 q;
        // JSON has w last, the constructor takes it first.
        if (ReadNumbers<4>(json, &q.x, "four numbers: [x, y, z, w]")) rotation = Rotation(q.w, q.x, q.y, q.z);
    } else {
        Vector3 degrees;
        if (ReadNumbers<3>(json, &degrees.x, "degrees about the axes: [x, y, z]")) rotation = FromEuler(degrees);
    }
}

// The map is made at its first use, so colours can be named while other static objects are still
// being set up. The transparent comparison lets find take a string_view without making a string.
static std::map<std::string, Colour, std::less<>>& ColourNames() {
    static std::map<std::string, Colour, std::less<>> names;
    return names;
}

// Naming a colour again replaces the earlier one.
void FieldReader::NameColour(std::string name, Colour colour) { ColourNames()[std::move(name)] = colour; }

// The text is split at its first blank, so a name that contains a blank can't be found. The
// percentage scales the alpha that the colour has: "sky 80" with an alpha of 0.5 gives 0.4.
// Without a blank it is 100; outside 0 to 100, or if it isn't a number, there is no colour.
static std::optional<Colour> ColourFromName(std::string_view text) {
    const size_t blank = text.find(' ');
    const auto named = ColourNames().find(text.substr(0, blank));
    const std::optional<int> percent = blank == text.npos ? 100 : ParseInt(text.substr(blank + 1));
    if (named == ColourNames().end() || !percent || *percent < 0 || *percent > 100) return std::nullopt;
    Colour colour = named->second;
    colour.a *= static_cast<float>(*percent) / 100;
    return colour;
}

void FieldReader::ReadColour(const Json& json, Colour& colour) {
    if (json.IsArray() && json.Count() == 3) {
        Vector3 rgb;
        if (ReadNumbers<3>(json, &rgb.x, "three numbers: [red, green, blue]")) colour = {rgb.x, rgb.y, rgb.z, 1};
    } else if (json.IsArray()) {
        ReadNumbers<4>(json, &colour.r, "[red, green, blue, alpha]");
    } else {
        // ColourFromText goes first, so a registered name that it understands as well never
        // reaches the table.
        auto read = ColourFromText(json.AsText());
        if (!read) read = ColourFromName(json.AsText());
        if (Needs(read.has_value(), "a colour: \"#FF8800\", or [red, green, blue, alpha] with 1 for full"))
            colour = *read;
    }
}

// Null drops the curve, and an empty array gives one without keys. Otherwise a new curve replaces
// the pointer only once all keys fit, so a bad key leaves the old curve, and others that share the
// old one don't see a change.
void FieldReader::ReadCurve(const Json& json, std::shared_ptr<Curve>& curve) {
    if (json.IsNull()) return curve.reset();
    std::vector<Curve::Key> keys;
    for (int i = 0; i < json.Count(); ++i) {
        const Json key = json[i];
        const int count = key.Count();
        // Two numbers are time and value, four add the tangents, six the weights, seven also how
        // the weights count.
        bool fits = json.IsArray() && key.IsArray() && (count == 2 || count == 4 || count == 6 || count == 7);
        for (int n = 0; n < count && fits; ++n) fits = key[n].IsNumber();
        if (!Needs(fits, "keys: [[time, value], ...], each also with the tangents before and after it")) return;
        Curve::Key& made = keys.emplace_back(Curve::Key{key[0].AsFloat(), key[1].AsFloat()});
        if (count >= 4) {
            made.inTangent = key[2].AsFloat();
            made.outTangent = key[3].AsFloat();
        }
        if (count >= 6) {
            made.inWeight = key[4].AsFloat();
            made.outWeight = key[5].AsFloat();
        }
        if (count == 6) made.weighting = Curve::Weighting::Both;
        // The clamp keeps the cast within the values 0 to 3: 9 becomes 3 and -1 becomes 0.
        if (count == 7) made.weighting = static_cast<Curve::Weighting>(std::clamp(key[6].AsInt(), 0, 3));
    }
    curve = std::make_shared<Curve>(std::move(keys));
}

// The curve is stored before it is checked, so this only tells the mistake and takes nothing back.
// Looking at the first and last key is enough only if the keys are in order of time. Null passes.
void FieldReader::ReadCurveFrom0To1(const Json& json, std::shared_ptr<Curve>& curve) {
    Read(json, curve);
    if (!curve) return;
    const auto& keys = curve->Keys();
    if (keys.empty() || keys.front().time < 0 || keys.back().time > 1)
        Mistake("needs keys whose times go from 0 to 1, however long it lasts");
}

void FieldReader::ReadGradient(const Json& json, std::shared_ptr<Gradient>& gradient) {
    if (json.IsNull()) return gradient.reset();
    std::vector<Gradient::ColourKey> colours;
    std::vector<Gradient::AlphaKey> alphas;
    // Either the bare array of colour keys or an object that has them under "colours", beside
    // "alphas" and "fixed".
    const Json colourKeys = json.IsObject() ? json["colours"] : json;
    for (int i = 0; i < colourKeys.Count(); ++i) {
        const Json key = colourKeys[i];
        if (!Needs(key.IsArray() && key.Count() == 2 && key[0].IsNumber(), "keys: [[time, colour], ...]")) return;
        Gradient::ColourKey& made = colours.emplace_back();
        made.time = key[0].AsFloat();
        ReadColour(key[1], made.colour);
        // Without "alphas" each colour brings its own: [0.5, [1, 0, 0, 0.2]] also makes an alpha
        // key of 0.2 at 0.5.
        if (!json.Has("alphas")) alphas.push_back({made.colour.a, made.time});
    }
    for (const Json& key : json["alphas"].Items()) {
        const bool fits = key.IsArray() && key.Count() == 2 && key[0].IsNumber() && key[1].IsNumber();
        if (!Needs(fits, "alphas: [[time, alpha], ...]")) return;
        // The JSON has the time first, AlphaKey the alpha.
        alphas.push_back({key[1].AsFloat(), key[0].AsFloat()});
    }
    // "alphas" written as an empty array ends here, because its mere presence stops the colours
    // from giving theirs.
    if (!Needs(!colours.empty() && !alphas.empty(), "a gradient with at least one key")) return;
    gradient = std::make_shared<Gradient>(std::move(colours), std::move(alphas),
                                          json["fixed"].AsBool() ? Gradient::Mode::Fixed : Gradient::Mode::Blend);
}

// The items are joined with a bitwise or: names for 1 and 4 give 5. The target is set only at the
// end, so one unknown name leaves it unchanged, in a lenient reader too. An unnamed number stops
// only a strict one.
void FieldReader::ReadEnumeration(const Json& json, const ValueType& type, void* at) {
    const Type* names = type.GetType();
    if (!names) return Mistake(type.Name() + " isn't registered");
    int64_t value = 0;
    for (const Json& item : json.Items()) { // several are flags
        if (item.IsNumber()) {
            if (!Takes(names->NameOf(item.AsInt64()), "a name of " + names->GetName())) return;
            value |= item.AsInt64();
        } else if (auto found = names->ValueOf(item.AsText())) {
            value |= *found;
        } else {
            std::vector<std::string_view> all;
            for (auto& each : names->Names()) all.push_back(each.name);
            return Mistake(names->GetName() + " has no " + QuoteJson(item.AsText()) + DidYouMean(item.AsText(), all));
        }
    }
    type.SetNumber(at, value);
}

// A new record is made each time, so fields that the JSON leaves out get what a fresh record has
// and not what the former one had.
void FieldReader::ReadShared(const Json& json, const ValueType& type, void* at) {
    if (json.IsNull()) return type.share(at, nullptr);
    const Type* declared = type.GetType();
    if (!declared) return Mistake(type.Name() + " isn't registered");
    const Type* chosen = ReadType(json, *declared);
    if (!chosen) return;
    // A type other than the declared one is allowed only where the value may hold derived ones.
    if (!chosen->CanMake() || (chosen != declared && !type.mayDerive))
        return Mistake("name a \"type\" of " + declared->GetName() + " that can be made");
    void* record = chosen->Make();
    // The record is put in place before its fields are read, so it stays even if some of them are
    // refused.
    type.share(at, record);
    ReadFields(json, *chosen, record);
}

void FieldReader::ReadList(const Json& json, const ValueType& type, void* at) {
    // One that isn't written as an array itself may stand for a list of one.
    if (!Takes(json.IsArray() || json.IsObject() || json.IsText(), "a list of " + type.element->Name())) return;
    const std::vector<Json> items = json.Items();
    // Emptying the list first makes every element new. Resizing alone would keep old elements, and
    // their values would show through in fields that the JSON leaves out.
    type.resize(at, 0);
    type.resize(at, items.size());
    for (size_t i = 0; i < items.size(); ++i) {
        Place here(*this, static_cast<int>(i));
        Read(items[i], *type.element, type.at(at, i));
    }
}

void FieldReader::ReadValue(const Json& json, Value& value) {
    switch (json.GetKind()) {
    case Json::Kind::Missing:
    case Json::Kind::Null:
        value = {};
        break;
    case Json::Kind::Bool:
        value = json.AsBool();
        break;
    case Json::Kind::Int:
    case Json::Kind::UInt:
        // The narrower type is chosen if it holds the number: 5 becomes an int, 5000000000 stays
        // an int64_t.
        if (json.AsInt64() == json.AsInt())
            value = json.AsInt();
        else
            value = json.AsInt64();
        break;
    case Json::Kind::Double:
        value = json.AsFloat();
        break;
    case Json::Kind::Text:
        value = json.AsText();
        break;
    case Json::Kind::Array: {
        std::shared_ptr<Curve> curve;
        ReadCurve(json, curve);
        value = curve;
        break;
    }
    case Json::Kind::Object: {
        // If the shape is refused, the value still changes: it then holds this empty reference.
        Ref<Object> object;
        if (Needs(json.Has("object"), "a plain value, a curve, or {\"object\": reference}"))
            ReadReference(json["object"], ValueTypeOf<Ref<Object>>(), object);
        value = object;
    }
    }
}

// Levenshtein distance without regard to case, in one row instead of a table: after round i,
// row[j] is the cost of turning the first i letters of `a` into the first j of `b`. "color" and
// "colour" are 1 apart.
static size_t EditDistance(std::string_view a, std::string_view b) {
    std::vector<size_t> row(b.size() + 1);
    for (size_t j = 0; j <= b.size(); ++j) row[j] = j;
    for (size_t i = 1; i <= a.size(); ++i) {
        size_t diagonal = std::exchange(row[0], i);
        for (size_t j = 1; j <= b.size(); ++j) {
            const bool same = std::tolower(a[i - 1]) == std::tolower(b[j - 1]);
            // At this point row[j] is still from the round before, row[j - 1] already from this
            // one, and `diagonal` keeps the overwritten neighbour.
            diagonal = std::exchange(row[j], std::min({row[j] + 1, row[j - 1] + 1, diagonal + !same}));
        }
    }
    return row.back();
}

std::string DidYouMean(std::string_view name, std::span<const std::string_view> names) {
    std::string_view nearest;
    // The distance must stay below this, so longer names may differ more: 5 letters give 3 and
    // allow two edits. Names of 100 letters or more aren't compared, which bounds the work, and
    // among equals the first wins.
    size_t least = (name.size() + 2) / 3 + 1;
    for (std::string_view each : names)
        if (size_t distance = name.size() < 100 ? EditDistance(name, each) : least; distance < least) {
            least = distance;
            nearest = each;
        }
    if (!nearest.empty()) return ", did you mean " + QuoteJson(nearest) + "?";
    if (names.empty() || names.size() > 12) return "";
    std::string known;
    for (std::string_view each : names) known += (known.empty() ? " (known: " : ", ") + QuoteJson(each);
    return known + ")";
}

}
