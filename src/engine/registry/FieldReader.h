#pragma once

#include "engine/maths/Vectors.h"
#include "engine/registry/Type.h"
#include "engine/values/Json.h"

namespace Engine {

/// Fills registered values from JSON; see docs/content.md for how each kind is written. What JSON leaves out keeps what
/// it was. A reader of content is strict and tells mistakes with their places; one of saved records takes what it can.
class FieldReader {
public:
    explicit FieldReader(bool strict) : strict(strict) {}
    virtual ~FieldReader() = default;

    /// From now on JSON may write this name for the colour, and "name 80" for the colour at 80 % of its alpha.
    static void NameColour(std::string name, Colour colour);

    /// Every member of the JSON object, into a record or object of that type.
    void ReadFields(const Json& json, const Type& type, void* record);
    void ReadField(const Json& json, const Member& field, void* record);
    void Read(const Json& json, const ValueType& type, void* at);
    template <class T> void Read(const Json& json, T& value) { Read(json, ValueTypeOf<T>(), &value); }
    /// A curve over the whole of something, however long that lasts.
    void ReadCurveFrom0To1(const Json& json, std::shared_ptr<Curve>& curve);

    /// Names the place of what is read while it lives: "children[2].Image.colour".
    class Place {
    public:
        Place(FieldReader& reader, std::string_view name) : Place(reader, name, -1) {}
        Place(FieldReader& reader, int index) : Place(reader, {}, index) {}
        ~Place() { reader.place = above; }
        Place(const Place&) = delete;
        Place& operator=(const Place&) = delete;

    private:
        friend class FieldReader;
        Place(FieldReader& reader, std::string_view name, int index)
            : reader(reader), above(reader.place), name(name), index(index) {
            reader.place = this;
        }
        FieldReader& reader;
        const Place* above;
        std::string_view name;
        int index;
    };
    std::string PlaceText() const;

    virtual void Mistake(std::string_view what) { (void)what; }
    /// Content calls this member, so it isn't missing one that it must call.
    virtual void NoteCall(const Member& member) { (void)member; }

protected:
    virtual void ReadReference(const Json& json, const ValueType& type, AnyRef& at) = 0;
    virtual void ReadCall(const Json& json, AuthoredCall& call) {
        (void)json;
        (void)call;
    }
    /// Members that say something about the object instead of filling a field.
    virtual bool IsSpecial(std::string_view member) const { return member == "type" || member.starts_with("//"); }

    /// The type that JSON names in its "type", or the given one; none, and a mistake, when it doesn't fit.
    const Type* ReadType(const Json& json, const Type& base);

private:
    bool Takes(bool fits, std::string_view wanted); // a saved scalar may have another form
    bool Needs(bool fits, std::string_view wanted);
    template <class T> void ReadWhole(const Json& json, void* at);
    template <int N> bool ReadNumbers(const Json& json, float* to, std::string_view wanted);
    void ReadColour(const Json& json, Colour& colour);
    void ReadRotation(const Json& json, Rotation& rotation);
    void ReadCurve(const Json& json, std::shared_ptr<Curve>& curve);
    void ReadGradient(const Json& json, std::shared_ptr<Gradient>& gradient);
    void ReadEnumeration(const Json& json, const ValueType& type, void* at);
    void ReadShared(const Json& json, const ValueType& type, void* at);
    void ReadList(const Json& json, const ValueType& type, void* at);
    void ReadValue(const Json& json, Value& value);

    const bool strict;
    const Place* place = nullptr;
};

/// The one of these names that somebody who wrote `name` most likely meant: ", did you mean \"colour\"?". When none is
/// near all of them, if they are few.
std::string DidYouMean(std::string_view name, std::span<const std::string_view> names);

}
