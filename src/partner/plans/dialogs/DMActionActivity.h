#pragma once

#include <variant>

#include "partner/plans/DromelOfferData.h"
#include "partner/plans/framework/DMDialog.h"
#include "partner/plans/framework/DMDialogBase.h"

namespace Engine {
class Button;
}

namespace Pentaro::Orrin {
class OrrinSequence;
}

namespace Dromel {

/// What an activity wants from the offer manager. One that wants nothing is never shown by it.
enum class DromActioDataEnum : int { None, Offer, Store, Sign };

/// An entry button gets the key of its plan, a dialog its offer, and the store all of them.
using ActivityInput = std::variant<std::string, std::shared_ptr<DromelOfferData>, OfferList>;

/// The base of the offers' dialogs and entry buttons. It reports the player's choice to the offer manager.
class DMActionActivity : public DMDialog {
public:
    // Set by the manager.
    Engine::Callback<const std::string&> actionBuy;                      // the offer's key
    Engine::Callback<const std::string&, const std::string&> actionSign; // the key, and the reward as "id,amount"
    Engine::Callback<const DromelOfferData&> actionShowEvent;
    Engine::Callback<> actionClose;

    Engine::Ref<Pentaro::Orrin::OrrinSequence> sequence; // optional
    Engine::List<Engine::Ref<Engine::Button>> exitButtons;

    virtual DromActioDataEnum DromActioData() const { return DromActioDataEnum::None; }
    /// False if it can't use that.
    virtual bool TransmissionData(const ActivityInput&) { return true; }
    /// Called after a dialog above it has closed.
    virtual void UpdataActivity() {}

    /// Does nothing once it is leaving.
    void Action(const std::string& offerKey);
    void Sign(const std::string& offerKey, const std::string& reward) { actionSign(offerKey, reward); }
    /// Plays its exit, if it has one, and then closes.
    void OnExit();
    void CloseDialog();
    void Close();
    /// It reports nothing from now on.
    void ForgetManager();

    void WhenCreated() override;
    static void Register();

protected:
    /// Throws if the game has none.
    static DromelOfferManager& OfferManager();
    /// The offer in it; none if it holds something else.
    static std::shared_ptr<DromelOfferData> OfferOf(const ActivityInput& input);
    /// The button of the object with this name anywhere below, or none.
    Engine::Button* FindButton(std::string_view name) const;
    /// Does nothing without a button.
    void OnTap(Engine::Button* button, std::function<void()> action);
    bool IsLeaving() const { return isLeaving; }

private:
    Engine::Routine PlayExit();

    bool isLeaving = false;
};

class DMActionActivityState : public DMDialogState<DMActionActivity> {
public:
    void OnExit() override;
};

/// The base of the activities that are entry buttons.
class DMButtonActionActivity : public DMActionActivity {
public:
    static void Register();
};

/// A tap on it opens the dialog of its plan.
class DMStoreButtonEnterActivity : public DMButtonActionActivity {
public:
    DromActioDataEnum DromActioData() const override { return DromActioDataEnum::Store; }
    bool TransmissionData(const ActivityInput& input) override;

    static void Register();
};

}
