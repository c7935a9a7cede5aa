#include "engine/base/Log.h"

namespace {

/// What one test has logged on purpose is no error of the next.
class ForgottenErrors : public testing::EmptyTestEventListener {
    void OnTestStart(const testing::TestInfo&) override { Engine::Log::ForgetErrors(); }
};

const bool areForgotten = [] {
    testing::UnitTest::GetInstance()->listeners().Append(new ForgottenErrors);
    return true;
}();

}
