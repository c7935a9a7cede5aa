#pragma once

#include <set>

#include "engine/objects/Component.h"
#include "partner/plans/DromelOfferData.h"

namespace Dromel {

class DMActionActivity;
class DMDialogBase;

/// Turns the plans of the activity list into offers, makes their entry buttons, and opens and closes their dialogs.
/// Dialogs only report the player's choice: a game's subclass takes prices and grants items.
class DromelOfferManager : public Engine::Component {
public:
    static constexpr const char* DromelOfferPath = "prefab/PlanOffer/";
    static constexpr const char* DromelOfferButtonEnter = "Common/ButtonEnter";
    /// Below the offers' folder; none if the pack has no such template.
    static const Engine::SceneObject* LoadTemplate(const std::string& path);

    std::string dromelGameKey; // begins the keys of the stored flags
    Engine::Ref<Engine::Transform> dialogParentObject;
    bool offerManagerEnable = false; // without it no button shows and nothing pops up

    // The offers.

    /// Adds those of new keys and builds the lists and buttons anew. Plans with wrong parameters are dropped.
    void CreateOfferData(const Engine::List<DromelActivityData>& activities);
    /// Offers and calendars that were enabled when they came, by priority.
    const OfferList& DromelOfferDialogList() const { return dromelOfferDialogList; }
    std::shared_ptr<DromelOfferDataBase> FindOffer(const std::string& key) const;
    /// Whether that is the lowest index that the group still has.
    bool NowOffReadyToShow(const std::string& group, int index) const;
    bool OpensStore(const DromelOfferStoreData& button) const;

    // For the screen that hosts them.

    /// Puts the entry buttons below that parent, also those that come later, or takes them back. A host takes them
    /// back before it is destroyed.
    void ButtonEnable(Engine::Transform* parent, bool show);
    void UpdataButtonState();
    /// Pops up the offer that is due, if the check agrees. That happens at most once in a run of the app.
    bool ShowAutoDialog(const std::function<bool()>& check);
    /// Chooses another offer to pop up if the one that was due can't be had any more.
    void CheckNowDailogPop();
    /// Pops up the first offer of a group for new players.
    bool ShowNewOfferDialog();
    bool Showing() const { return !dmActionActivities.empty(); }
    /// Closes the foremost dialog at once. True if none is left open.
    bool CloseDialogSuccess();
    /// Has the foremost dialog play its exit.
    void ActionExit();

    // For the dialogs.

    /// Reports the purchase, disables the offer for good and leaves the dialog.
    void ActionRewardClose(DromelOfferData& offer);
    /// Whether it is no currency, and the player has it.
    bool IsOwnedItem(const std::string& id) const;

    // What a game fills in.

    /// Whether dialogs go through the root's dialog states, which the plug-in then has to create.
    virtual bool IsDM() const { return false; }
    /// Whether an offer of these items may be made.
    virtual bool OfferItemIsBuy(const Engine::List<DromelOfferTypeData>&) const { return false; }
    /// Whether `PurchaseItem` knows the item. Nothing is paid or signed for one that it doesn't.
    virtual bool CanGrant(const DromelOfferTypeData&) const { return false; }
    virtual void PurchaseItem(const std::string& /*id*/, int /*value*/) {}
    virtual int GetGameCurrencyData(const std::string& /*id*/) const { return 0; }
    virtual bool isBought(const std::string& /*itemName*/) const { return false; }
    /// What the player gets in place of an item that he has.
    virtual DromelOfferTypeData returnDromelofferTypeData(const std::string& /*id*/) const { return {}; }
    /// Exactly one of the two listeners is called when a video ends.
    virtual bool VideoAvalible() const { return false; }
    virtual void showVideoClip() {}
    virtual void AddWatchVideoListener(Engine::Callback<> /*success*/, Engine::Callback<> /*failed*/) {}
    virtual void RemoveWatchVideoListener(Engine::Callback<> /*success*/, Engine::Callback<> /*failed*/) {}

    void WhenStarted() override;
    static void Register();

protected:
    virtual void OfferBuy(DromelOfferData&) {}
    /// The reward is its id, a comma and the amount.
    virtual void OfferSign(const std::string& /*reward*/) {}
    void ActiconClose();

private:
    struct DromelOfferDialogItem {
        Engine::Ref<DMActionActivity> dmActionActivity;
        DMDialogBase* dmDialog = nullptr; // none if the manager has made the dialog's object itself
    };

    std::shared_ptr<DromelOfferDataBase> MakeOffer(DromelActivityTypEnum type);
    void InitDromelOffer();
    void UpdataOfferGroupDic();
    void CreateClickButton();
    void CheckDailogPop();

    void ActionClick(const std::string& key);
    /// The dialog of that plan, with that offer if it wants one.
    bool ShowDialog(const DromelOfferDataBase& plan, const std::shared_ptr<DromelOfferData>& offer);
    DromelOfferDialogItem MakeDialog(const DromelOfferDataBase& plan);
    bool TransmissionData(const std::shared_ptr<DromelOfferData>& offer, DMActionActivity& activity);
    static void DestroyDialog(const DromelOfferDialogItem& item);

    void ActiconBuy(const std::string& key);
    void ActiconSign(const std::string& key, const std::string& reward);
    void AddOfferShowEvent(const DromelOfferData& offer);
    void AddOfferEvent(const std::string& eventId, const DromelOfferData& offer);
    void AddSignEvent(const DromelOfferData& offer);
    std::string PageOrigin() const;

    Engine::List<std::shared_ptr<DromelOfferDataBase>> dromelOfferDic; // every ready plan, as it came
    OfferList dromelOfferDialogList;
    Engine::List<std::shared_ptr<DromelOfferStoreData>> dromelOfferButtonList;
    std::map<std::string, int> dromelOfferGroupDic; // the lowest index of each

    Engine::Ref<Engine::SceneObject> buttonGrid;
    Engine::Ref<Engine::Transform> buttonParent; // none while the buttons are hidden
    std::map<std::string, Engine::Ref<Engine::SceneObject>> dromelOfferButtonObjectDic;

    Engine::List<DromelOfferDialogItem> dmActionActivities; // the foremost last
    int offerDialogIndex = -1;                              // the offer that is due to pop up
    bool canAutoShow = false;
    std::set<int> dmAutoPopBuffer; // those that have popped up
};

}
