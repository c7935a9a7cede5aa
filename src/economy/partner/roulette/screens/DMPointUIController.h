#pragma once

#include "engine/maths/Vectors.h"
#include "engine/objects/Component.h"

namespace Engine {
class Image;
class Sprite;
}

namespace Brenvik::Velmora {

class DmStarRouletteManager;
struct PointData;

/// One point of the track.
class DMPointItemUIController : public Engine::Component {
public:
    void SetRewardUI(Engine::Sprite* icon, Engine::Sprite* background);
    void SetNoRewardUI(Engine::Sprite* background) { SetRewardUI(nullptr, background); }

    static void Register();

private:
    Engine::Ref<Engine::Image> imgBG, imgReward;
};

/// The star roulette's track of points, with what each gives, and the special reward above the last one.
class DMPointUIController : public Engine::Component {
public:
    void Init(DmStarRouletteManager& manager) { dmStarRouletteManager = &manager; }
    /// Shows so many points as reached.
    void SetData(int currectPoint);
    /// In the world. Throws for a point that `SetData` hasn't shown.
    Engine::Vector3 GetPointBallPosition(int index) const;

    static void Register();

private:
    void ShowSuperReward(const PointData& reward, Engine::Transform& lastPoint);

    Engine::Wired<DmStarRouletteManager> dmStarRouletteManager;
    // Coins, gems, star, free box, raccoon box, premium box.
    Engine::List<Engine::Ref<Engine::Sprite>> imgRewards, imgSuperRewards;
    Engine::List<Engine::Ref<Engine::Sprite>> imgBgs; // not reached, reached
    Engine::Ref<DMPointItemUIController> pointItemPrefab;
    Engine::Ref<Engine::SceneObject> goSuperReward;
    Engine::Ref<Engine::Image> imgSuperReward;
    Engine::List<Engine::Ref<DMPointItemUIController>> pointItems;
};

}
