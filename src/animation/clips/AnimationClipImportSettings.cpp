#include "animation/clips/AnimationClipImportSettings.h"

#include "engine/registry/Class.h"

namespace Brenvik::Velmora {

using namespace Engine;

const AnimationClipImportSettings::ImportSetting*
AnimationClipImportSettings::FindAnimationClipImportSettings(std::string_view name) const {
    const auto sameLetter = [](unsigned char a, unsigned char b) { return std::tolower(a) == std::tolower(b); };
    for (const ImportSetting& setting : importSettings)
        if (std::ranges::equal(setting.name, name, sameLetter)) return &setting;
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
