#include <gtest/gtest.h>

#include "engine/Register.h"
#include "engine/content/Content.h"
#include "engine/drawing/Shader.h"

namespace {

/// Tests draw with the game's shaders, also those that open no pack or one of their own.
class GameShaders : public testing::Environment {
public:
    void SetUp() override {
        Engine::RegisterEngine();
        Engine::Content::Open("content");
        Engine::Shader::Names();
        Engine::Content::Close();
    }
};

const auto* const gameShaders = testing::AddGlobalTestEnvironment(new GameShaders);

}
