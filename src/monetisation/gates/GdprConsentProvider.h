/*
 * Holds an advertiser's id, name and consent as plain data, shared by pointer in lists.
 * GdprConsentManager reads them from the phone's JSON, sorts them for analytics and writes them
 * back.
 */
#pragma once

#include <memory>
#include <string>
#include <vector>

namespace Engine {
class Json;
}

namespace Brenvik::Velmora {

/// An advertiser that asks for consent.
struct GdprConsentProvider {
    static constexpr const char* JsonId = "id";
    static constexpr const char* JsonName = "displayName";
    static constexpr const char* JsonProvided = "consentProvided";

    std::string id, name;
    // A provider made without an answer counts as refused.
    bool isAccepted = false;

    static GdprConsentProvider FromJson(const Engine::Json& json);
    Engine::Json ToJson() const;
    std::string ToString() const;
};

using GdprConsentProviders = std::vector<std::shared_ptr<GdprConsentProvider>>;

}
