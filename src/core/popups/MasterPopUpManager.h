#pragma once

#include <optional>
#include <string>
#include <vector>

#include "core/events/EventBus.h"
#include "engine/values/DateTime.h"
#include "engine/values/Json.h"

namespace Brenvik {

class GridManager;

/// Keeps pop-ups that open by themselves from flooding the player. In a short window at the start of a session only a
/// few may open, perhaps only those of a list; after it each one that opened starts a quiet window.
///
/// A value comes from the debug override, else from the remote configuration, else from the default.
class MasterPopUpManager : public Engine::Object {
public:
    using PopUpIds = std::vector<std::string>;

    Engine::Wired<EventBus> eventBus;
    Engine::Wired<GridManager> gridManager;

    virtual void Init();

    /// None when the pop-up may open now, else the reason.
    virtual std::optional<std::string_view> CheckBlockade(const std::string& popUpId);
    /// The owner tells that one opened.
    virtual void OnPopUpOpen(const std::string& popUpId);
    /// Puts candidates into the order of the priority list in force.
    virtual void SortSessionList(PopUpIds& popUpIds);

    virtual bool IsEnabled() const { return isDebugEnabled.value_or(IsDefaultEnabled()); }
    virtual bool IsBlockadeSuspended() const { return isDebugBlockadeSuspended.value_or(false); }
    virtual Engine::TimeSpan StartSessionTimeWindowDuration() const;
    virtual int StartSessionPopUpCountLimit() const;
    virtual const PopUpIds* StartSessionPopUpPriorityList() const;
    virtual Engine::TimeSpan MidSessionTimeWindowDuration() const;
    virtual const PopUpIds* MidSessionPopUpPriorityList() const;

    virtual bool IsStartSessionTimeWindowActive() const;
    int OpenedPopUpCount() const { return openedPopUpCount; }

protected:
    virtual bool IsDefaultEnabled() const { return true; }
    virtual Engine::TimeSpan DefaultStartSessionTimeWindowDuration() const { return Engine::TimeSpan::FromSeconds(45); }
    virtual int DefaultStartSessionPopUpCountLimit() const { return 3; }
    virtual const PopUpIds* DefaultStartSessionPopUpPriorityList() const { return nullptr; }
    virtual Engine::TimeSpan DefaultMidSessionTimeWindowDuration() const { return Engine::TimeSpan::FromSeconds(10); }
    virtual const PopUpIds* DefaultMidSessionPopUpPriorityList() const { return nullptr; }

    virtual void UpdateConfig(const Engine::Json& config);
    virtual void InitDebug();
    virtual void OnNewSession();

    virtual void SortByStartSessionList(PopUpIds& popUpIds);
    virtual void SortByMidSessionList(PopUpIds& popUpIds);
    virtual void SortListByPriority(PopUpIds& ids, const PopUpIds& priorityIds);

    // Both ends count.
    virtual bool IsStartSessionTimeWindow(const Engine::DateTime& time) const;
    virtual bool IsMidSessionTimeWindow(const Engine::DateTime& time) const;
    virtual Engine::TimeSpan GetElapsedStartSessionTimeWindow(const Engine::DateTime& time) const;
    virtual Engine::TimeSpan GetElapsedMidSessionTimeWindow(const Engine::DateTime& time) const;

    std::optional<bool> isDebugEnabled, isDebugBlockadeSuspended;
    std::optional<Engine::TimeSpan> debugStartSessionTimeWindowDuration, debugMidSessionTimeWindowDuration;
    std::optional<int> debugStartSessionPopUpCountLimit;
    int openedPopUpCount = 0; // in this session

private:
    void OnNewSessionEvent(Engine::Value) { OnNewSession(); }
    void OnGridChanged(Engine::Value config);

    struct Config {
        std::optional<Engine::TimeSpan> startSessionTimeWindowDuration, midSessionTimeWindowDuration;
        std::optional<int> startSessionPopUpCountLimit;
        std::optional<PopUpIds> startSessionPopUpPriorityList, midSessionPopUpPriorityList;
    } config;
    Engine::DateTime startSessionTimeWindowStartTime; // UTC
    Engine::DateTime midSessionTimeWindowStartTime;   // the smallest date when no quiet window was started
};

}
