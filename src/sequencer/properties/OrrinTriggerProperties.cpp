/*
 * Keeps a table from argument signatures to the trigger classes that call members with those
 * arguments. RegisterTriggerProperties describes each class to the registry and adds its row;
 * FindTriggerProperty searches the rows. Until the registration has run, every search gives null.
 */
#include "sequencer/properties/OrrinTriggerProperties.h"

#include "sequencer/OrrinSequence.h"
#include "sequencer/properties/OrrinTriggerPropertyBase.h"

namespace Pentaro::Orrin {
namespace {

/// Stored sequences know each by the number in its name.
template <uint64_t Number, class... A>
class OrrinTriggerPropertySpecialization final : public Compiler::OrrinTriggerPropertyBase<A...> {};

std::vector<std::pair<const Engine::Signature*, const Engine::Type*>>& TriggerProperties() {
    // A static inside the function is built on first use, so no caller can meet the table before
    // it exists.
    static std::vector<std::pair<const Engine::Signature*, const Engine::Type*>> properties;
    return properties;
}

template <uint64_t Number, class... A> void RegisterTriggerProperty() {
    using Property = OrrinTriggerPropertySpecialization<Number, A...>;
    const std::string name = "OrrinTriggerPropertySpecialization_" + std::to_string(Number);
    Engine::Class<Property, OrrinTriggerPropertyComponentBase> described(name.c_str());
    // For std::string and bool this adds two fields, value0 for the string and value1 for the
    // bool. Each pointer names its own base class, because with bool, bool a plain "value" would
    // be ambiguous.
    [&]<size_t... I>(std::index_sequence<I...>) {
        (described.Field(("value" + std::to_string(I)).c_str(), &Compiler::OrrinTriggerValue<I, A>::value), ...);
    }(std::index_sequence_for<A...>{});
    TriggerProperties().emplace_back(&Engine::SignatureOf<A...>(), Engine::FindType(typeid(Property)));
}

}

const Engine::Type* FindTriggerProperty(const Engine::Signature& signature) {
    // Signatures are compared by address, so this relies on SignatureOf giving one object for each
    // list of arguments. The order of arguments counts: std::string, bool is not bool,
    // std::string.
    for (auto& [each, type] : TriggerProperties())
        if (each == &signature) return type;
    return nullptr;
}

void RegisterTriggerProperties() {
    // The empty list is for members that take no arguments.
    RegisterTriggerProperty<4856621454870317461u>();
    RegisterTriggerProperty<17384942313355974938u, bool>();
    RegisterTriggerProperty<13430053450368065293u, float>();
    RegisterTriggerProperty<11969225476243237565u, Engine::Colour>();
    RegisterTriggerProperty<7630237242289223873u, std::string>();
    RegisterTriggerProperty<5960110874391880213u, Engine::Ref<OrrinSequence>>();
    RegisterTriggerProperty<6572583971274595371u, bool, bool>();
    RegisterTriggerProperty<6799951540056801925u, std::string, bool>();
}

}
