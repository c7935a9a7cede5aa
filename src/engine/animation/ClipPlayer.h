#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/animation/Clip.h"
#include "engine/objects/Component.h"

namespace Engine {

class ClipPlayer;

/// How one clip plays under one name.
class ClipState : public Object {
public:
    const std::string& Name() const override { return name; }
    Clip* GetClip() const { return clip; }
    float Length() const;

    bool enabled = false;
    float time = 0;      // seconds
    float weight = 0;
    float speed = 1;
    int layer = 0;       // 20 numbers make a group; see ClipPlayer
    bool additive = false;
    Clip::Wrap wrap = Clip::Wrap::Once;
    float NormalisedTime() const;
    void SetNormalisedTime(float value);

    /// Only these transforms move, each with what is below it if `recursive`.
    void AddMask(Transform& bone, bool recursive = true);
    void RemoveMask(Transform& bone);

private:
    friend class ClipPlayer;
    std::string name;
    Ref<Clip> clip;
    std::vector<std::pair<Ref<Transform>, bool>> masks;
    float fadeTo = 0, fadeSpeed = 0; // cross-fades
    float lastTime = 0;              // for events
    std::vector<int> targets;        // the clip's tracks in the player's list of transforms
};

/// Plays clips by name and mixes them. Clips of one group (layer / 20) mix by their share of the group's weights; a group
/// covers min(1, sum of its weights) of what higher groups left. Additive ones add their difference to the pose at time 0.
class ClipPlayer : public Component {
public:
    Ref<Clip> clip;            // the default one
    List<Ref<Clip>> clips;     // authored; known by their names
    bool playAtStart = true;

    ClipState& Add(Clip& clip, std::string name);
    void Remove(std::string_view name);
    ClipState* Find(std::string_view name) const; // none when unknown
    const std::vector<std::unique_ptr<ClipState>>& States() const { return states; }

    bool Play();                         // the default one; false when there is none
    bool Play(std::string_view name);    // stops the others of its layer
    void CrossFade(std::string_view name, float seconds = 0.3f);
    void Stop();
    void Stop(std::string_view name);
    void Rewind(std::string_view name);
    bool IsPlaying() const;
    bool IsPlaying(std::string_view name) const;
    /// Writes the pose now.
    void Sample();

    void WhenCreated() override;
    void WhenEnabled() override;
    void WhenDisabled() override;

private:
    friend void RegisterAnimation();
    void Advance(float step); // step 4 of the frame
    struct Rig;
    std::vector<std::unique_ptr<ClipState>> states;
    std::shared_ptr<Rig> rig;
};

}
