/*
 * Answers a step's condition from the game as it is at the call, and tells what was found beside
 * the answer. Check goes by the first word: state, text, button and hand come to a verdict of
 * their own, while balance, stored and report fetch a text that Compare holds against the
 * remaining words. Figures therefore travel as text and are parsed only for the relations of
 * order.
 */
#include "Conditions.h"

#include "Screen.h"
#include "engine/program/Report.h"
#include "engine/storage/Preferences.h"
#include "engine/values/Numbers.h"

namespace Journey {
namespace {

using namespace Engine;

/// The words behind the condition's subject: a value, or an operator and a value.
Verdict Compare(const std::string& found, const Step& condition) {
    // "balance coins 50" has three words and means "=", with the value at 2. "balance coins >= 50"
    // has four, with the relation at 2 and the value at 3.
    const size_t last = condition.words.size() > 3 ? 3 : 2;
    const std::string& wanted = condition.Word(last);
    const std::string relation = last == 3 ? condition.Word(2) : "=";
    const std::string told = "it is \"" + found + "\"";
    // Compares text, so "50" and "50.0" differ here.
    if (relation == "=") return {found == wanted, told};
    if (relation == "has") return {found.find(wanted) != std::string::npos, told};

    const double limit = condition.Number(last);
    // Text that is no number becomes NaN, for which all four relations below are false: the
    // condition fails, but nothing is thrown.
    const double value = ParseDouble(found).value_or(std::nan(""));
    if (relation == "<") return {value < limit, told};
    if (relation == "<=") return {value <= limit, told};
    if (relation == ">") return {value > limit, told};
    if (relation == ">=") return {value >= limit, told};
    throw Failure("\"" + relation + "\" is none of = < <= > >= has");
}

// Reads with the defaults 0 and 1, which agree only if a number of that kind is stored. A key that
// isn't stored at all falls through to the text.
std::string StoredText(const std::string& key) {
    // A key reads as the default under every kind but its own.
    if (Preferences::GetInt(key, 0) == Preferences::GetInt(key, 1)) return std::to_string(Preferences::GetInt(key));
    if (Preferences::GetFloat(key, 0) == Preferences::GetFloat(key, 1))
        return Json(Preferences::GetFloat(key)).AsText();
    return Preferences::GetText(key);
}

/// "run.distance" is the member "distance" of the report's "run".
std::string FigureText(std::string_view path) {
    // Without a dot, substr(0, npos) is the whole path and the loop is skipped. "a.b.c" is looked
    // up as a, then b in it, then c in that.
    size_t dot = path.find('.');
    Json figure = Report::Figure(path.substr(0, dot));
    while (dot != path.npos) {
        path.remove_prefix(dot + 1);
        dot = path.find('.');
        figure = figure[path.substr(0, dot)];
    }
    return figure.IsArray() || figure.IsObject() ? figure.ToText() : figure.AsText();
}

Verdict CheckState(const std::string& name) {
    const auto open = Report::Figure("states").Items();
    const std::string top = open.empty() ? "none" : open.back().AsText();
    return {top == name, "the state is " + top};
}

Verdict CheckText(const std::string& wanted) {
    Verdict verdict{false, "the screen says"};
    for (const std::string& text : Screen::Texts()) {
        verdict.holds |= text.find(wanted) != std::string::npos;
        verdict.found += " " + QuoteJson(text);
    }
    return verdict;
}

Verdict CheckButton(const std::string& name) {
    Verdict verdict{false, "there is no such button"};
    // Several buttons can share a name, and one that can be tapped is enough. If none can, the
    // verdict tells the problem of the last one.
    for (const Screen::Button& button : Screen::Buttons()) {
        if (!button.HasName(name)) continue;
        if (button.problem.empty()) return {true, button.path + " can be tapped"};
        verdict.found = button.path + ": " + button.problem;
    }
    return verdict;
}

Verdict CheckHand(const std::string& name) {
    const auto button = Screen::ButtonUnderHand();
    if (!button) return {false, "no hand points at a button"};
    return {button->HasName(name) && button->problem.empty(), "the hand is on " + button->path + " " + button->problem};
}

}

Verdict Check(const Step& condition) {
    const std::string& kind = condition.Verb();
    if (kind == "not") {
        // Checks the condition behind "not" and turns only the answer round, so the message still
        // tells what was really found.
        const Verdict opposite = Check(condition.From(1));
        return {!opposite.holds, opposite.found};
    }
    if (kind == "state") return CheckState(condition.Word(1));
    if (kind == "text") return CheckText(condition.Word(1));
    if (kind == "button") return CheckButton(condition.Word(1));
    if (kind == "hand") return CheckHand(condition.Word(1));
    if (kind == "balance") return Compare(FigureText("balances." + condition.Word(1)), condition);
    if (kind == "stored") return Compare(StoredText(condition.Word(1)), condition);
    if (kind == "report") return Compare(FigureText(condition.Word(1)), condition);
    throw Failure("\"" + kind + "\" is no condition; docs/journeys.md lists them");
}

}
