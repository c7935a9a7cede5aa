#pragma once

#include "economy/boxes/ProbabilityInfoState.h"
#include "economy/boxes/tables/RewardConfig.h"
#include "screens/fitting/OffsetedUIController.h"

namespace Brenvik::Velmora {

class ClickableText;
class GameActionButton;
class Piece;

/// One line of the list of chances.
class RewardChanceRow : public Engine::Component {
public:
    Engine::Ref<Piece> reward, chance;

    static void Register();
};

/// Lists the chances of rewards, below a link to the page that publishes them.
class ProbabilityInfoUIController : public OffsetedUIController {
public:
    Engine::Ref<GameActionButton> closeButton, okButton;
    Engine::Ref<ClickableText> linkText;
    Engine::Colour linkColor = Engine::White;
    Engine::Ref<Engine::Transform> rows;
    Engine::Ref<Piece> headingPrefab;
    Engine::Ref<RewardChanceRow> rowPrefab;

    void OnAwake() override;
    /// Throws ArgumentError for an unknown type.
    /// Without a page the text has no link to it.
    void Init(ProbabilityInfoType type, bool hasPage);
    void AddChances(const std::string& headingKey, const Engine::List<RewardChance>& chances);

    static void Register();
};

}
