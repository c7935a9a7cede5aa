#pragma once

#include <string>

#include "engine/objects/Component.h"
#include "engine/objects/List.h"

namespace Brenvik::Velmora {

/// How far an importer may thin out the keys of each clip. The running game doesn't read it.
class AnimationClipImportSettings : public Engine::Component {
public:
    static constexpr float DefaultPositionError = 0.125f, DefaultRotationError = 0.125f, DefaultScaleError = 0.125f;

    struct ImportSetting {
        std::string name;
        float animationPositionError = DefaultPositionError;
        float animationRotationError = DefaultRotationError;
        float animationScaleError = DefaultScaleError;
    };
    Engine::List<ImportSetting> importSettings;

    /// The first setting of that name in any letter case, or none.
    const ImportSetting* FindAnimationClipImportSettings(std::string_view name) const;

    static void Register();
};

}
