#pragma once

#include <memory>
#include <optional>
#include <string>

#include "engine/values/Json.h"

/// What `UserManager` asks of the folders above when it uploads the player's game, and when the backend answers.
namespace Brenvik::Velmora {

struct BeUser;

/// The part of the saved game that belongs to the live events: `LiveOpsManager`.
class SavedEvents {
public:
    /// That of a new player.
    virtual Engine::Json BlankProgress() const = 0;
    virtual Engine::Json ProgressForBackend() const = 0;
    /// The tokens are then those of the event in the remote configuration, or of the next one that is heard of.
    virtual void RestoreState(const Engine::Json& progress, const Engine::Json& grid) = 0;
    /// The player gives up a game with that progress, and keeps the pass that it has for the present event.
    virtual void KeepPassOf(const Engine::Json& progress) = 0;

protected:
    ~SavedEvents() = default;
};

/// The corrections that the backend puts into its replies: `AdjustmentManager`.
class BackendAdjustments {
public:
    /// The id of the last one, until the backend has been told of it.
    virtual const std::optional<std::string>& ConfirmingAdjustment() const = 0;
    virtual void OnAdjustmentComplete() = 0;
    /// Takes every successful reply.
    virtual void Adjust(const Engine::Json& reply) = 0;
    /// The player has another game, which has had none of them.
    virtual void Forget() = 0;

protected:
    ~BackendAdjustments() = default;
};

/// The game that the backend offers when it refuses an upload: `UserStateRestoreHelper`.
class RestoreOffer {
public:
    /// A reply that can't be read leaves no offer.
    virtual void PrepareRestore(const Engine::Json& reply, bool fromRemoteDevice) = 0;
    virtual const std::shared_ptr<BeUser>& RestoredUser() const = 0;

protected:
    ~RestoreOffer() = default;
};

}
