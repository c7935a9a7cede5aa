/*
 * Declares the reader that fills an OrrinSequence from JSON. The methods go down by level, from
 * file to track to entry, and then to the components that an entry needs. They share the current
 * target, track and row and the list of made components through members, so one reader works on
 * one place at a time. An entry keeps note of which members were asked for, and this tells what is
 * left over as plain fields.
 */
#pragma once

#include <functional>

#include "engine/registry/FieldReader.h"
#include "sequencer/OrrinCondition.h"
#include "sequencer/OrrinSequence.h"

namespace Pentaro::Orrin {

// Named only, since this header uses them just through pointers and references.
class OrrinAnimationDataComponentBase;
class OrrinAnimationPropertyComponentBase;
class OrrinTriggerPropertyComponentBase;
class SequenceFile;

/// Makes the events, properties and animation data of a sequence from their short form; see docs/sequences.md.
class SequenceReader {
public:
    using Json = Engine::Json;

    // Both are kept by reference, so they must outlive the reader.
    SequenceReader(OrrinSequence& sequence, Engine::FieldReader& reader) : sequence(sequence), reader(reader) {}
    /// Comes behind what the sequence has already, from a template that was copied.
    void Read(const Json& json);

private:
    /// One object of the file. Members that nobody takes are fields of the components made from it.
    struct Entry {
        Json json;
        // Views, not copies: a name given to Take must live as long as the entry, as a string
        // literal does.
        std::vector<std::string_view> taken;
        // Asking does not mark the member as taken, so one that is only looked for still counts as
        // a field.
        bool Has(std::string_view name) const { return json.Has(name); }
        // Notes the name even if the member is absent. After Take("x") on {"x": 1, "volume": 0.5},
        // only "volume" is left over.
        Json Take(std::string_view name) {
            taken.push_back(name);
            return json[name];
        }
    };
    struct Found {
        Engine::Object* target = nullptr;
        const Engine::Member* member = nullptr;
        // Goes by the member alone; a default Found is false.
        explicit operator bool() const { return member != nullptr; }
    };
    using Test = std::function<bool(const Engine::Member&)>;

    template <class F> void EachNamed(const char* what, const Json& json, F&& read);
    template <class F> void EachItem(const char* what, const Json& json, F&& read);

    void ReadFile(const Json& path);
    void ReadFields(const Json& json);
    void ReadParameters(const Json& json);
    void ReadParameter(const Json& json, OrrinParameter& parameter);
    void ReadConditions(const Json& json, ConditionList& conditions);
    void ReadBookmarks(const Json& json);
    void ReadTrack(Entry entry);

    // Gets its own copy of the entry. The helpers below take it by reference, so that what they
    // take is still noted when the rest is read.
    void ReadEntry(Entry entry);
    void ReadTime(Entry& entry, OrrinEvent& event);
    OrrinEvent* ReadCall(Entry& entry);
    OrrinEvent* ReadAnimation(Entry& entry, const char* kind);
    OrrinEvent* ReadSound(Entry& entry);
    OrrinEvent* ReadJump(Entry& entry);

    OrrinTriggerPropertyComponentBase* MakeCall(const std::string& name, const Json& arguments);
    OrrinTriggerPropertyComponentBase* MakeCall(const Found& found);
    OrrinTriggerPropertyComponentBase* MakeListener(const std::string& name, const Engine::ValueType& type);
    OrrinAnimationPropertyComponentBase* MakeProperty(Entry& entry, const std::string& what);
    OrrinAnimationPropertyComponentBase* MakeMemberProperty(const std::string& name);
    OrrinAnimationPropertyComponentBase* MakeShaderProperty(const std::string& type, const char* field,
                                                            const std::string& name,
                                                            const std::vector<std::string_view>& known);
    OrrinAnimationDataComponentBase* MakeData(Entry& entry, std::string_view kind,
                                              const OrrinAnimationPropertyComponentBase& property);
    void ReadCurves(Entry& entry, Engine::Component& data, size_t count);
    void ReadEnd(const Json& json, Engine::Component& data, const std::string& end, const Engine::Type& like);
    void ReadRest(const Entry& entry);

    std::vector<Engine::Object*> Candidates() const;
    Found Find(std::string name, const Test& isOne) const;
    void MistakeInName(const std::string& name, const char* what, const Test& isOne);
    template <class T> T& Make();
    template <class T> T* Make(const std::string& type);
    int FrameOf(const Json& time);
    int BorderOf(const Json& time); // the frame that begins then
    int ParameterOf(const std::string& name);
    int ParameterOf(const std::string& name, const std::function<bool(EOrrinParameterType)>& fits);

    OrrinSequence& sequence;
    Engine::FieldReader& reader;
    Engine::Ref<Engine::Object> target; // of the track
    int track = 0, row = 0;
    // Plain pointers, which do not keep the components alive.
    std::vector<Engine::Component*> made;   // from the entry
    // Not owned either: a file must stay in place while it is listed here.
    std::vector<const SequenceFile*> files; // that are being read, each placed by the one before
};

}
