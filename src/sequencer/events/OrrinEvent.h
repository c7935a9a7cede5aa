#pragma once

#include "sequencer/OrrinCondition.h"

namespace Pentaro::Orrin {

class OrrinPropertyComponent;
class OrrinTrackGroup;

/// The base of what a sequence's timeline is authored from.
class OrrinComponent : public SceneObjectComponent {};

namespace Internal {
enum class OrrinEventFlags : int { Enabled = 1, TrackEnabled = 2, Default = 3 };
}
enum class EOrrinEventType : int { Bookmark, Trigger, Continuous };

/// Something placed on a frame, or on a range of frames, of a sequence.
class OrrinEvent : public OrrinComponent {
public:
    int startFrame = 0;
    int subTrackIndex = 0; // row within its track
    int trackIndex = 0;    // its track group is half of it
    ConditionList conditions;
    Internal::OrrinEventFlags flags = Internal::OrrinEventFlags::Default;

    std::string ToString() const override;
    virtual int LastFrame() const { return startFrame; }
    virtual int EndFrame() const { return startFrame; }
    virtual EOrrinEventType EventType() const = 0;
    virtual bool IsBarrier() const { return false; }
    virtual OrrinPropertyComponent* PropertyComponent() const { return nullptr; } // what it drives
    virtual void OnEnter(int frame) = 0;
    virtual void Initialize(OrrinSequence& sequence);
    virtual void InitializeTrackGroupConditions(OrrinSequence& sequence);
    /// Others never play.
    virtual bool IsValid() const { return IsEnabled() && IsTrackEnabled(); }

    int DurationInFrames() const { return EndFrame() - startFrame; }
    bool IsEnabled() const { return Has(Internal::OrrinEventFlags::Enabled); }
    void SetIsEnabled(bool value) { Set(Internal::OrrinEventFlags::Enabled, value); }
    bool IsTrackEnabled() const { return Has(Internal::OrrinEventFlags::TrackEnabled); }
    void SetIsTrackEnabled(bool value) { Set(Internal::OrrinEventFlags::TrackEnabled, value); }

    static void Register();

protected:
    bool ConditionsMet() const; // those of its track group, then its own

private:
    bool Has(Internal::OrrinEventFlags flag) const { return static_cast<int>(flags) & static_cast<int>(flag); }
    void Set(Internal::OrrinEventFlags flag, bool value);

    Engine::Ref<OrrinTrackGroup> trackGroup; // whose conditions count too
};

}
