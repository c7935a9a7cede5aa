#pragma once

#include "engine/objects/Asset.h"
#include "engine/objects/List.h"

namespace Brenvik {

/// Texts in an order that all assets of the folder "Localizations" share: "key" has the keys, "en" the English texts.
class LocalizationAsset : public Engine::Asset {
public:
    Engine::List<std::string> values;

    static void Register();
};

}
