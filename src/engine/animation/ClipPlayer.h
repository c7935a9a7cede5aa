#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/animation/PoseMixer.h"
#include "engine/objects/Component.h"

namespace Engine {

/// How one clip plays under one name.
class ClipState : public Object {
public:
    const std::string& Name() const override { return name; }
    Clip* GetClip() const { return clip; }
    float Length() const { return clip ? clip->length : 0; }

    bool enabled = false;
    float time = 0; // seconds
    float weight = 0;
    float speed = 1;
    int layer = 0; // 20 numbers make a group
    bool additive = false;
    Clip::Wrap wrap = Clip::Wrap::Once;
    float NormalisedTime() const { return Length() > 0 ? time / Length() : 0; }
    void SetNormalisedTime(float value) { time = value * Length(); }

    /// The only transforms that move, each with what is below it if the flag says so.
    using Masks = std::vector<std::pair<Ref<Transform>, bool>>;
    void SetMasks(const Masks& value); // costs nothing when they are the same

private:
    friend class ClipPlayer;
    float PoseTime() const; // where in the clip the time falls
    bool TakesPart(const Transform& transform) const;

    std::string name;
    Ref<Clip> clip;
    Masks masks;
    float fadeTo = 0, fadeSpeed = 0; // per second
    float timeBefore = 0;            // in the last frame
    PoseMixer::Binding binding;
    bool bound = false;
};

/// Plays clips by name and mixes them by weight (see PoseMixer), layers of 20 numbers a group. It writes its pose in
/// every frame, whether it is seen or not.
class ClipPlayer : public Component {
public:
    Ref<Clip> clip;        // the default one
    List<Ref<Clip>> clips; // authored; known by their names
    bool playAtStart = true;

    ClipState& Add(Clip& clip, std::string name); // in place of an older one of that name
    void Remove(std::string_view name);
    ClipState* Find(std::string_view name) const; // none when unknown
    const std::vector<std::unique_ptr<ClipState>>& States() const { return states; }

    // They say whether there is such a clip.
    bool Play();                      // the default one
    bool Play(std::string_view name); // stops the others of its layer
    bool CrossFade(std::string_view name, float seconds = 0.3f);
    void Stop();
    void Rewind(std::string_view name);
    bool IsPlaying() const;
    /// Finds the transforms that the state moves now, instead of when it is first seen.
    void Bind(ClipState& state);
    /// Writes the pose now.
    void Sample();
    /// Writes the pose of one clip at one time, whatever plays.
    void Sample(Clip& clip, float time);

    void WhenCreated() override;
    void WhenEnabled() override;
    void WhenDisabled() override;
    ~ClipPlayer() override;

private:
    friend void RegisterAnimation();
    static void AdvanceAll(float step); // step 4 of the frame
    void Advance(float step);
    void AddAuthored();
    std::vector<std::unique_ptr<ClipState>> states;
    std::vector<ClipState*> order; // by group, the highest first
    PoseMixer mixer;
};

}
