#pragma once

#include "core/config/GridManager.h"

namespace Brenvik::Velmora {

/// The remote configuration, with the pages that it and the maker's site have. An address that isn't known is an empty
/// text.
class VqGridManager : public GridManager {
public:
    void OpenDefaultPrivacyPolicy() const;
    static void OpenProviderPrivacyPolicy(const std::string& provider);
    static void OpenPrivoPrivacyPolicy();

    std::string GetLootboxProbabilitiesUrl() const;
    std::string GetRouletteProbabilitiesUrl() const;
    std::string GetHowToPlayUrl() const { return JsonData()["ext"]["howToPlayUrl"].AsText(); }

    // Texts for the two steps of deleting an account; missing where the built-in ones count.
    Engine::Json GetGridExtGeFpu() const { return JsonData()["ext"]["gE"]["fPU"]; }
    Engine::Json GetGridExtGeSpu() const { return JsonData()["ext"]["gE"]["sPU"]; }

private:
    std::string ProbabilitiesUrl(const char* ownPage, const char* key) const;
};

}
