#pragma once

#include "characters/CharacterType.h"
#include "engine/maths/Maths.h"
#include "engine/objects/Asset.h"
#include "engine/objects/List.h"

namespace Engine {
class SceneObject;
}

namespace Brenvik::Velmora {

class SkinData;
class SuperpowerController;
enum class GadgetType : int;

/// How a hero is lit in the stage of one gadget.
struct GadgetColorPair {
    GadgetType gadgetType{};
    Engine::Colour lightColor = Engine::White;
    Engine::Colour wrapColor = Engine::White;
};

/// One hero: skins, superpower and colours.
class CharacterSkinGroup : public Engine::Asset {
public:
    CharacterType characterType = CharacterType::None;
    Engine::Vector3 homeSceneSkinMarkerOffset{0};
    Engine::Vector3 charSelectionSceneSkinMarkerOffset{0};
    Engine::List<Engine::Ref<SkinData>> skins; // the first is the default
    Engine::Ref<Engine::SceneObject> crystal;
    Engine::Ref<SuperpowerController> superpowerReference;
    Engine::Colour characterEffectsColor = Engine::White;                                              // of projectiles
    Engine::Colour colorLight = Engine::White, colorMiddle = Engine::White, colorDark = Engine::White; // of the tunnel
    Engine::Colour colorBackground = Engine::White; // behind the transformation
    Engine::List<GadgetColorPair> gadgetColors;
    Engine::Colour innerFlamePrimaryColor = Engine::White, innerFlameSecondaryColor = Engine::White;
    Engine::Colour outerFlamePrimaryColor = Engine::White, outerFlameSecondaryColor = Engine::White;

    /// Throws if the group has no skins.
    SkinData& DefaultSkin() const;
    /// The first skin without superpower, or else the default.
    SkinData& GetNormalSkinOrDefault() const;
    SkinData* GetSkinDataByID(std::string_view skinId) const;
    bool HasSkinDataWithId(std::string_view skinId) const { return IndexOfSkin(skinId) >= 0; }
    int IndexOfSkin(std::string_view skinId) const; // -1: not here
    const GadgetColorPair* GetColorPairForGadgetType(GadgetType gadgetType) const;

    static void Register();
};

}
