#include "animation/clips/AnimationClipImportSettings.h"

#include "engine/registry/Class.h"
#include "engine/values/Text.h"

namespace Brenvik::Velmora {

using namespace Engine;

const AnimationClipImportSettings::ImportSetting*
AnimationClipImportSettings::FindAnimationClipImportSettings(std::string_view name) const {
    for (const ImportSetting& setting : importSettings)
        if (ToLower(setting.name) == ToLower(name)) return &setting;
    return nullptr;
}

void AnimationClipImportSettings::Register() {
    RecordClass<ImportSetting>("AnimationClipImportSetting")
        .Field("name", &ImportSetting::name)
        .Field("animationPositionError", &ImportSetting::animationPositionError)
        .Field("animationRotationError", &ImportSetting::animationRotationError)
        .Field("animationScaleError", &ImportSetting::animationScaleError);
    Class<AnimationClipImportSettings, Component>("AnimationClipImportSettings")
        .Field("importSettings", &AnimationClipImportSettings::importSettings);
}

}
