/*
 * Builds a state machine from its JSON description. The order of reading matters: first the plain
 * fields, then sets, models and attributes, the names of the layers, the parameters, and last the
 * layers with their states and transitions, whose texts refer to the earlier parts by name. Names
 * become indices on the way, through FindParameter, ReadNumber and the machine's own lookups.
 * TakenMembers keeps track of the members an object may have, and wrong names or forms are
 * reported to the FieldReader.
 */
#include "animation/machine/StateMachineReader.h"

#include <charconv>
#include <iterator>
#include <sstream>

#include "animation/AnimationStateMachine.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/registry/FieldReader.h"
#include "engine/registry/Registry.h"

namespace Brenvik::Velmora::Animation {

using namespace Engine;

namespace {

using Words = std::vector<std::string>;

// Only whitespace separates words, so "Action==Jump" is a single word and a comparison needs
// spaces around it.
Words WordsOf(const std::string& text) {
    std::istringstream stream(text);
    return Words(std::istream_iterator<std::string>(stream), std::istream_iterator<std::string>());
}

template <class T> bool ParseNumber(std::string_view word, T& number) {
    const auto [end, error] = std::from_chars(word.data(), word.data() + word.size(), number);
    // The word has to be used up: "12px" fails, and so does "1.5" for an int. The number may have
    // been written even then, so use it only if the result is true.
    return error == std::errc() && end == word.data() + word.size();
}

template <class T> std::string NearestName(std::string_view name, const List<T>& elements) {
    std::vector<std::string_view> names;
    for (const T& element : elements) names.push_back(element.name);
    return DidYouMean(name, names);
}

/// One JSON object, whose members are taken one by one. Those that nobody took are mistakes.
class TakenMembers {
public:
    TakenMembers(const Json& json, FieldReader& reader) : json(json), reader(reader) {}

    template <class F> void With(const char* name, F&& read) {
        // The name is noted even if the member is absent, so it can still be suggested for a
        // misspelt one. An absent member isn't read, and its value keeps the default.
        known.push_back(name);
        if (!json.Has(name)) return;
        FieldReader::Place here(reader, name);
        read(json[name]);
    }
    template <class T> void Read(const char* name, T& value) {
        With(name, [&](const Json& member) { reader.Read(member, value); });
    }
    // This has to come after the last With or Read, since a member not yet asked for counts as
    // unknown. Names that begin with "//" are let through as remarks.
    void RefuseTheRest() const {
        if (!json.IsObject()) return reader.Mistake("should be an object");
        for (const std::string& name : json.Names())
            if (!name.starts_with("//") && std::ranges::find(known, name) == known.end())
                reader.Mistake("there is no member " + QuoteJson(name) + DidYouMean(name, known));
    }

private:
    const Json json;
    FieldReader& reader;
    std::vector<std::string_view> known;
};

class StateMachineReader {
public:
    StateMachineReader(AnimationStateMachine& machine, FieldReader& reader) : machine(machine), reader(reader) {}

    void Read(const Json& json) {
        // ReadFields gets a copy without the members that are handled below, while `json` stays
        // whole for the later steps.
        Json plain = json.Copy();
        for (const char* own : {"models", "variant", "sets", "enums", "attributes", "parameters", "layers"})
            plain.Remove(own);
        reader.ReadFields(plain, machine.GetType(), &machine);
        if (!json.Has("layers")) return; // a copy of another template keeps its machine
        // This follows ReadFields because it takes in the machine's userDefinedCallbackComponents.
        receivers = FindReceivers(machine);
        enums = json["enums"];

        TakenMembers members(json, reader);
        List<std::string> sets{"Default"};
        members.Read("sets", sets);
        machine.animationSets.clear();
        for (const std::string& name : sets) machine.animationSets.push_back({name});
        members.Read("models", models);
        members.Read("attributes", attributes);

        machine.layers.clear();
        machine.parameters.clear();
        // All layers are made before one is read, each with a time parameter. The parameter list
        // starts empty, so layer i owns parameter i: "Base" and "Upper" give "BaseTime" at 0 and
        // "UpperTime" at 1. FindParameter relies on this for "time", so no other parameter may be
        // added earlier.
        EachMember(json["layers"], [&](const std::string& name, const Json&) {
            machine.layers.emplace_back().name = name;
            AddParameter(name + "Time", ParameterType::Float);
        });
        // The declared parameters must exist before the variant and the layers are read, as both
        // look them up by name.
        members.With("parameters", [&](const Json& all) {
            EachMember(all, [&](const std::string& name, const Json& kind) { ReadParameter(name, kind); });
        });
        members.With("variant", [&](const Json& name) { variant = FindParameter(name.AsText()); });
        members.With("layers", [&](const Json& all) {
            EachMember(all, [&](const std::string& name, const Json& layer) {
                layerIndex = machine.FindLayerIndex(name);
                ReadLayer(layer, machine.layers[layerIndex]);
            });
        });
    }

private:
    template <class F> void EachMember(const Json& json, F&& read) {
        for (const std::string& name : json.Names()) {
            if (name.starts_with("//")) continue;
            FieldReader::Place here(reader, name);
            read(name, json[name]);
        }
    }

    template <class F> void EachItem(const Json& json, F&& read) {
        const std::vector<Json> items = json.Items();
        for (size_t i = 0; i < items.size(); ++i) {
            FieldReader::Place here(reader, static_cast<int>(i));
            read(items[i]);
        }
    }

    // Parameters ------------------------------------------------------------------------------------------------------

    Parameter& AddParameter(const std::string& name, ParameterType type) {
        Parameter& parameter = machine.parameters.emplace_back();
        parameter.name = name;
        parameter.parameterType = type;
        // valueNames grows in step with machine.parameters, so one index serves both. The entry
        // stays empty for kinds without named values.
        valueNames.emplace_back();
        return parameter;
    }

    void ReadParameter(const std::string& name, const Json& json) {
        static const std::map<std::string, ParameterType> plainKinds{{"int", ParameterType::Int},
                                                                     {"float", ParameterType::Float},
                                                                     {"bool", ParameterType::Bool},
                                                                     {"trigger", ParameterType::BoolTrigger},
                                                                     {"int trigger", ParameterType::IntTrigger}};
        const std::string kind = json[0].AsText();
        const auto plain = plainKinds.find(kind);
        Parameter& parameter = AddParameter(name, plain == plainKinds.end() ? ParameterType::Enum : plain->second);
        // The names of the values must be known before the starting value is read, since that may
        // be one of them.
        if (plain == plainKinds.end()) ReadNamedKind(WordsOf(kind), parameter);
        if (json.Count() > 1)
            ReadNumber(json[1].AsText(), machine.parameters.Count() - 1, parameter.valueFloat, parameter.valueInt);
    }

    /// "Colours", "Colours trigger" or "Colours bits".
    void ReadNamedKind(const Words& words, Parameter& parameter) {
        const std::string name = words.empty() ? "" : words[0];
        const std::string use = words.size() > 1 ? words[1] : "";
        if (use == "trigger") parameter.parameterType = ParameterType::EnumTrigger;
        if (use == "bits") parameter.parameterType = ParameterType::EnumBitMask;

        List<Type::Name>& names = valueNames.back();
        List<std::string> own;
        if (name == "attributes") own = attributes;
        if (enums.Has(name)) reader.Read(enums[name], own);
        for (int i = 0; i < own.Count(); ++i) names.push_back({own[i], i});
        // A registered type is looked up only if the machine's own lists gave nothing, so an entry
        // in "enums" hides a type of the same name. Own names count from 0, so "Red", "Green"
        // become 0 and 1, while a registered type keeps its own values.
        if (const Type* type = own.empty() ? Registry::Find(name) : nullptr)
            names.assign(type->Names().begin(), type->Names().end());
        // An unknown second word leaves the kind at Enum, which allows one word only. So "Colours
        // triggr" is refused by the count, as is a name for which no values were found.
        const bool isPlainEnum = parameter.parameterType == ParameterType::Enum;
        if (names.empty() || words.size() != (isPlainEnum ? 1 : 2))
            reader.Mistake("should be int, float, bool, trigger, int trigger, or an enumeration, alone or followed by "
                           "trigger or bits");
    }

    int FindParameter(const std::string& name) {
        // "time" is the time parameter of the layer being read, whose index equals the layer's.
        // Before the first layer is read, layerIndex is -1 and "time" is refused.
        const int index = name == "time" ? layerIndex : machine.FindParameterIndex(name);
        if (index < 0)
            reader.Mistake("there is no parameter " + QuoteJson(name) + NearestName(name, machine.parameters));
        return index;
    }

    void ReadNumber(const std::string& word, int parameter, float& valueFloat, int& valueInt) {
        const List<Type::Name>& names = valueNames[parameter];
        // A value's name is tried first, then true or false, then a number, so an enumeration
        // accepts both "Green" and "1". A float has no names and fills valueFloat; the other kinds
        // fill valueInt.
        const int named = AnimationStateMachine::FindBaseIndex(word, names);
        const bool isFloat = machine.parameters[parameter].parameterType == ParameterType::Float;
        if (named >= 0)
            valueInt = static_cast<int>(names[named].value);
        else if (!isFloat && (word == "true" || word == "false"))
            valueInt = word == "true";
        else if (!(isFloat ? ParseNumber(word, valueFloat) : ParseNumber(word, valueInt)))
            reader.Mistake(QuoteJson(word) + " is no value of " + machine.parameters[parameter].name +
                           NearestName(word, names));
    }

    // Layers and states -----------------------------------------------------------------------------------------------

    void ReadLayer(const Json& json, Layer& layer) {
        // State 0 is "Any", which holds the transitions from the member "any". The states are all
        // created by name before their contents are read, so a transition can lead to one further
        // down. The first state of the file gets index 1 and becomes the default.
        layer.states.emplace_back().name = "Any";
        EachMember(json["states"],
                   [&](const std::string& name, const Json&) { layer.states.emplace_back().name = name; });
        if (layer.states.size() < 2) return reader.Mistake("a layer needs a state");
        layer.defaultStateIndex = 1;

        TakenMembers members(json, reader);
        members.Read("additive", layer.additive);
        members.Read("weight", layer.weight);
        members.Read("speed", layer.speed);
        members.Read("enabled", layer.enabled);
        members.With("bones", [&](const Json& bones) { ReadBones(bones, true, layer); });
        members.With("singleBones", [&](const Json& bones) { ReadBones(bones, false, layer); });
        members.With("any", [&](const Json& all) { ReadTransitions(all, layer.states[0]); });
        members.With("states", [&](const Json& all) {
            EachMember(all, [&](const std::string& name, const Json& state) {
                ReadState(state, layer.states[layer.FindStateIndex(name)]);
            });
        });
        members.RefuseTheRest();
    }

    static void ReadBones(const Json& json, bool recursive, Layer& layer) {
        for (const Json& name : json.Items()) layer.mixTransforms.push_back({name.AsText(), recursive});
    }

    void ReadState(const Json& json, State& state) {
        TakenMembers members(json, reader);
        // The machine's variant parameter applies unless the state names its own; a null in the
        // file switches it off for this state.
        state.parameterIndexIndex = variant;
        members.With("variant", [&](const Json& name) {
            state.parameterIndexIndex = name.IsNull() ? -1 : FindParameter(name.AsText());
        });
        members.With("clip", [&](const Json& clip) { AddPoint(clip, Vector2(0), state); });
        members.With("blend", [&](const Json& blend) { ReadBlendTree(blend, state); });
        members.Read("loop", state.loop);
        members.Read("loopRange", state.loopRange);
        members.Read("restart", state.restartOnLoopEnd);
        members.Read("range", state.playRange);
        members.Read("timeCurve", state.timeAnimationCurve);
        members.Read("timeFromCode", state.useNormalizedTime);
        members.Read("seconds", state.timeInSeconds);
        members.Read("switch", state.switch_);
        members.Read("speed", state.speed);
        members.Read("weight", state.weight);
        members.Read("priority", state.priority);
        members.With("is", [&](const Json& names) { ReadAttributes(names, state); });
        members.With("enter", [&](const Json& all) { state.enterEvents = ReadEvents(all, false, receivers, reader); });
        members.With("exit", [&](const Json& all) { state.exitEvents = ReadEvents(all, false, receivers, reader); });
        members.With("at", [&](const Json& all) { state.clipEvents = ReadEvents(all, true, receivers, reader); });
        members.With("go", [&](const Json& all) { ReadTransitions(all, state); });
        members.RefuseTheRest();
    }

    void ReadAttributes(const Json& json, State& state) {
        for (const Json& name : json.Items()) {
            const int bit = attributes.IndexOf(name.AsText());
            // Bit 31 is left out because it is the sign bit, and IntHolds looks for a positive
            // result. With the attributes "Air", "Swim" and "Climb", a state that is "Air" and
            // "Climb" gets 1 + 4 = 5.
            if (bit >= 0 && bit < 31)
                state.attributeMask |= 1 << bit;
            else
                reader.Mistake(QuoteJson(name.AsText()) + " is none of the machine's attributes");
        }
    }

    /// A clip, a list of variants, or either of them for each set by its name.
    void AddPoint(const Json& clip, Vector2 position, State& state) {
        BlendTreePoint& point = state.blendTreePoints.emplace_back();
        point.position = position;
        // The entries follow the order of animationSets, so the index of a set also finds its
        // variants in the point. A clip that isn't an object is used for each set.
        for (const Base& set : machine.animationSets)
            point.animationSetClipInfos.push_back(VariantsOf(clip.IsObject() ? clip[set.name] : clip));
        for (const std::string& name : clip.Names())
            if (machine.FindAnimationSetIndex(name) < 0) reader.Mistake("there is no set " + QuoteJson(name));
    }

    /// A name that is no path stands for the clip of that name in each of the machine's models.
    AnimationSetClipInfo VariantsOf(const Json& json) const {
        AnimationSetClipInfo variants;
        for (const Json& item : json.Items()) {
            const std::string name = item.AsText();
            // A "/" or "#" marks a path, which is kept as it is. With the models "a/Hero" and
            // "a/Elf", "Run" becomes "a/Hero#Run" and "a/Elf#Run", so each plain name adds as many
            // variants as there are models.
            if (models.empty() || name.find_first_of("/#") != std::string::npos)
                variants.clipInfos.push_back({name});
            else
                for (const std::string& model : models) variants.clipInfos.push_back({model + "#" + name});
        }
        return variants;
    }

    void ReadBlendTree(const Json& json, State& state) {
        TakenMembers members(json, reader);
        members.With("x", [&](const Json& name) { state.parameterXIndex = FindParameter(name.AsText()); });
        members.With("y", [&](const Json& name) { state.parameterYIndex = FindParameter(name.AsText()); });
        // An item holds the clip, then x and y. The points are read before the areas, whose
        // numbers are checked against the count of points.
        members.With("points", [&](const Json& points) {
            EachItem(points,
                     [&](const Json& point) { AddPoint(point[0], {point[1].AsFloat(), point[2].AsFloat()}, state); });
        });
        members.With("areas", [&](const Json& areas) {
            EachItem(areas, [&](const Json& area) {
                const int a = area[0].AsInt(), b = area[1].AsInt(), c = area[2].AsInt();
                if (area.Count() != 3 || std::min({a, b, c}) < 0 ||
                    std::max({a, b, c}) >= state.blendTreePoints.Count())
                    return reader.Mistake("should be the numbers of three points");
                state.blendTreeAreas.push_back({a, b, c});
            });
        });
        members.RefuseTheRest();

        const auto along = [](const BlendTreePoint& point) { return point.position.x; };
        if (state.blendTreePoints.Count() > AnimationStateMachine::MaxAnimationsPerLayer)
            reader.Mistake("has more than ten points");
        // BlendAlongLine takes the last point below x as the lower neighbour, which is right only
        // if the points rise. Areas name their points by index, so there the order is free.
        if (state.blendTreeAreas.empty() && !std::ranges::is_sorted(state.blendTreePoints, std::less(), along))
            reader.Mistake("its points should stand in rising order");
    }

    // Transitions -----------------------------------------------------------------------------------------------------

    void ReadTransitions(const Json& json, State& state) {
        EachItem(json, [&](const Json& item) {
            Transition transition;
            // The struct's default is true, but a transition from a file is atomic only if it says
            // so.
            transition.atomic = false;
            if (item.IsObject())
                ReadTransitionOptions(item, transition);
            else
                transition.name = item.AsText();
            // A transition that can't be parsed is left out. The others keep the order of the
            // file, which is the order in which they are tested.
            if (ParseTransition(transition)) state.transitions.push_back(std::move(transition));
        });
    }

    void ReadTransitionOptions(const Json& json, Transition& transition) {
        TakenMembers members(json, reader);
        // The text goes into the name, where ParseTransition looks for the conditions and the
        // goal, so this has to run before it.
        members.Read("go", transition.name);
        members.Read("enabled", transition.enabled);
        members.Read("atomic", transition.atomic);
        members.Read("updateTime", transition.updateTime);
        members.Read("curve", transition.animationCurve);
        members.With("before",
                     [&](const Json& all) { transition.prePlayEvents = ReadEvents(all, false, receivers, reader); });
        members.With("after",
                     [&](const Json& all) { transition.postPlayEvents = ReadEvents(all, false, receivers, reader); });
        members.RefuseTheRest();
    }

    /// Its name is its text: "Action == Jump, !InAir -> Jump in 0.1".
    bool ParseTransition(Transition& transition) {
        const size_t arrow = transition.name.find("->");
        const Words goal = arrow == std::string::npos ? Words() : WordsOf(transition.name.substr(arrow + 2));
        // "Jump in 0.1" gives three words and a duration of 0.1, while "Jump" alone keeps the
        // duration 0. Without an arrow the goal is empty and fails the test below.
        const bool fades = goal.size() == 3 && goal[1] == "in" && ParseNumber(goal[2], transition.duration);
        if (goal.size() != 1 && !fades) {
            reader.Mistake("should be \"conditions -> State\", or \"conditions -> State in seconds\"");
            return false;
        }
        const Layer& layer = machine.layers[layerIndex];
        transition.destinationStateIndex = layer.FindStateIndex(goal[0]);
        // This refuses index 0 along with unknown names, because "Any" only offers transitions and
        // can't be entered.
        if (transition.destinationStateIndex <= 0) {
            reader.Mistake("there is no state " + QuoteJson(goal[0]) + NearestName(goal[0], layer.states));
            return false;
        }
        std::istringstream conditions(transition.name.substr(0, arrow));
        for (std::string text; std::getline(conditions, text, ',');)
            if (const Words words = WordsOf(text); !words.empty())
                transition.conditions.push_back(ParseCondition(words));
        return true;
    }

    Condition ParseCondition(Words words) {
        static const std::map<std::string, ConditionMode> modes{
            {"<", ConditionMode::Less},     {"<=", ConditionMode::LessOrEqual},
            {"==", ConditionMode::Equal},   {">=", ConditionMode::GreaterOrEqual},
            {">", ConditionMode::Greater},  {"!=", ConditionMode::NotEqual},
            {"has", ConditionMode::BitSet}, {"lacks", ConditionMode::BitNotSet}};
        // Short forms are spelt out as three words, so one path handles them all: "end" becomes
        // "time >= 1", "!InAir" becomes "InAir == 0" and "InAir" becomes "InAir != 0". "end" has
        // to come first, or it would be taken for a parameter.
        if (words == Words{"end"}) words = {"time", ">=", "1"};
        if (words.size() == 1 && words[0].starts_with("!")) words = {words[0].substr(1), "==", "0"};
        if (words.size() == 1) words = {words[0], "!=", "0"};

        Condition condition;
        condition.parameterIndex = FindParameter(words[0]);
        const auto mode = words.size() == 3 ? modes.find(words[1]) : modes.end();
        if (mode == modes.end()) reader.Mistake("a condition is Name, !Name, end, or a name, a comparison and a value");
        if (mode == modes.end() || condition.parameterIndex < 0) return condition;
        condition.conditionMode = mode->second;
        // The right side is first sought among the left parameter's value names, then among the
        // parameters, and last read as a number. So in "Action == Jump" a value Jump wins over a
        // parameter Jump. The short name "time" isn't translated on this side.
        if (AnimationStateMachine::FindBaseIndex(words[2], valueNames[condition.parameterIndex]) < 0)
            condition.valueIndex = machine.FindParameterIndex(words[2]);
        if (condition.valueIndex < 0)
            ReadNumber(words[2], condition.parameterIndex, condition.valueFloat, condition.valueInt);
        const bool isFloat = machine.parameters[condition.parameterIndex].parameterType == ParameterType::Float;
        // FloatHolds would throw on such a condition when it is tested. The comparison relies on
        // BitSet and BitNotSet being the last two modes of the enumeration.
        if (isFloat && condition.conditionMode >= ConditionMode::BitSet) reader.Mistake("a float has no bits");
        return condition;
    }

    AnimationStateMachine& machine;
    FieldReader& reader;
    Receivers receivers;
    Json enums;
    List<std::string> models, attributes;
    List<List<Type::Name>> valueNames; // for each parameter
    // Both are -1 until they are read: `variant` is then the default for the states, and
    // layerIndex follows the layer being read.
    int variant = -1, layerIndex = -1;
};

}

void ReadStateMachine(const Json& json, AnimationStateMachine& machine, FieldReader& reader) {
    StateMachineReader(machine, reader).Read(json);
}

Receivers FindReceivers(const AnimationStateMachine& machine) {
    Receivers receivers;
    for (const auto& component : machine.GetObject().Components()) {
        // The engine's Transform and ClipPlayer are left out of the object's own components. The
        // components that the machine names are added after these without a filter. The list holds
        // plain pointers and owns none of them.
        const bool isEngines = dynamic_cast<Transform*>(component.get()) || dynamic_cast<ClipPlayer*>(component.get());
        if (!isEngines) receivers.push_back(component.get());
    }
    const Receivers& named = machine.userDefinedCallbackComponents;
    receivers.insert(receivers.end(), named.begin(), named.end());
    return receivers;
}

}
