#pragma once

#include "engine/objects/Component.h"

namespace Brenvik {

/// Changes something over a time, once it is started.
class BaseTween : public Engine::Component {
public:
    enum class Type : int { Forward, Backward };

    float duration = 1; // seconds
    Engine::Callback<> onFinish;

    virtual void StartAnimation(Type type);
    /// From 0 to 1, or back.
    virtual void UpdateProgress(float progress) = 0;
    void EachFrame() override;

    static void Register();

private:
    void Step();

    Type animationType = Type::Forward;
    double startTime = 0;
    bool animate = false;
};

}
