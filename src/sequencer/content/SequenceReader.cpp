#include "sequencer/content/SequenceReader.h"

#include <cmath>

#include "engine/drawing/Shader.h"
#include "engine/maths/Maths.h"
#include "engine/registry/Registry.h"
#include "engine/values/Numbers.h"
#include "sequencer/OrrinTriggerPropertyComponentBase.h"
#include "sequencer/animation/OrrinAnimationDataBase.h"
#include "sequencer/content/SequenceFile.h"
#include "sequencer/events/OrrinAudioTriggerEvent.h"
#include "sequencer/events/OrrinBookmarkEvent.h"
#include "sequencer/events/OrrinCallFunctionContinuousEvent.h"
#include "sequencer/events/OrrinCallFunctionEvent.h"
#include "sequencer/events/OrrinGoToEvent.h"
#include "sequencer/events/OrrinPropertyEvent.h"
#include "sequencer/events/OrrinTrackGroup.h"
#include "sequencer/properties/OrrinAnimationPropertyComponentBase.h"
#include "sequencer/properties/OrrinComponentMask.h"
#include "sequencer/properties/OrrinTriggerProperties.h"
#include "sound/AudioEventData.h"

namespace Pentaro::Orrin {

using namespace Engine;
using Place = FieldReader::Place;

namespace {

/// Classes for one type of value end alike: OrrinAnimationDataTweenColor, OrrinAnimationDataPropertyColor.
std::string EndingFor(const ValueType& type) {
    if (&type == &ValueTypeOf<MaterialValue>()) return "Material";
    if (&type == &ValueTypeOf<SpriteValue>()) return "Sprite";
    switch (type.kind) {
    case Kind::Bool:
        return "Bool";
    case Kind::Int:
        return "Int";
    case Kind::Float:
        return "Float";
    case Kind::Double:
        return "Double";
    case Kind::Colour:
        return "Color";
    case Kind::Rotation:
        return "Quaternion";
    case Kind::Rect:
        return "Rect";
    case Kind::Vector2:
        return "Vector2";
    case Kind::Vector3:
        return "Vector3";
    case Kind::Vector4:
        return "Vector4";
    case Kind::Gradient:
        return "Gradient";
    default:
        return "?";
    }
}

/// The letters of its components.
std::string_view ComponentsOf(const ValueType& type) {
    switch (type.kind) {
    case Kind::Colour:
        return "rgba";
    case Kind::Rect:
        return "xywh";
    case Kind::Rotation:
    case Kind::Vector4:
        return "xyzw";
    case Kind::Vector3:
        return "xyz";
    case Kind::Vector2:
        return "xy";
    default:
        return "";
    }
}

/// Of several operations with one name, the one that takes what is written.
bool CanBe(const Json& json, const ValueType& type) {
    switch (type.kind) {
    case Kind::Bool:
        return json.GetKind() == Json::Kind::Bool;
    case Kind::Float:
        return json.IsNumber();
    case Kind::Text:
        return json.IsText();
    default:
        return json.Exists();
    }
}

bool CanTake(const Member& member, const Json& arguments) {
    if (member.role != Member::Role::Call || !FindTriggerProperty(*member.signature)) return false;
    auto& types = member.signature->arguments;
    if (types.empty()) return !arguments.Exists();
    if (types.size() == 1) return CanBe(arguments, *types[0]);
    bool fits = arguments.IsArray() && arguments.Count() == static_cast<int>(types.size());
    for (size_t i = 0; i < types.size() && fits; ++i) fits = CanBe(arguments[static_cast<int>(i)], *types[i]);
    return fits;
}

/// Which parameters give an animation its values. One that holds an object stands for what the member is there.
bool Gives(EOrrinParameterType parameter, const ValueType& type) {
    switch (parameter) {
    case EOrrinParameterType::Object:
        return true;
    case EOrrinParameterType::ActorList:
        return false;
    case EOrrinParameterType::Float:
        return type.kind == Kind::Float || type.kind == Kind::Double;
    case EOrrinParameterType::Vector4:
        return !ComponentsOf(type).empty();
    case EOrrinParameterType::Gradient:
        return type.kind == Kind::Gradient;
    default:
        return type.kind == Kind::Bool || type.kind == Kind::Int;
    }
}

constexpr const char* GoesOn = R"(it goes on for a time: "from" and "to")";

bool IsCall(const Member& member) { return member.role == Member::Role::Call; }
bool IsValue(const Member& member) { return member.role != Member::Role::Call; }

template <class T> T& Field(Component& component, const std::string& name) {
    const Member* field = component.GetType().FindField(name);
    if (!field || field->value != &ValueTypeOf<T>())
        throw InvalidOperationError(component.GetType().GetName() + " has no " + name);
    return *static_cast<T*>(field->In(static_cast<void*>(&component)));
}

/// The type of value that it animates.
const ValueType& TypeOf(const OrrinAnimationPropertyComponentBase& property) {
    return *property.GetType().FindField("offset")->value;
}

void SetTarget(OrrinPropertyComponent& property, Object* target) {
    property.targetComponent = target;
    auto* component = dynamic_cast<Component*>(target);
    property.target = component ? &component->GetObject() : dynamic_cast<SceneObject*>(target);
}

}

void SequenceReader::Read(const Json& json) {
    if (!json.IsObject()) return reader.Mistake("should be an object");
    if (json.Has("from")) ReadFile(json["from"]);
    if (sequence.customName.empty()) sequence.customName = sequence.GetObject().Name();
    ReadFields(json);
    ReadParameters(json["parameters"]);
    ReadBookmarks(json["bookmarks"]);
    EachItem("tracks", json["tracks"], [this](const Json& each) { ReadTrack({each, {}}); });
    auto byTime = [](auto& a, auto& b) { return a->startFrame < b->startFrame; };
    std::stable_sort(sequence.sortedEvents.begin(), sequence.sortedEvents.end(), byTime);
    std::stable_sort(sequence.sortedBookmarks.begin(), sequence.sortedBookmarks.end(), byTime);
}

/// Each member of an object whose names are the author's own.
template <class F> void SequenceReader::EachNamed(const char* what, const Json& json, F&& read) {
    Place all(reader, what);
    if (json.Exists() && !json.IsObject()) return reader.Mistake("should be an object with a member for each name");
    for (int i = 0; i < json.Count(); ++i) {
        Place here(reader, json.NameAt(i));
        read(json.NameAt(i), json[i]);
    }
}

/// Each object in a list.
template <class F> void SequenceReader::EachItem(const char* what, const Json& json, F&& read) {
    Place all(reader, what);
    int i = 0;
    for (const Json& each : json.Items()) {
        Place here(reader, i++);
        if (each.IsObject())
            read(each);
        else
            reader.Mistake("should be an object");
    }
}

void SequenceReader::ReadFile(const Json& path) {
    Ref<SequenceFile> file;
    {
        Place here(reader, "from");
        reader.Read(path, file);
    }
    if (!file) return;
    if (std::ranges::find(files, file.Get()) != files.end()) return reader.Mistake("the files go round in a circle");
    if (sequence.customName.empty()) sequence.customName = file->Path();
    const std::string name = file->Path() + ".json";
    Place here(reader, name);
    files.push_back(file);
    Read(file->json);
    files.pop_back();
}

void SequenceReader::ReadFields(const Json& json) {
    const int fps = sequence.fps;
    Json fields = Json::Object();
    for (const std::string& name : json.Names())
        if (name != "from" && name != "parameters" && name != "bookmarks" && name != "tracks")
            fields.Set(name, json[name]);
    reader.ReadFields(fields, sequence.GetType(), &sequence);
    if (sequence.sortedEvents.empty()) return;
    if (sequence.fps != fps) reader.Mistake("the events have their frames already");
    const int frames = ToInt(std::ceil(sequence.duration * sequence.fps));
    for (const auto& event : sequence.sortedEvents)
        if (event->LastFrame() >= std::max(frames, 1)) return reader.Mistake("it is over before all has happened");
}

// Parameters and conditions -----------------------------------------------------------------------------------------

/// {"Skip": "Bool", "Lives": {"Int": 3}}
void SequenceReader::ReadParameters(const Json& json) {
    EachNamed("parameters", json, [this](const std::string& name, const Json& written) {
        int index = sequence.FindParameterIndexByName(name);
        if (index < 0) {
            index = sequence.parameters.Count();
            sequence.parameters.emplace_back().name = name;
        }
        OrrinParameter& parameter = sequence.parameters[static_cast<size_t>(index)];
        parameter.parameterIndex = index;
        ReadParameter(written, parameter);
    });
}

void SequenceReader::ReadParameter(const Json& json, OrrinParameter& parameter) {
    if (!json.IsText() && !(json.IsObject() && json.Count() == 1))
        return reader.Mistake(R"(should be a type, or one with a value: "Bool" or {"Bool": true})");
    using enum EOrrinParameterTypeEditor;
    EOrrinParameterTypeEditor& type = parameter.parameterTypeEditor;
    reader.Read(json.IsText() ? json : Json(json.NameAt(0)), type);
    parameter.parameterType = type == Color ? EOrrinParameterType::Vector4 : static_cast<EOrrinParameterType>(type);
    if (json.IsText()) return;

    const Json value = json[0];
    if (type == Bool || type == BoolTrigger) {
        bool flag = false;
        reader.Read(value, flag);
        parameter.SetBool(flag);
    } else if (type == Color) {
        Colour colour;
        reader.Read(value, colour);
        parameter.SetVector({colour.r, colour.g, colour.b, colour.a});
    } else if (type == Float) {
        reader.Read(value, parameter.valueFloat);
    } else if (type == EOrrinParameterTypeEditor::Vector4) {
        reader.Read(value, parameter.valueVector);
    } else if (type == EOrrinParameterTypeEditor::Object) {
        reader.Read(value, parameter.valueObject);
    } else if (type == EOrrinParameterTypeEditor::ActorList) {
        reader.Read(value, parameter.valueSceneObjectList);
    } else if (type == EOrrinParameterTypeEditor::Gradient) {
        reader.Read(value, parameter.valueGradient);
    } else {
        reader.Read(value, parameter.valueInt);
    }
}

int SequenceReader::ParameterOf(const std::string& name) {
    const int index = sequence.FindParameterIndexByName(name);
    if (index >= 0) return index;
    std::vector<std::string_view> names;
    for (auto& parameter : sequence.parameters) names.push_back(parameter.name);
    reader.Mistake("there is no parameter " + QuoteJson(name) + DidYouMean(name, names));
    return -1;
}

/// One that holds something else would read as 0.
int SequenceReader::ParameterOf(const std::string& name, const std::function<bool(EOrrinParameterType)>& fits) {
    const int index = ParameterOf(name);
    if (index >= 0 && !fits(sequence.parameters[static_cast<size_t>(index)].parameterType))
        reader.Mistake("the parameter " + QuoteJson(name) + " is of another type");
    return index;
}

/// {"Skip": false, "Lives": {"GreaterOrEqual": 1, "Less": 4}, "Score": {"Less": "Best"}}
void SequenceReader::ReadConditions(const Json& json, ConditionList& conditions) {
    EachNamed("if", json, [&](const std::string& name, const Json& written) {
        const int parameterIndex = ParameterOf(name);
        if (parameterIndex < 0) return;
        using enum EOrrinParameterType;
        const auto type = sequence.parameters[static_cast<size_t>(parameterIndex)].parameterType;
        if (type == EOrrinParameterType::Vector4 || type == EOrrinParameterType::Object || type == ActorList)
            return reader.Mistake("only numbers and flags can be compared");

        const Json comparisons = written.IsObject() ? written : Json::Object({{"Equal", written}});
        for (int i = 0; i < comparisons.Count(); ++i) {
            OrrinCondition condition;
            condition.parameterIndex = parameterIndex;
            const Json value = comparisons[i];
            reader.Read(Json(comparisons.NameAt(i)), condition.conditionMode);
            if (value.IsText())
                condition.valueIndex = ParameterOf(value.AsText(), [&](auto other) {
                    return other != ActorList && (other == Float) == (type == Float);
                });
            else if (type == Float)
                reader.Read(value, condition.valueFloat);
            else if (value.GetKind() == Json::Kind::Bool)
                condition.valueInt = value.AsBool();
            else
                reader.Read(value, condition.valueInt);
            conditions.push_back(condition);
        }
    });
}

// Tracks ------------------------------------------------------------------------------------------------------------

template <class T> T& SequenceReader::Make() {
    T& component = sequence.GetObject().AddComponent<T>();
    made.push_back(&component);
    return component;
}

template <class T> T* SequenceReader::Make(const std::string& name) {
    const Type* type = Registry::Find(name);
    if (!type) return nullptr;
    auto* component = dynamic_cast<T*>(&sequence.GetObject().AddComponent(*type));
    made.push_back(component);
    return component;
}

/// What is left fills the fields of what was made, the newest first.
void SequenceReader::ReadRest(const Entry& entry) {
    for (const std::string& name : entry.json.Names()) {
        if (name.starts_with("//") || std::find(entry.taken.begin(), entry.taken.end(), name) != entry.taken.end())
            continue;
        Place here(reader, name);
        std::vector<std::string_view> names(entry.taken);
        bool found = false;
        for (size_t i = made.size(); i-- > 0 && !found;) {
            if (const Member* field = made[i]->GetType().FindField(name)) {
                reader.ReadField(entry.json[name], *field, made[i]);
                found = true;
            }
            made[i]->GetType().EachField([&](const Member& field) { names.push_back(field.name); });
        }
        if (!found) reader.Mistake("nothing here has such a member" + DidYouMean(name, names));
    }
    made.clear();
}

int SequenceReader::FrameOf(const Json& time) {
    const int count = ToInt(std::ceil(sequence.duration * sequence.fps));
    return std::clamp(BorderOf(time), 0, std::max(1, count) - 1); // nothing begins when all is over
}

int SequenceReader::BorderOf(const Json& time) {
    if (!time.IsNumber()) {
        reader.Mistake("a time is a number of seconds");
        return 0;
    }
    const double seconds = time.AsDouble();
    if (!(seconds >= 0 && seconds <= sequence.duration)) {
        reader.Mistake("the sequence goes from 0 to " + Json(sequence.duration).AsText() + " s");
        return 0;
    }
    return ToInt(std::round(seconds * sequence.fps));
}

/// {"Show": 0, "Hide": {"at": 0.6, "then": "Stop"}}
void SequenceReader::ReadBookmarks(const Json& json) {
    if (json.Exists() && !sequence.bookmarkTrack) sequence.bookmarkTrack = &Make<OrrinBookmarkTrack>();
    EachNamed("bookmarks", json, [this](const std::string& name, const Json& written) {
        made.clear();
        for (auto& other : sequence.sortedBookmarks)
            if (other->bookmarkName == name) return reader.Mistake("there is one already");
        auto& bookmark = Make<OrrinBookmarkEvent>();
        bookmark.bookmarkName = name;
        bookmark.trackIndex =
            -1; // before the entries of its frame, so that a stop keeps the next stretch from starting
        Entry entry{written.IsObject() ? written : Json::Object({{"at", written}}), {}};
        bookmark.startFrame = FrameOf(entry.Take("at"));
        if (entry.Has("then")) {
            Place then(reader, "then");
            reader.Read(entry.Take("then"), bookmark.bookmarkType);
        }
        ReadConditions(entry.Take("if"), bookmark.conditions);
        ReadRest(entry);
        using enum OrrinBookmarkEvent::EOrrinBookmarkType;
        if (bookmark.bookmarkType == Loop && bookmark.startFrame == 0)
            reader.Mistake("a loop stands at the end of what it repeats");
        for (auto& other : sequence.sortedBookmarks) // whoever starts from the one would meet the other at once
            if (other->startFrame == bookmark.startFrame &&
                (other->bookmarkType != Ignore || bookmark.bookmarkType != Ignore))
                reader.Mistake(QuoteJson(other->bookmarkName) + " stands on the same frame, and one of them acts");
        sequence.sortedBookmarks.push_back(&bookmark);
        sequence.sortedEvents.push_back(&bookmark);
        sequence.bookmarkTrack->events.push_back(&bookmark);
    });
}

/// {"target": "./Panel", "entries": [...]}
void SequenceReader::ReadTrack(Entry entry) {
    made.clear();
    auto& properties = Make<OrrinPropertyTrack>();
    auto& sounds = Make<OrrinAudioTrack>();
    auto& group = Make<OrrinTrackGroup>();
    group.propertyTrack = &properties;
    group.audioTrack = &sounds;
    group.trackIndex = track = sequence.sortedTrackGroups.Count();
    sequence.sortedTrackGroups.push_back(&group);

    target = &sequence.GetObject();
    if (entry.Has("target")) {
        Place here(reader, "target");
        reader.Read(entry.Take("target"), target);
    }
    if (entry.Has("actors")) {
        Place here(reader, "actors");
        group.overrideTargetsParameterIndex = ParameterOf(
            entry.Take("actors").AsText(), [](auto type) { return type == EOrrinParameterType::ActorList; });
    }
    ReadConditions(entry.Take("if"), group.trackConditions);
    const Json entries = entry.Take("entries");
    ReadRest(entry);
    if (!target) return;
    group.target = dynamic_cast<SceneObject*>(target.Get());
    row = 0;
    EachItem("entries", entries, [this](const Json& each) {
        ReadEntry({each, {}});
        ++row;
    });
}

// Entries -----------------------------------------------------------------------------------------------------------

void SequenceReader::ReadEntry(Entry entry) {
    made.clear();
    OrrinEvent* event = nullptr;
    if (entry.Has("call"))
        event = ReadCall(entry);
    else if (entry.Has("set"))
        event = ReadAnimation(entry, "set");
    else if (entry.Has("tween"))
        event = ReadAnimation(entry, "tween");
    else if (entry.Has("curve"))
        event = ReadAnimation(entry, "curve");
    else if (entry.Has("sound"))
        event = ReadSound(entry);
    else if (entry.Has("goTo"))
        event = ReadJump(entry);
    else
        reader.Mistake("an entry has one of: call, set, tween, curve, sound, goTo");
    if (!event) return;

    event->trackIndex = 2 * track; // sounds too, or they would come after a jump that stands behind them
    event->subTrackIndex = row;
    ReadTime(entry, *event);
    ReadConditions(entry.Take("if"), event->conditions);
    ReadRest(entry);
    if (entry.json["isBarrier"].AsBool() && !event->IsBarrier())
        reader.Mistake("only the first entry of the first track can be a barrier");
    auto* jump = dynamic_cast<OrrinGoToEvent*>(event);
    if (jump && jump->frameToJumpTo == jump->startFrame && jump->loopCount == -1)
        reader.Mistake("it jumps to itself, for ever");

    OrrinTrackGroup& group = *sequence.sortedTrackGroups.back();
    (entry.Has("sound") ? group.audioTrack->events : group.propertyTrack->events).push_back(event);
    sequence.sortedEvents.push_back(event);
}

void SequenceReader::ReadTime(Entry& entry, OrrinEvent& event) {
    auto* continuous = dynamic_cast<OrrinContinuousEvent*>(&event);
    if (entry.Has("at")) {
        event.startFrame = FrameOf(entry.Take("at"));
        if (continuous) continuous->lastFrame = event.startFrame;
        return;
    }
    const Json from = entry.Take("from"), to = entry.Take("to");
    if (!continuous) return reader.Mistake(R"(it happens at a time: "at")");
    if (!from.Exists() || !to.Exists()) {
        const bool mayBeShort = entry.Has("call") || entry.Has("set");
        return reader.Mistake(mayBeShort ? R"(it needs its time: "at", or "from" and "to")" : GoesOn);
    }
    event.startFrame = FrameOf(from);
    continuous->lastFrame = BorderOf(to) - 1; // the end belongs to what follows
    if (continuous->lastFrame < event.startFrame) reader.Mistake("it is over before its first frame");
}

/// {"at": 0.4, "call": "StartCountDown", "with": true}; with "from" and "to" it calls all the time.
OrrinEvent* SequenceReader::ReadCall(Entry& entry) {
    OrrinTriggerPropertyComponentBase* property = MakeCall(entry.Take("call").AsText(), entry.Take("with"));
    if (!property) return nullptr;
    if (entry.Has("at")) {
        auto& event = Make<OrrinCallFunctionEvent>();
        event.property = property;
        return &event;
    }
    auto& event = Make<OrrinCallFunctionContinuousEvent>();
    event.property = property;
    return &event;
}

/// {"at": 0, "set": "alpha", "value": 0}, {"from": 0.1, "to": 0.5, "tween": "position", "end": [0, 0], "ease":
/// "OutBack"}
OrrinEvent* SequenceReader::ReadAnimation(Entry& entry, const char* kind) {
    OrrinAnimationPropertyComponentBase* property = MakeProperty(entry, entry.Take(kind).AsText());
    if (!property) return nullptr;
    property->animationData = MakeData(entry, kind, *property);
    if (!property->animationData) return nullptr;
    if (const Json call = entry.Take("tell"); call.Exists())
        property->triggerProperty = MakeListener(call.AsText(), TypeOf(*property));

    auto& event = Make<OrrinPropertyEvent>();
    event.property = property;
    event.isSetProperty = entry.Has("at");
    if (event.isSetProperty && !entry.Has("set")) reader.Mistake(GoesOn);
    return &event;
}

/// {"at": 0.2, "sound": "sounds/whoosh", "volume": 0.8}
OrrinEvent* SequenceReader::ReadSound(Entry& entry) {
    auto& event = Make<OrrinAudioTriggerEvent>();
    Place here(reader, "sound");
    reader.Read(entry.Take("sound"), event.audioEventData);
    return &event;
}

/// {"at": 1, "goTo": 0.5, "loopCount": 2}, {"at": 1, "goTo": "Show"}
OrrinEvent* SequenceReader::ReadJump(Entry& entry) {
    auto& event = Make<OrrinGoToEvent>();
    Place here(reader, "goTo");
    const Json to = entry.Take("goTo");
    if (!to.IsText()) {
        event.frameToJumpTo = FrameOf(to);
        return &event;
    }
    std::vector<std::string_view> names;
    for (auto& bookmark : sequence.sortedBookmarks) {
        if (bookmark->bookmarkName == to.AsText()) {
            event.frameToJumpTo = bookmark->startFrame;
            return &event;
        }
        names.push_back(bookmark->bookmarkName);
    }
    reader.Mistake("there is no bookmark " + QuoteJson(to.AsText()) + DidYouMean(to.AsText(), names));
    return nullptr;
}

// Members -----------------------------------------------------------------------------------------------------------

std::vector<Object*> SequenceReader::Candidates() const {
    std::vector<Object*> candidates{target};
    if (auto* object = dynamic_cast<SceneObject*>(target.Get()))
        for (auto& component : object->Components()) {
            // What sequences are made of stands there too, and nobody means it.
            const bool part =
                dynamic_cast<SceneObjectComponent*>(component.get()) && !dynamic_cast<OrrinSequence*>(component.get());
            if (!part) candidates.push_back(component.get());
        }
    return candidates;
}

/// "alpha" of whichever component has one, "Image.colour", or a key as stored sequences have it.
SequenceReader::Found SequenceReader::Find(std::string name, const Test& isOne) const {
    const Member* byKey = nullptr;
    if (auto key = ParseUInt64(name))
        if (byKey = Registry::FindByKey(*key); !byKey) return {};
    const size_t dot = name.find('.');
    const Type* owner = dot == name.npos ? nullptr : Registry::Find(std::string_view(name).substr(0, dot));
    if (owner) name = name.substr(dot + 1);
    for (Object* candidate : Candidates()) {
        if (owner && !candidate->GetType().Is(*owner)) continue;
        for (const Type* type = owner ? owner : &candidate->GetType(); type; type = type->Base())
            for (const Member& member : type->Members())
                if ((byKey ? byKey == &member : member.name == name) && isOne(member)) return {candidate, &member};
    }
    return {};
}

void SequenceReader::MistakeInName(const std::string& name, const char* what, const Test& isOne) {
    const bool withClass = name.find('.') != name.npos;
    std::vector<std::string> members;
    for (Object* candidate : Candidates())
        for (const Type* type = &candidate->GetType(); type; type = type->Base())
            for (const Member& member : type->Members())
                if (isOne(member))
                    members.push_back((withClass ? candidate->GetType().GetName() + "." : "") + member.name);
    const std::vector<std::string_view> names(members.begin(), members.end());
    reader.Mistake(QuoteJson(target->Name()) + " has no " + what + " " + QuoteJson(name) + DidYouMean(name, names));
}

OrrinTriggerPropertyComponentBase* SequenceReader::MakeCall(const std::string& name, const Json& arguments) {
    const Found found = Find(name, [&](const Member& member) { return CanTake(member, arguments); });
    if (!found) {
        if (const Found other = Find(name, IsCall))
            reader.Mistake("the call is " + other.member->FullName());
        else
            MistakeInName(name, "call", IsCall);
        return nullptr;
    }
    OrrinTriggerPropertyComponentBase* property = MakeCall(found);
    Place here(reader, "with");
    const auto& types = found.member->signature->arguments;
    for (size_t i = 0; i < types.size(); ++i) {
        const Member& field = *property->GetType().FindField("value" + std::to_string(i));
        reader.ReadField(types.size() == 1 ? arguments : arguments[static_cast<int>(i)], field, property);
    }
    return property;
}

OrrinTriggerPropertyComponentBase* SequenceReader::MakeCall(const Found& found) {
    auto* property = Make<OrrinTriggerPropertyComponentBase>(FindTriggerProperty(*found.member->signature)->GetName());
    SetTarget(*property, found.target);
    property->componentType = found.member->owner->GetName();
    property->functionName = found.member->name;
    property->targetHash = HashOf(found.member->FullName());
    reader.NoteCall(*found.member);
    return property;
}

/// A call that gets each value of an animation.
OrrinTriggerPropertyComponentBase* SequenceReader::MakeListener(const std::string& name, const ValueType& type) {
    const Test takesIt = [&](const Member& member) {
        return IsCall(member) && member.signature->arguments.size() == 1 && member.signature->arguments[0] == &type &&
               FindTriggerProperty(*member.signature);
    };
    if (const Found found = Find(name, takesIt)) return MakeCall(found);
    MistakeInName(name, ("call for a " + type.Name()).c_str(), takesIt);
    return nullptr;
}

OrrinAnimationPropertyComponentBase* SequenceReader::MakeProperty(Entry& entry, const std::string& what) {
    auto* property =
        entry.Has("material") ? MakeShaderProperty("OrrinMaterialProperty" + what, "targetMaterialProperty",
                                                   entry.Take("material").AsText(), Shader::ValueNames())
        : entry.Has("global") ? MakeShaderProperty("OrrinShaderGlobalProperty" + what, "targetShaderProperty",
                                                   entry.Take("global").AsText(), ShaderGlobals::Names())
                              : MakeMemberProperty(what);
    if (!property) return nullptr;

    // What is written is applied.
    if (entry.Has("offset")) Field<bool>(*property, "applyOffset") = true;
    if (entry.Has("multiplier")) Field<bool>(*property, "applyMultiplier") = true;
    if (const Json written = entry.Take("only"); written.Exists()) {
        Place here(reader, "only");
        const std::string only = written.AsText();
        const std::string_view all = ComponentsOf(TypeOf(*property));
        auto has = [&](size_t i) { return i >= all.size() || only.find(all[i]) != only.npos; };
        if (all.empty())
            reader.Mistake("a " + TypeOf(*property).Name() + " has no components");
        else if (only.empty() || only.find_first_not_of(all) != only.npos)
            reader.Mistake("should be some of " + QuoteJson(all));
        else
            Field<OrrinApplyValues>(*property, "applyValues") = {has(0), has(1), has(2), has(3)};
    }
    return property;
}

OrrinAnimationPropertyComponentBase* SequenceReader::MakeMemberProperty(const std::string& name) {
    const Found found = Find(name, IsValue);
    if (!found) {
        MistakeInName(name, "value", IsValue);
        return nullptr;
    }
    auto* property =
        Make<OrrinAnimationPropertyComponentBase>("OrrinAnimationDataProperty" + EndingFor(*found.member->value));
    if (!property) {
        reader.Mistake("a " + found.member->value->Name() + " can't be animated");
        return nullptr;
    }
    SetTarget(*property, found.target);
    property->componentType = found.member->owner->GetName();
    property->memberName = found.member->name;
    property->targetHash = HashOf(found.member->FullName());
    return property;
}

/// {"tween": "Color", "material": "_Color"}: the value of a shader has a type and a name, but no member.
OrrinAnimationPropertyComponentBase* SequenceReader::MakeShaderProperty(const std::string& type, const char* field,
                                                                        const std::string& name,
                                                                        const std::vector<std::string_view>& known) {
    auto* property = Make<OrrinAnimationPropertyComponentBase>(type);
    if (!property) {
        reader.Mistake("shaders have values of the types Float, Color and Vector4");
        return nullptr;
    }
    if (std::ranges::find(known, name) == known.end())
        reader.Mistake("no shader has a value " + QuoteJson(name) + DidYouMean(name, known));
    Field<std::string>(*property, field) = name;
    for (Object* candidate : Candidates()) {
        SetTarget(*property, candidate);
        if (property->IsCustomValid()) return property;
    }
    reader.Mistake(QuoteJson(target->Name()) + " has no material");
    return nullptr;
}

OrrinAnimationDataComponentBase* SequenceReader::MakeData(Entry& entry, std::string_view kind,
                                                          const OrrinAnimationPropertyComponentBase& property) {
    const ValueType& type = TypeOf(property);
    std::string name = "OrrinAnimationData" + std::string(kind == "tween"   ? "Tween"
                                                          : kind == "curve" ? "Curve"
                                                                            : "Set");
    name += EndingFor(type);
    // Ways through space have settings of their own.
    if (const Type* path = Registry::Find(name + "TransformPosition"))
        for (const std::string& member : entry.json.Names())
            if (path->FindField(member) && !Registry::Find(name)->FindField(member)) {
                name = path->GetName();
                break;
            }
    auto* data = Make<OrrinAnimationDataComponentBase>(name);
    if (!data) {
        reader.Mistake("a " + type.Name() + " has no " + std::string(kind));
        return nullptr;
    }

    // Other objects have the animated member too when they are of this type.
    const Type* owner = Registry::Find(property.componentType);
    const Type& like = owner ? *owner : property.targetComponent->GetType();
    if (kind == "set") {
        if (!entry.Has("value")) reader.Mistake("it needs its \"value\"");
        Place here(reader, "value");
        ReadEnd(entry.Take("value"), *data, "start", like);
    } else if (kind == "tween") {
        if (!entry.Has("start") && !entry.Has("end")) reader.Mistake("it needs a \"start\" or an \"end\"");
        for (const char* end : {"start", "end"}) {
            Place here(reader, end);
            ReadEnd(entry.Take(end), *data, end, like);
        }
    } else {
        ReadCurves(entry, *data, std::max<size_t>(1, ComponentsOf(type).size()));
    }
    if (const Json ease = kind == "set" ? Json() : entry.Take("ease"); ease.Exists()) {
        Place here(reader, "ease");
        if (ease.IsArray() && kind == "tween") {
            Field<bool>(*data, "useCustomEaseCurve") = true;
            reader.ReadCurveFrom0To1(ease, Field<std::shared_ptr<Curve>>(*data, "easeCurve"));
        } else {
            reader.Read(ease, Field<EOrrinEaseType>(*data, "easeType"));
        }
    }
    return data;
}

/// "keys" are the same for all components, "curves" has some for each.
void SequenceReader::ReadCurves(Entry& entry, Component& data, size_t count) {
    auto& curves = Field<List<std::shared_ptr<Curve>>>(data, "curves");
    if (const Json keys = entry.Take("keys"); keys.Exists()) {
        Place here(reader, "keys");
        curves.resize(count);
        for (auto& curve : curves) reader.ReadCurveFrom0To1(keys, curve);
    } else if (const Json each = entry.Take("curves"); each.Exists()) {
        Place here(reader, "curves");
        curves.resize(count);
        for (size_t i = 0; i < count; ++i) reader.ReadCurveFrom0To1(each[static_cast<int>(i)], curves[i]);
        if (each.Count() != static_cast<int>(count) || std::ranges::count(curves, nullptr))
            reader.Mistake("should be the keys of " + std::to_string(count) + " curves");
    } else {
        reader.Mistake("it needs its \"keys\"");
    }
}

/// A value, {"least": 0, "most": 1}, {"parameter": "Amount"} or {"of": "./Other"}. One that is left out is what the
/// target has when the event is entered.
void SequenceReader::ReadEnd(const Json& json, Component& data, const std::string& end, const Type& like) {
    auto read = [&](const Json& value, const char* field) {
        reader.ReadField(value, *data.GetType().FindField(end + field), &data);
    };
    if (!json.Exists()) {
        Field<EOrrinValueType>(data, end + "ValueType") = EOrrinValueType::Current;
    } else if (json.Has("parameter")) {
        const ValueType& type = *data.GetType().FindField(end + "ValueStart")->value;
        Field<int>(data, end + "ParameterIndex") =
            ParameterOf(json["parameter"].AsText(), [&](auto parameter) { return Gives(parameter, type); });
    } else if (json.Has("of")) {
        auto& link = Field<Ref<Object>>(data, end + "ValueObjectLink");
        reader.Read(json["of"], link);
        auto* object = dynamic_cast<SceneObject*>(link.Get());
        if (object && !object->GetType().Is(like)) link = object->GetComponent(like);
        if (object && !link) reader.Mistake(QuoteJson(object->Name()) + " has no " + like.GetName());
        Field<bool>(data, end + "ValueIsObjectLink") = true;
    } else if (json.Has("least") || json.Has("most")) {
        Field<EOrrinValueType>(data, end + "ValueType") = EOrrinValueType::Range;
        for (auto [bound, field] : {std::pair("least", "ValueStart"), std::pair("most", "ValueEnd")}) {
            Place here(reader, bound);
            read(json[bound], field);
        }
        if (data.GetType().FindField(end + "ValueEnd")->value->kind == Kind::Int) {
            int& most = Field<int>(data, end + "ValueEnd"); // drawing ends before it
            if (most < Field<int>(data, end + "ValueStart")) reader.Mistake("\"most\" is less than \"least\"");
            ++most;
        }
    } else {
        read(json, "ValueStart");
    }
}

}
