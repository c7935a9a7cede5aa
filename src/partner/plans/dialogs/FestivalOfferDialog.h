#pragma once

#include "partner/plans/dialogs/DMActionActivity.h"

namespace Engine {
class Sprite;
class Text;
}

namespace Dromel {

/// A gift that is given once, and doubled after a video. Lines and rewards beyond its texts aren't shown.
class FestivalOfferDialog : public DMActionActivity {
public:
    Engine::List<Engine::Ref<Engine::Text>> descriptTextList, rewardTextList;

    DromActioDataEnum DromActioData() const override { return DromActioDataEnum::Offer; }
    bool TransmissionData(const ActivityInput& input) override;

    void watchVideoClipComplete() { Grant(2); }
    void watchVideoClipFailed() { Grant(1); }

    void WhenStarted() override;
    void WhenDisabled() override;
    static void Register();

private:
    void Grant(int factor);

    std::shared_ptr<DromelOfferData> offerData;
    Engine::Ref<DromelOfferManager> dmOfferMgr;
};

struct RewardToyInfo {
    std::string toyID;
    std::string toyIconname; // below "ToyTexture/" of the offers' folder
};

/// Shows the picture of a toy, and closes at any tap.
class DmplanPopupDialog : public DMActionActivity {
public:
    Engine::List<RewardToyInfo> toyList;

    /// An unknown toy clears the picture.
    void ShowToy(const std::string& toyID);

    void WhenStarted() override;
    static void Register();
};

}
