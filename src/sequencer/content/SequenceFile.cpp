#include "sequencer/content/SequenceFile.h"

#include "engine/content/Content.h"
#include "engine/content/ContentCheck.h"
#include "engine/registry/Class.h"
#include "sequencer/OrrinSequence.h"
#include "sequencer/content/SequenceReader.h"
#include "sequencer/events/OrrinBookmarkEvent.h"

namespace Pentaro::Orrin {
namespace {

/// What code may name in a sequence.
std::vector<std::string> NamesIn(Engine::Object& object) {
    auto& sequence = static_cast<OrrinSequence&>(object);
    std::vector<std::string> names;
    for (auto& bookmark : sequence.sortedBookmarks) names.push_back(bookmark->bookmarkName);
    for (auto& parameter : sequence.parameters) names.push_back(parameter.name);
    return names;
}

void LookAt(Engine::Object& object, Engine::ContentCheck& check) {
    auto& sequence = static_cast<OrrinSequence&>(object);
    if (!(sequence.duration > 0)) check.Mistake("the sequence has no duration, so it ends at once");
    if (sequence.fps <= 0) check.Mistake("the sequence has no frames, so it ends at once");
    if (!(sequence.timeScale > 0)) check.Mistake("the sequence never gets on: its timeScale isn't above 0");
    for (auto& event : sequence.sortedEvents)
        if (event->IsEnabled() && event->IsTrackEnabled() && !event->IsValid())
            check.Mistake(event->ToString() + " never plays: its key is unknown, or its data doesn't fit");
}

}

void SequenceFile::Register() {
    Engine::Class<SequenceFile, Engine::Asset>("Sequence");
    Engine::Content::AddJsonReader(typeid(SequenceFile),
                                   [](const Engine::Json& json, Engine::Object& file, Engine::FieldReader&) {
                                       static_cast<SequenceFile&>(file).json = json;
                                   });
    Engine::Content::AddJsonReader(typeid(OrrinSequence),
                                   [](const Engine::Json& json, Engine::Object& sequence, Engine::FieldReader& reader) {
                                       SequenceReader(static_cast<OrrinSequence&>(sequence), reader).Read(json);
                                   });
    Engine::ContentCheck::AddNames(typeid(OrrinSequence), NamesIn);
    Engine::ContentCheck::Add(typeid(OrrinSequence), LookAt);
}

}
