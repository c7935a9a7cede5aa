#include <gtest/gtest.h>

#include "engine/Register.h"
#include "engine/content/Content.h"
#include "engine/drawing/Shader.h"
#include "engine/text/Font.h"

namespace {

/// Tests draw with the game's shaders and letters, also those that open no pack or one of their own.
class GameLook : public testing::Environment {
public:
    void SetUp() override {
        Engine::RegisterEngine();
        Engine::Font::SetDefault("LeagueSpartan-Bold.otf");
        Engine::Content::Open("content");
        Engine::Shader::Names();
        Engine::Content::Close();
    }
};

const auto* const gameLook = testing::AddGlobalTestEnvironment(new GameLook);

}
