#pragma once

#include "engine/objects/Asset.h"
#include "engine/objects/List.h"

namespace Brenvik {

/// Texts in an order that all assets of the folder "Localizations" share: "key" has the keys, "en" the English texts.
///
/// A new text is one line among the "texts" of en.json. Other languages have the same keys, in any order; English
/// stands in for what they lack.
class LocalizationAsset : public Engine::Asset {
public:
    Engine::List<std::string> values;

    static void Register();
};

}
