#pragma once

#include "economy/partner/skins/DMSkinPartManager.h"
#include "engine/interface/Button.h"
#include "engine/objects/Component.h"

namespace Engine {
class Sprite;
}

namespace Brenvik::Velmora {

class Piece;

/// The stamp of one entry of the skin shop.
class DMSkinPartCellView : public Engine::Component {
public:
    Engine::Ref<Engine::Button> clickBtn;
    Engine::Ref<Piece> stamp;
    Engine::Ref<Piece> owner; // a small portrait
    DMSkinPartData data;

    /// Call it once.
    void SetData(const DMSkinPartData& entry, Engine::Callback<const DMSkinPartData&> onClick);
    /// Without a sprite the whole stamp is hidden.
    void SetSprite(Engine::Sprite* sprite);
    /// Whose part it is; none for a whole skin.
    void SetOwner(Engine::Sprite* portrait);
    void SetShowTagObj(bool isChosen);

    static void Register();

private:
    void OnClick() { action(data); }

    Engine::Callback<const DMSkinPartData&> action;
};

}
