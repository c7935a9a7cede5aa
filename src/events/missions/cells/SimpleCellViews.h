#pragma once

#include "events/missions/cells/EventCellView.h"

namespace Brenvik::Velmora {

class GameActionButton;

/// A mission that is fulfilled in the hub.
class SpecialEventNonRunnerCellView : public EventCellView {
public:
    void Refresh() override;
    static void Register();

private:
    void Render() override;
    Engine::Ref<GameActionButton> claimButton;
};

/// The day's exchange of coins for gems. Its button is on while the coins suffice.
class SpecialEventConvertCoinToGemCellView : public EventCellView {
public:
    void Refresh() override;
    static void Register();

private:
    void Render() override;
    Engine::Ref<GameActionButton> convertButton;
    Engine::Ref<Piece> convertTextCoins;
};

/// The day on which boxes hold twice as much.
class SpecialEventBoostRaccoonBoxesCellView : public EventCellView {
    void Render() override { ShowGoal(); }
};

/// A mission for a hero who is yet to be rescued.
class SpecialEventCharacterLockedCellView : public EventCellView {
public:
    static void Register();

private:
    void Render() override;
    Engine::Ref<Engine::Sprite> oskerImage, dorvoImage, tibboImage;
};

/// The title above new missions.
class SpecialEventHeaderCellView : public EventCellView {
    void Render() override;
};

void RegisterSimpleCellViews();

}
