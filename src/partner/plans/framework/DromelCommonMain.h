#pragma once

#include "engine/objects/List.h"
#include "partner/plans/framework/DMDialogBase.h"

namespace Dromel {

class DromelOfferManager;

/// The root of the partner's dialogs, which stand apart from the game's states and screens. It owns the dialog states
/// by their keys, and knows which are open. Its operations ignore a key that isn't registered.
class DromelCommonMain : public Engine::Component {
public:
    Engine::Ref<Engine::SceneObject> parentObject; // the backdrop of the layer
    Engine::Ref<DromelOfferManager> dromelOfferManager;
    bool dromelPaidUser = false;

    /// Keeps the first state of a key.
    void AddDMState(const std::string& key, std::unique_ptr<DMDialogBase> state);
    void AddDMState(const std::string& key, std::unique_ptr<DMDialogBase> state, const std::string& json);
    /// Makes the state from the full name of its class. An unknown name registers nothing; that of a class that is no
    /// dialog state throws InvalidCastError.
    void AddDMReflectionState(const std::string& key, const std::string& className, const std::string& contentJson);
    DMDialogBase* FindDMState(const std::string& key) const;

    /// Shows the layer: dialogs open below that parent from now on.
    void OnDMStateEnter(Engine::Transform& newParent);
    /// Hides the layer. Unless the dialogs are destroyed, it still counts as shown.
    void OnDMStateExit(bool destroyDialogs);
    bool DMStateIsShow() const { return dmStateIsShow; }

    /// Opens the dialog, or brings it to the front. False if it can't be created.
    bool ShowDialog(DMDialogBase& state);
    bool ShowDialog(const std::string& key);
    /// True if no dialog is left open.
    bool CloseDialog(DMDialogBase& state);
    bool CloseDialog(const std::string& key);
    /// Closes the current one; false if there is none.
    bool CloseDialog();
    /// Closes only the current one, too.
    bool CloseAllDialog() { return CloseDialog(); }
    const Engine::List<DMDialogBase*>& OpenDialogs() const { return openDialogs; }
    DMDialogBase* CurrentDMDialog() const { return currentDMDialog; }

    /// Whether the layer shows, or the plug-in takes a dialog that is to open by itself.
    bool CheckAndOpenDialog();
    bool CheckAndOpenDMState(const std::string& key) const;

    // What dialogs and their states report.
    void OnDMDialogShow(std::string key);
    void OnDMDialogExit(std::string key);
    void OnDMAction(std::string key, int action, Engine::Value p1, Engine::Value p2);
    /// Action 2 buys `p2` of the `DromelPurchaseType` in `p1`, and other values there throw InvalidCastError.
    void DMGameAction(int action, Engine::Value p1, Engine::Value p2);

    static void Register();

private:
    void AddDMDialogList(DMDialogBase& state);
    void RemoveDMDialogList(DMDialogBase& state);
    void SetCurrentDMDialog(DMDialogBase& state);

    std::vector<std::unique_ptr<DMDialogBase>> dmDialogs;
    Engine::List<DMDialogBase*> openDialogs;
    DMDialogBase* currentDMDialog = nullptr;
    Engine::Ref<Engine::Transform> parent;
    bool dmStateIsShow = false;
};

}
