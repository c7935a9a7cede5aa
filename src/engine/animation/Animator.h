#pragma once

#include "engine/animation/PoseMixer.h"
#include "engine/objects/Callbacks.h"
#include "engine/objects/Component.h"

namespace Engine {

/// States with one clip each, and what leads from one to the next.
class AnimatorStates : public Asset {
public:
    struct Step {
        std::string to;
        std::string flag; // a flag or trigger; empty: when the clip has ended
        bool value = true;
        bool afterEnd = false; // wait for the clip's end as well
        float fade = 0;        // seconds
    };
    struct State {
        std::string name;
        Ref<Clip> clip;
        float speed = 1;
        List<Step> steps;
    };
    List<std::string> triggers; // flags that fall back once they are used
    List<Step> fromAnywhere;
    List<State> states; // the first one is the start
};

/// The small animator of screens and props. An unknown name is one line in the log.
class Animator : public Component {
public:
    Ref<AnimatorStates> states;
    float speed = 1;

    void SetTrigger(std::string name);
    void ResetTrigger(std::string name);
    void SetFlag(std::string name, bool value);
    bool GetFlag(const std::string& name) const;
    void Play(std::string state, float normalisedTime = 0);
    bool IsIn(std::string_view state) const;
    float NormalisedTime() const;
    void Rebind(); // back to the default pose and the first state
    void Stop();   // stands still until it is told to play or take a step, or its object is shown again
    void Update(float seconds);

    CallbackList<const std::string&> onStateEntered;

    void WhenEnabled() override;
    void WhenDisabled() override;

    ~Animator() override;

private:
    friend void RegisterAnimation();
    /// A clip that shows, with how much it still counts while the next one fades in.
    struct Shown {
        Ref<Clip> clip;
        size_t binding = 0; // of the clip, in `bindings`
        float time = 0, weight = 1;
    };
    static void AdvanceAll(float step); // step 4 of the frame
    const AnimatorStates::State* Current() const;
    int FindState(std::string_view name) const;
    void Enter(int state, float normalisedTime, float fade);
    size_t BindingOf(Clip& clip);
    void TakeSteps();
    bool MayTake(const AnimatorStates::Step& step) const;
    bool KnowsFlag(const std::string& name);
    void Forget();

    PoseMixer mixer;
    std::vector<PoseMixer::Binding> bindings; // kept, so that a clip which comes again takes no memory
    std::vector<std::string> flags;           // that are set
    std::vector<Shown> shown;                 // the present one last
    int state = -1;
    bool stopped = false;
    float fadeSpeed = 0; // per second
};

/// Registers the classes of this folder and puts poses into the frame.
void RegisterAnimation();

}
