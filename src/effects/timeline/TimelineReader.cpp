/*
 * Turns the JSON written inside a player into a timeline with tracks, clips and bindings. Control
 * runs from the player's own fields to the tracks, their clips and their child tracks, and a clip
 * becomes a library record, a cue or an animated member. Scene objects that clips mention go into
 * the player's reference table, and the clip keeps just a name. All steps share one field reader,
 * which collects mistakes together with the place where they stand. The timeline and its duration
 * must be set before the tracks are read, because clip times are checked against them.
 */
#include "effects/timeline/TimelineReader.h"

#include "effects/timeline/MemberTrack.h"
#include "effects/timeline/SteeringTracks.h"
#include "engine/content/Content.h"
#include "engine/registry/Registry.h"

namespace Brenvik {

using Engine::Json;
using ReadPlace = Engine::FieldReader::Place;

namespace {

// Builds a new object, so the caller's JSON stays whole. Members that json lacks are simply
// ignored.
Json Without(const Json& json, std::initializer_list<std::string_view> members) {
    Json rest = Json::Object();
    for (const std::string& name : json.Names())
        if (std::ranges::count(members, name) == 0) rest.Set(name, json[name]);
    return rest;
}

// ReadClips and ReadTime have already used these members. Left in, "at" would be reported by
// ReadMemberClip as a member that such a clip doesn't have.
Json WithoutTime(const Json& json) { return Without(json, {"name", "at", "from", "to"}); }

// A missing member leaves value as it was, so callers can set a default first.
template <class T> void ReadMember(Engine::FieldReader& reader, const Json& json, const char* member, T& value) {
    ReadPlace here(reader, member);
    if (json.Has(member)) reader.Read(json[member], value);
}

// Doesn't check that the member is there, unlike ReadMember. Callers do that before they call.
void ReadCurve(Engine::FieldReader& reader, const Json& json, const char* member, MemberClip& clip) {
    ReadPlace here(reader, member);
    reader.ReadCurveFrom0To1(json[member], clip.curve);
}

}

void TimelineReader::Read(const Json& json) {
    if (!json.IsObject()) return reader.Mistake("should be an object");
    reader.ReadFields(Without(json, {"tracks", "duration"}), player.GetType(), &player);
    // Without "tracks" the player keeps whatever timeline its ordinary fields gave it, and a
    // "duration" would have nothing to apply to.
    if (!json.Has("tracks")) {
        if (json.Has("duration")) reader.Mistake(R"(a "duration" stands beside "tracks")");
        return;
    }
    // Read as an asset of the file, which then owns it.
    reader.Read(Json::Object({{"type", "Timeline"}}), player.timeline);
    player.timeline->SetName(player.Name());
    // Has to come before the tracks, since ReadTime compares each clip's start with this duration.
    ReadMember(reader, json, "duration", player.timeline->duration);
    player.timeline->tracks = ReadTracks("tracks", json);
}

// Serves both the top level and the "children" of a track, so it and ReadTrack call each other
// down the tree.
TimelineReader::Tracks TimelineReader::ReadTracks(const char* member, const Json& json) {
    ReadPlace all(reader, member);
    Tracks tracks;
    int index = 0;
    for (const Json& each : json[member].Items()) {
        // The index also advances past rejected entries, so that a reported place matches the
        // position in the JSON.
        ReadPlace here(reader, index++);
        if (!each.IsObject())
            reader.Mistake("should be an object");
        else if (auto track = ReadTrack(each))
            tracks.push_back(std::move(track));
    }
    return tracks;
}

std::shared_ptr<Engine::TimelineTrack> TimelineReader::ReadTrack(const Json& json) {
    // These three aren't fields of the track; they are read separately below.
    Json fields = Without(json, {"target", "clips", "children"});
    if (!fields.Has("type")) fields.Set("type", "MemberTrack");
    std::shared_ptr<TrackAssetBase> track;
    reader.Read(fields, track);
    if (!track) return nullptr;
    // Bindings go by track name, so an unnamed track needs one. Parents are numbered before their
    // children, and named tracks don't count: an unnamed parent with two unnamed children gives
    // "Track 1", "Track 2" and "Track 3".
    if (track->name.empty()) track->name = "Track " + std::to_string(++trackCount);
    if (track->hold && !track->CanHold()) reader.Mistake("clips of this track can't hold");

    const Json target = json.Has("target") ? json["target"] : Json(".");
    // A track that has a name but no "target" is left unbound, so that code can bind it by that
    // name. The test looks at the JSON because track->name has been filled in by now.
    if (const Engine::ValueType* kind = track->BoundKind(); kind && (json.Has("target") || !json.Has("name"))) {
        ReadPlace here(reader, "target");
        Engine::Ref<Engine::Object> bound;
        reader.Read(target, *kind, &bound);
        player.Bind(track->name, bound);
    }
    // The clips get the target as JSON, whether or not the track was bound, because cues and
    // member clips look up their own objects from it.
    ReadClips(json["clips"], *track, target);
    track->children = ReadTracks("children", json);
    return track;
}

void TimelineReader::ReadClips(const Json& json, TrackAssetBase& track, const Json& target) {
    ReadPlace all(reader, "clips");
    int index = 0;
    for (const Json& each : json.Items()) {
        ReadPlace here(reader, index++);
        if (!each.IsObject()) {
            reader.Mistake("should be an object");
            continue;
        }
        Engine::TimelineClip clip;
        ReadMember(reader, each, "name", clip.name);
        ReadTime(each, clip);
        // Tracks other than a MemberTrack take clips of a library class; a MemberTrack takes the
        // two short forms below.
        if (!dynamic_cast<MemberTrack*>(&track)) {
            // "at" alone gives a length of 0. On a library track {"at": 2} therefore lasts from 2
            // to 3, while clips of a MemberTrack keep the length 0.
            if (clip.length == 0) clip.length = TrackAssetBase::DefaultClipLength;
            clip.data = ReadLibraryClip(WithoutTime(each), track);
        } else if (each.Has("call") || each.Has("sound")) {
            clip.data = ReadCue(WithoutTime(each), target);
        } else {
            clip.data = ReadMemberClip(WithoutTime(each), target);
        }
        // A clip whose data couldn't be made is left out. The sort below is stable, so clips with
        // the same start keep their written order.
        if (clip.data) track.clips.push_back(std::move(clip));
    }
    std::ranges::stable_sort(track.clips, {}, &Engine::TimelineClip::start);
}

void TimelineReader::ReadTime(const Json& json, Engine::TimelineClip& clip) {
    // Lets through just two forms: "at" alone, or "from" with "to". "at" with "to" passes the
    // first test and fails the second.
    if (json.Has("at") == json.Has("from") || json.Has("from") != json.Has("to"))
        return reader.Mistake(R"(it needs its time: "at", or "from" and "to")");
    ReadMember(reader, json, "at", clip.start);
    ReadMember(reader, json, "from", clip.start);
    // Begins at the start, so that "at" yields a length of 0. From 0.5 to 1.25 the length is 0.75.
    double end = clip.start;
    ReadMember(reader, json, "to", end);
    clip.length = end - clip.start;
    if (clip.start < 0 || clip.length < 0) reader.Mistake("it begins before 0, or ends before it begins");
    // A duration of 0 turns this check off. A clip that starts exactly at the end is accepted.
    const double duration = player.timeline->duration;
    if (duration > 0 && clip.start > duration) reader.Mistake("it begins after the end of the timeline");
}

TimelineReader::ClipData TimelineReader::ReadLibraryClip(const Json& json, const TrackAssetBase& track) {
    const Engine::Type& base = *Engine::FindType(track.ClipKind());
    // Without a "type" the track's own clip class is made. If that class is abstract, the content
    // has to name a derived one.
    const Engine::Type* type = json.Has("type") ? Engine::Registry::Find(json["type"].AsText()) : &base;
    if (!type || !type->Is(base) || !type->CanMake()) {
        reader.Mistake("name a \"type\" of " + base.GetName() + " that can be made");
        return nullptr;
    }
    // The record and the shared pointer stand for the same object, so the fields written through
    // record below end up in the returned clip.
    void* record = type->Make();
    ClipData clip;
    Engine::ValueTypeOf<ClipData>().share(&clip, record);

    Json plain = Without(json, {});
    type->EachField([&](const Engine::Member& field) {
        // Only a reference written as text is handled here. Other fields stay in plain for
        // ReadFields.
        if (field.value != &Engine::ValueTypeOf<SceneReference>() || !json[field.name].IsText()) return;
        ReadPlace here(reader, field.name);
        auto& reference = *static_cast<SceneReference*>(field.In(record));
        Engine::Ref<Engine::Object> object;
        reader.Read(json[field.name], *reference.kind, &object);
        // A name of its own, so that code can give this clip another object without changing other clips.
        reference.name = object ? "Reference " + std::to_string(++referenceCount) : "";
        if (object) player.SetReference(reference.name, object);
        plain.Remove(field.name);
    });
    // The references entered above are gone from plain, so this doesn't read them a second time.
    reader.ReadFields(plain, *type, record);

    // The listeners keep their targets; the call to Refer only enters those targets in the table,
    // and its result is dropped.
    if (auto* events = dynamic_cast<EventsTrackClip*>(clip.get()); events && events->trackEvent)
        for (const Engine::AuthoredCall& listener : events->trackEvent->eventTrigger) Refer(listener.target);
    return clip;
}

/// {"at": 0.4, "call": "StartCount", "with": 0.6} or {"at": 0, "sound": "sounds/ui/pop", "volume": 0.5}
TimelineReader::ClipData TimelineReader::ReadCue(const Json& json, const Json& target) {
    auto cue = std::make_shared<CueClip>();
    if (json.Has("call")) {
        // Rewrites the short form into the members of an authored call: "with": 0.6 becomes
        // "argument": 0.6, and the track's target becomes the call's.
        Json written = Json::Object({{"target", target}, {"call", json["call"]}});
        written.Set("argument", json["with"]);
        Engine::AuthoredCall call;
        reader.Read(written, call);
        cue->target.name = Refer(call.target);
        cue->call = call.call;
        cue->argument = call.argument;
    }
    // What is left, such as "volume", is read as ordinary fields of the cue, also when it has a
    // "call".
    reader.ReadFields(Without(json, {"call", "with"}), *Engine::FindType(typeid(CueClip)), cue.get());
    return cue;
}

/// {"set": "alpha", "value": 1}, {"tween": "alpha", "start": 0, "end": 1} or {"curve": "scale", "keys": ...}
TimelineReader::ClipData TimelineReader::ReadMemberClip(const Json& json, const Json& target) {
    // "set" wins over "curve". A clip with neither is taken for a tween, and the next check
    // rejects it if it isn't one.
    const char* kind = json.Has("set") ? "set" : json.Has("curve") ? "curve" : "tween";
    const char* value = json.Has("set") ? "value" : json.Has("curve") ? "keys" : "end";
    if (!json.Has(kind) || !json.Has(value)) {
        reader.Mistake("a clip has one of: call, sound, set with value, tween with end, curve with keys");
        return nullptr;
    }
    // Names that begin with // pass as notes; others are reported here, since nothing below would
    // read them.
    for (const std::string& name : Without(json, {kind, value, "start", "ease"}).Names())
        if (!name.starts_with("//")) reader.Mistake("such a clip has no " + Engine::QuoteJson(name));

    auto clip = std::make_shared<MemberClip>();
    const Engine::ValueType* type = FindMember(target, json[kind].AsText(), *clip);
    if (!type) return nullptr;
    if (json.Has("curve")) {
        // With ends of 0 and 1 the keys are the values themselves: 0.3 of the way from 0 to 1 is
        // 0.3.
        clip->start = Engine::Vector4(0);
        clip->end = Engine::Vector4(1);
        ReadCurve(reader, json, "keys", *clip);
        return clip;
    }
    clip->end = ReadNumbers(json, value, *type);
    if (json.Has("start")) clip->start = ReadNumbers(json, "start", *type);
    // A set is a tween that stands at its end all the time. Otherwise an "ease" written as an
    // array is a curve of its own.
    if (json.Has("set"))
        clip->curve = Engine::Curve::Constant(1);
    else if (json["ease"].IsArray())
        ReadCurve(reader, json, "ease", *clip);
    else
        ReadMember(reader, json, "ease", clip->ease);
    return clip;
}

/// "alpha" of whichever component has one, or "Image.colour". Returns the member's type.
const Engine::ValueType* TimelineReader::FindMember(const Json& target, const std::string& name, MemberClip& clip) {
    Engine::Ref<Engine::SceneObject> object;
    reader.Read(target, object);
    if (!object) return nullptr;
    // This flag belongs to the object and not to a component, so the object itself is entered in
    // the table.
    if (name == MemberClip::Active) {
        clip.target.name = Refer(object);
        clip.member = name;
        return &Engine::ValueTypeOf<bool>();
    }
    const size_t dot = name.find('.');
    // "Image.colour" splits into the class Image and the member "colour". If no class has the name
    // before the dot, the whole text is taken as the member's name.
    const Engine::Type* owner = dot == name.npos ? nullptr : Engine::Registry::Find(name.substr(0, dot));
    clip.member = owner ? name.substr(dot + 1) : name;
    std::vector<std::string_view> names{MemberClip::Active};
    for (auto& component : object->Components()) {
        const Engine::Type& type = component->GetType();
        if (owner && !type.Is(*owner)) continue;
        const Engine::Member* member = type.FindField(clip.member);
        // The first component with a fitting member wins. One whose member of that name can't be
        // animated is passed over.
        if (member && MemberClip::CanAnimate(*member->value)) {
            clip.target.name = Refer(component.get());
            return member->value;
        }
        type.EachField([&](const Engine::Member& each) {
            if (MemberClip::CanAnimate(*each.value)) names.push_back(each.name);
        });
    }
    reader.Mistake(Engine::QuoteJson(object->Name()) + " has no number, vector, colour or flag " +
                   Engine::QuoteJson(name) + Engine::DidYouMean(clip.member, names));
    return nullptr;
}

// Reads into a temporary value of the member's own type and then spreads it over four numbers, so
// that clips of every kind store the same thing.
Engine::Vector4 TimelineReader::ReadNumbers(const Json& json, const char* member, const Engine::ValueType& type) {
    ReadPlace here(reader, member);
    Engine::Holder value(type);
    reader.Read(json[member], type, value.Get());
    return MemberClip::ToNumbers(type, value.Get());
}

// The instance id is the name, so an object mentioned by several clips shares one entry. Null
// gives an empty name and no entry.
std::string TimelineReader::Refer(Engine::Object* object) {
    if (!object) return {};
    std::string name = std::to_string(object->InstanceId());
    player.SetReference(name, object);
    return name;
}

void TimelineReader::Register() {
    Engine::Content::AddJsonReader(typeid(Engine::TimelinePlayer),
                                   [](const Json& json, Engine::Object& object, Engine::FieldReader& reader) {
                                       // Each player gets a reader of its own, so the numbering of
                                       // tracks and references starts afresh.
                                       TimelineReader(static_cast<Engine::TimelinePlayer&>(object), reader).Read(json);
                                   });
}

}
