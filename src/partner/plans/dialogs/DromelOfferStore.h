#pragma once

#include "partner/plans/dialogs/DMActionActivity.h"

namespace Engine {
class Text;
}

namespace Brenvik::Velmora {
class ScreenOffsetAdjuster;
}

namespace Dromel {

/// Lists every offer whose turn it is, in the content of its child "Scroll View". A tap on a price that the player
/// can't pay points at what he has.
class DromelOfferStore : public DMActionActivity {
public:
    Engine::Ref<Engine::Text> user_coins_info, user_diamonds_info;
    Engine::Ref<Engine::Button> close_btn;
    Engine::Ref<Brenvik::Velmora::ScreenOffsetAdjuster> screenOffsetAdjuster;

    DromActioDataEnum DromActioData() const override { return DromActioDataEnum::Store; }
    bool TransmissionData(const ActivityInput& input) override;
    /// Hides the entries that have gone, and leaves after the last.
    void UpdataActivity() override;

    void WhenStarted() override;
    void EachFrame() override;
    void EachLateFrame() override;
    static void Register();

private:
    struct Entry {
        std::shared_ptr<DromelOfferData> offer;
        Engine::Ref<Engine::SceneObject> object;
    };

    void InitCoinsDiamonds();
    Engine::Routine PointAt(Engine::Ref<Engine::Text> balance);
    void AddEntry(const std::shared_ptr<DromelOfferData>& offer, Engine::Transform& content);

    OfferList dromelOfferCollections;
    Engine::List<Entry> entries;
    bool hasEntries = false; // they have been made, however few
};

}
