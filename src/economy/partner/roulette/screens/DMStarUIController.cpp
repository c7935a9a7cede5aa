/*
 * Shows the collected stars on the pedestal and lets new ones fly there. Init lays out the slots
 * and finds the front one, then SetData fills or empties them to match a count. OnCollectStar
 * makes a star that belongs to the flight, and OnCollectSeqFinish hands it over to its slot. The
 * slot index and the star are remembered between these two.
 */
#include "economy/partner/roulette/screens/DMStarUIController.h"

#include "economy/partner/roulette/screens/DMBallPositionController.h"
#include "engine/registry/Class.h"
#include "sequencer/OrrinSequence.h"

namespace Brenvik::Velmora {

using namespace Engine;

void DMBallController::Register() { Class<DMBallController, Component>("DMBallController"); }

// A slot

void StarRouletteBallItem::SpawnBall(const DMBallController& original, Transform& parent) {
    // A star that is there already is reused and just put in place again, so SetData can be called
    // repeatedly without making doubles.
    if (!ball) ball = &Instantiate(original, &parent);
    ball->GetTransform().SetLocalPosition(parent.PointToLocal(GetBallPos()));
    // Each star goes before the others in its layer: filling slots 0, 1 and 2 of one layer leaves
    // them in the order 2, 1, 0.
    ball->GetTransform().SetAsFirstSibling();
}

void StarRouletteBallItem::SpawnLightBG(const SceneObject& original) {
    if (!lightBG) lightBG = &Instantiate(original, psBGLight);
    lightBG->GetTransform().SetLocalPosition(Zero);
}

void StarRouletteBallItem::SetNull() {
    if (lightBG) Destroy(lightBG);
    if (ball) Destroy(&ball->GetObject());
    // Cleared so that the next spawn makes new objects instead of using destroyed ones.
    lightBG = nullptr;
    ball = nullptr;
}

Vector3 StarRouletteBallItem::GetBallPos() const { return ballPosition->Position(); }

void StarRouletteBallItem::Register() {
    Class<StarRouletteBallItem, Component>("StarRouletteBallItem")
        .Field("psBGLight", &StarRouletteBallItem::psBGLight)
        .Field("BallPosition", &StarRouletteBallItem::ballPosition);
}

// The pedestal

void DMStarUIController::Init(int maxNumberOfStar) {
    const std::vector<Vector3> positions = ballPositionController->GetPositions(maxNumberOfStar, frontPosIndex);
    for (size_t slot = 0; slot < ballItems.size(); ++slot) {
        // With 5 stars and nine slots, slots 0 to 4 are shown and 5 to 8 hidden.
        ballItems[slot]->GetObject().SetActive(slot < positions.size());
        if (slot < positions.size()) ballItems[slot]->GetTransform().SetLocalPosition(positions[slot]);
    }
}

// The front slot has a layer to itself. The initial index of -1 matches no slot, so until one is
// found the stars all go to the back layer.
Transform& DMStarUIController::GetBallParent(int slot) const {
    return slot == frontPosIndex ? *pnlFrontBall : *pnlBakcBall;
}

void DMStarUIController::SetData(int currectStar) {
    for (int slot = 0; slot < ballItems.Count(); ++slot) {
        StarRouletteBallItem& item = *ballItems[static_cast<size_t>(slot)];
        if (slot < currectStar) {
            item.SpawnBall(*ballPrefab, GetBallParent(slot));
            item.SpawnLightBG(*lightBGPrefab);
        } else {
            item.SetNull();
        }
    }
}

void DMStarUIController::OnCollectStar(Vector3 start, int slot) {
    const Vector3 end = ballItems[static_cast<size_t>(slot)]->GetBallPos();
    ballCount = slot;
    // The target flies in the layer where the star will end. Its position is set after the change
    // of parent, so that it starts exactly at the point.
    ballSeqTarget->SetParent(&GetBallParent(slot));
    ballSeqTarget->SetPosition(start);
    newBall = &Instantiate(*ballPrefab, ballSeqTarget);
    // As a child at the target's origin, the star moves along with it.
    newBall->GetTransform().SetLocalPosition(Zero);
    posSeqStart->SetPosition(start);
    psShan->SetPosition(start);
    posSeqEnd->SetPosition(end);
    seqStarCollect->Play("Fly", false);
}

void DMStarUIController::OnCollectSeqFinish() {
    // With no star in flight there is nothing to settle, so a repeated call has no effect.
    if (!newBall) return;
    StarRouletteBallItem& item = *ballItems[static_cast<size_t>(ballCount)];
    item.SetBall(*newBall);
    item.SpawnLightBG(*lightBGPrefab);
    // Takes the star off the target, which would otherwise carry it away on the next flight. Going
    // first among its siblings keeps the order that SpawnBall gives.
    newBall->GetTransform().SetParent(&GetBallParent(ballCount));
    newBall->GetTransform().SetAsFirstSibling();
    newBall = nullptr;
}

void DMStarUIController::Register() {
    using This = DMStarUIController;
    // The name in Uses is the one that OnCollectStar plays, so the two change together.
    Class<This, Component>("DMStarUIController")
        .Field("BallPositionController", &This::ballPositionController)
        .Field("BallItems", &This::ballItems)
        .Field("BallPrefab", &This::ballPrefab)
        .Field("LightBGPrefab", &This::lightBGPrefab)
        .Field("pnlFrontBall", &This::pnlFrontBall)
        .Field("pnlBakcBall", &This::pnlBakcBall)
        .Field("seq_StarCollect", &This::seqStarCollect)
        .Uses({"Fly"})
        .Field("pos_SeqStart", &This::posSeqStart)
        .Field("pos_SeqEnd", &This::posSeqEnd)
        .Field("ballSeqTarget", &This::ballSeqTarget)
        .Field("PsShan", &This::psShan);
}

}
