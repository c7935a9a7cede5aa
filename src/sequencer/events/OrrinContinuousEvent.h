#pragma once

#include "sequencer/events/OrrinEvent.h"

namespace Pentaro::Orrin {

/// Goes on over a range of frames. Its conditions are looked at once, when it is entered; if they don't hold, it does
/// nothing for its whole range.
class OrrinContinuousEvent : public OrrinEvent {
public:
    int lastFrame = 30;                      // the last one it covers
    Engine::Ref<Engine::SceneObject> target; // for tools
    bool interpolate = true;                 // processed in every update, not just once a frame

    int LastFrame() const final { return lastFrame; }
    int EndFrame() const final { return lastFrame + 1; }
    EOrrinEventType EventType() const final { return EOrrinEventType::Continuous; }
    virtual bool IsEventLockedAtOneFrame() const { return false; }

    double Duration() const { return duration; } // seconds, the last frame included
    bool Active() const { return active; }
    bool Paused() const { return paused; }

    void Initialize(OrrinSequence& sequence) override;
    void OnEnter(int frame) final;
    void OnProcess(int frame, double frameInterpolationTime);
    void OnEnd(int frame);
    void OnPause(int frame);
    /// Stops it after an error: apart from ending, it does nothing more until it is entered again.
    void GiveUp(bool ended);

    bool ShouldEndEvent(int frame) const { return lastFrame < frame || frame < startFrame; }
    bool ShouldEndEventAfterJump(int frame) const { return frame < startFrame || EndFrame() < frame; }
    bool ShouldProcessEvent(int frame) const { return startFrame < frame && frame <= lastFrame; }

    static void Register();

protected:
    virtual void OnEnterCallback(int frame) { (void)frame; }
    virtual void OnProcessCallback(int frame, double time) = 0; // seconds since the frame began
    virtual void OnEndCallback(int frame) { (void)frame; }
    virtual void OnPauseCallback(int frame) { (void)frame; }
    virtual void OnResumeCallback(int frame) { (void)frame; }

    double GetTimeForFrame(int frame) const { return frameDuration * (frame - startFrame); } // since its start

private:
    void OnResume(int frame);
    void ResetLastProcessedFrame() { lastProcessedFrame = -1; }

    bool active = false, paused = false;
    double duration = 0, frameDuration = 0;
    int lastProcessedFrame = -1;
    bool conditionsMet = false;
    bool entered = false; // `OnEndCallback` is owed, also after an error
};

}
