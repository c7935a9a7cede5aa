#pragma once

#include <optional>

#include "engine/objects/Component.h"
#include "partner/update/UpdateController.h"

namespace Dromel {

class UpdateBehaviour;

/// Ties the controller to the behaviour that hears of its results and runs its requests.
class UpdateManager {
public:
    explicit UpdateManager(UpdateBehaviour& behaviour);

    /// What the latest `UpdateBehaviour` has said. True if there never was one.
    static bool DisableUpdate();

    void StartUpdateCheck() { updateController.StartUpdateCheck(); }
    void StartUpdateSource() { updateController.StartUpdateSource(); }
    UpdateState GetCurUpdateState() const { return updateController.GetCurUpdateState(); }

private:
    UpdateController updateController;
};

/// The base of an update screen, which checks for an update as soon as it is created. Velmora has no such screen, and
/// never loads what is downloaded here. A subclass sets `UpdatePlaces` first; see docs/updates.md.
class UpdateBehaviour : public Engine::Component, public IUpdater {
public:
    /// True switches the whole update off.
    virtual bool DisableUpdate() const = 0;

    // These throw if a subclass hasn't called `WhenCreated` of this class.
    void StartUpdateCheck();
    void StartUpdateSource() { Manager().StartUpdateSource(); }
    UpdateState GetCurUpdateState() { return Manager().GetCurUpdateState(); }

    void WhenCreated() override;
    void WhenDestroyed() override;

private:
    UpdateManager& Manager();
    /// False once, on the first start after the app itself has been replaced.
    bool CheckAppUpdate() const;

    std::optional<UpdateManager> updateManager;
    bool canStart = false;
};

}
