#include "core/localisation/LocalizationAsset.h"

#include "engine/registry/Class.h"

namespace Brenvik {

void LocalizationAsset::Register() {
    Engine::Class<LocalizationAsset, Engine::Asset>("LocalizationAsset").Field("values", &LocalizationAsset::values);
}

}
