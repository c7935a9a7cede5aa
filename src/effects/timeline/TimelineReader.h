#pragma once

#include "effects/timeline/TrackAssetBase.h"
#include "engine/registry/FieldReader.h"

namespace Brenvik {

class MemberClip;

/// Reads the short form of a timeline, written inside its player; see docs/timelines.md. It makes the shared timeline
/// and fills the player's bindings and reference table.
class TimelineReader {
public:
    TimelineReader(Engine::TimelinePlayer& player, Engine::FieldReader& reader) : player(player), reader(reader) {}
    void Read(const Engine::Json& json);

    static void Register();

private:
    using Json = Engine::Json;
    using Tracks = Engine::List<std::shared_ptr<Engine::TimelineTrack>>;
    using ClipData = std::shared_ptr<Engine::TimelineClipData>;

    Tracks ReadTracks(const char* member, const Json& json);
    std::shared_ptr<Engine::TimelineTrack> ReadTrack(const Json& json);
    void ReadClips(const Json& json, TrackAssetBase& track, const Json& target);
    void ReadTime(const Json& json, Engine::TimelineClip& clip);
    ClipData ReadLibraryClip(const Json& json, const TrackAssetBase& track);
    ClipData ReadCue(const Json& json, const Json& target);
    ClipData ReadMemberClip(const Json& json, const Json& target);
    const Engine::ValueType* FindMember(const Json& target, const std::string& name, MemberClip& clip);
    Engine::Vector4 ReadNumbers(const Json& json, const char* member, const Engine::ValueType& type);
    /// Enters an object into the player's reference table, and returns its name there.
    std::string Refer(Engine::Object* object);

    Engine::TimelinePlayer& player;
    Engine::FieldReader& reader;
    int trackCount = 0, referenceCount = 0;
};

}
