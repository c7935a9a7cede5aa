/*
 * Turns an advertiser into JSON and back with the same three keys, so what is written can be read
 * again.
 */
#include "monetisation/gates/GdprConsentProvider.h"

#include "engine/values/Format.h"
#include "engine/values/Json.h"

namespace Brenvik::Velmora {

GdprConsentProvider GdprConsentProvider::FromJson(const Engine::Json& json) {
    // The values fill the fields by position, so their order must stay that of the struct: id,
    // name, isAccepted.
    return {json[JsonId].AsText(), json[JsonName].AsText(), json[JsonProvided].AsBool()};
}

Engine::Json GdprConsentProvider::ToJson() const {
    return Engine::Json::Object({{JsonId, id}, {JsonName, name}, {JsonProvided, isAccepted}});
}

std::string GdprConsentProvider::ToString() const {
    return Engine::Format("[GdprConsentProvider: Id={0}, Name={1}, IsAccepted={2}]", id, name, isAccepted);
}

}
