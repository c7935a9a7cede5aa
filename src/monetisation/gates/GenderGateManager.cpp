/*
 * Reports the gender question and its answer to analytics, and passes a given answer to the phone.
 * Answering and skipping both end in CreateUserGenderAnswerEvent, which picks the word for the
 * event.
 */
#include "monetisation/gates/GenderGateManager.h"

#include "core/analytics/BigQueryTracker.h"
#include "core/util/Assert.h"

namespace Brenvik::Velmora {

static const char* AnalyticsWordOf(UserGender gender) {
    switch (gender) {
    case UserGender::None:
        return "x";
    case UserGender::Male:
        return "male";
    case UserGender::Female:
        return "female";
    }
    // Reached by a number cast to UserGender that is none of the three, as the cases above all
    // return.
    throw Engine::ArgumentOutOfRangeError("Unknown gender");
}

void GenderGateManager::OnShow() { bqTracker->CreateBuilder("app-features", "gender-question", true)->Add(); }

void GenderGateManager::ApplyUserGender(UserGender gender) {
    gatePlugin->SetUserGender(gender);
    CreateUserGenderAnswerEvent(gender, false);
}

void GenderGateManager::CreateUserGenderAnswerEvent(UserGender gender, bool skipped) {
    Assert::IsTrue(!skipped || gender == UserGender::None, "If gender selection was skipped, user gender must be None");
    // Skipping and choosing None stay apart in analytics: the first is sent as back, the second as
    // x.
    const char* answer = skipped ? "back" : AnalyticsWordOf(gender);
    bqTracker->CreateBuilder("app-features", "gender-answer", true)->SetP1(answer).Add();
}

}
