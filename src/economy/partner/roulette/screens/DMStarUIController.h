#pragma once

#include "engine/maths/Vectors.h"
#include "engine/objects/Component.h"

namespace Pentaro::Orrin {
class OrrinSequence;
}

namespace Brenvik::Velmora {

class DMBallPositionController;

/// Marks the picture of a collected star.
class DMBallController : public Engine::Component {
public:
    static void Register();
};

/// A slot of the pedestal. It owns its star, which stands in one of the pedestal's layers, and its light.
class StarRouletteBallItem : public Engine::Component {
public:
    /// Makes the star unless there is one, and puts it in its place.
    void SpawnBall(const DMBallController& original, Engine::Transform& parent);
    void SpawnLightBG(const Engine::SceneObject& original);
    /// Destroys both.
    void SetNull();
    void SetBall(DMBallController& value) { ball = &value; }
    /// In the world.
    Engine::Vector3 GetBallPos() const;

    static void Register();

private:
    Engine::Ref<Engine::Transform> psBGLight, ballPosition;
    Engine::Ref<DMBallController> ball;
    Engine::Ref<Engine::SceneObject> lightBG;
};

/// The pedestal on which the star roulette's stars gather.
class DMStarUIController : public Engine::Component {
public:
    /// Lays out so many slots.
    void Init(int maxNumberOfStar);
    void SetData(int currectStar);
    /// Lets a new star fly from a place in the world to the slot with that index.
    void OnCollectStar(Engine::Vector3 start, int slot);
    void OnCollectSeqFinish();

    static void Register();

private:
    Engine::Transform& GetBallParent(int slot) const;

    Engine::Ref<DMBallPositionController> ballPositionController;
    Engine::List<Engine::Ref<StarRouletteBallItem>> ballItems;
    Engine::Ref<DMBallController> ballPrefab;
    Engine::Ref<Engine::SceneObject> lightBGPrefab;
    Engine::Ref<Engine::Transform> pnlFrontBall, pnlBakcBall;
    int frontPosIndex = -1;

    // The flight: the sequence moves the target from the start to the end.
    Engine::Ref<Pentaro::Orrin::OrrinSequence> seqStarCollect;
    Engine::Ref<Engine::Transform> posSeqStart, posSeqEnd, ballSeqTarget;
    Engine::Ref<Engine::Transform> psShan; // a flash at the start
    Engine::Ref<DMBallController> newBall;
    int ballCount = 0; // the slot that it flies to
};

}
