#pragma once

#include <deque>
#include <functional>
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "battle/world/drama/DramaWaitLayer.h"

namespace Orvanta {

class DramaCommand;
class GuideHelper;
struct DramaLogicData;

enum class WaittingForPrefix { None = 0, TalkBubble = 1 };

// Plays the dramas and tutorials of every scene, one at a time, and brings the player's presses, events and
// choices to the command that waits for them.
class DramaManager {
public:
    struct StartParams {
        std::string fileName;
        bool isGrabUserEvent = false;
    };

    static DramaManager* getGlobalDramaManager();

    DramaManager();
    ~DramaManager();

    // Plays it now, or after those that play and wait. A missing file is not played. With `isGrabUserEvent`
    // the events that come while it plays are told again to the next drama.
    void startPlayWorldDrama(const std::string& fileName, bool isGrabUserEvent = false);
    void addLaterDrama(StartParams params) { m_laterDramas.push_back(std::move(params)); }
    // Ends the drama and starts the next that waits.
    void stopPlayWorldDrama();
    void update(float dt);
    // Drops the commands of the drama; those dramas that wait stay.
    void clear();
    // Forgets all that a former player's dramas have left, but for the one that plays.
    void resetLoginState();

    // Appends the commands of a file.
    void initDramaData(const char* fileName);
    void addDramaData(const DramaLogicData& data);
    void skipCurDrama();
    void setIsCanSkip(bool canSkip);
    // Fast forward, for good.
    void setPass();

    bool isDramaPlaying() const { return m_isDramaPlaying; }
    bool isPlayingGuideDrama() const { return m_isPlayingGuideDrama; }
    bool hasMoreCommand() const { return !m_commands.empty(); }
    bool isFrontCommandSwallowedTouch() const;
    const std::string& getCurDramaName() const { return m_curDramaName; }

    void onUserPress();
    void onUserEvent(const std::string& event);
    void onChoose(int index);
    void onAChoose() { stopPlayWorldDrama(); }
    void onBChoose() { stopPlayWorldDrama(); }

    void setDramaEvent(const std::string& name) { m_dramaEvents[name] = true; }
    bool getDramaEvent(const std::string& name) const;
    void removeDramaEvent(const std::string& name) { m_dramaEvents.erase(name); }

    // Swallows all touches from the start of a drama to its first command.
    void showWaitUI();
    void removeWaitUI();
    DramaWaitLayer& commandWaitLayer() { return m_commandWaitLayer; }

    void setIsInGuideUseItem(bool value) { m_isInGuideUseItem = value; }
    void setIsIngoreWaitUISwallowed(bool value) { m_isIngoreWaitUISwallowed = value; }
    void setIsEnableAI(bool value) { m_isEnableAI = value; }
    void setStartUnlockAllTouch(bool value) { m_isStartUnlockAllTouch = value; }
    void setIsLockAllTouch(bool value) { m_isLockAllTouch = value; }
    void setWaittingForPrefix(WaittingForPrefix what) { m_waittingForPrefix = what; }

    // The tips stay in sight under the movie cover.
    bool m_isInGuideUseItem = false;
    // Touches go through the wait layer of a command.
    bool m_isIngoreWaitUISwallowed = false;
    // The AI runs although a drama plays.
    bool m_isEnableAI = false;
    // A double plays the player's part.
    bool m_isMovieMainPlayerMode = false;
    bool m_isPauseUpdate = false;
    bool m_isWaitUIShown = false;
    // The player couldn't follow the last step. Until another shows he is free to do something else.
    bool m_isStepLeftOut = false;
    WaittingForPrefix m_waittingForPrefix = WaittingForPrefix::None;
    // Of the window that the next tutorial explains; a helper that goes clears it.
    GuideHelper* m_curGuideHelper = nullptr;
    // Runs at the stop of every drama from now on: it must not hold a bare pointer to a window.
    std::function<void()> m_dramaEndCallback;

private:
    static constexpr float kAutoPressSeconds = 100;

    void queueBehindCurrent(const StartParams& params);
    void prepareStage(const std::string& fileName);
    void releaseStage();
    void endStageScript();
    void startPlayLaterDrama();
    void _driveGrabDramaUserEvent(const std::vector<std::string>& events);
    bool _isFirstPassStageForDramaCheck() const;
    void fadeOver(const std::deque<std::shared_ptr<DramaCommand>>& skipped);
    void runCommands(float dt);
    void updateAutoPress(float dt);
    // Shared with the caller: what a command does may end the drama.
    std::shared_ptr<DramaCommand> frontCommand() const;

    std::deque<std::shared_ptr<DramaCommand>> m_commands;
    std::deque<StartParams> m_laterDramas;
    std::string m_curDramaName;
    int m_curCommandIndex = 0;
    bool m_isDramaPlaying = false;
    bool m_isPlayingGuideDrama = false;
    bool m_isPass = false;
    bool m_isStopWhenEmpty = false;
    bool m_isCanSkip = false;
    bool m_isTwiceFile = false;

    std::map<std::string, bool> m_dramaEvents;
    std::vector<std::string> m_grabbedUserEvents;
    // The one event that is held back while `m_isLockAllTouch` holds.
    std::string m_pendingUserEvent;
    bool m_isGrabUserEvent = false;
    bool m_isLockAllTouch = false;
    bool m_isStartUnlockAllTouch = false;
    unsigned m_replayedEventCount = 0;
    DramaWaitLayer m_startWaitLayer;
    DramaWaitLayer m_commandWaitLayer;

    float m_autoPressCountdown = kAutoPressSeconds;
    bool m_isAutoPressArmed = true;
};

}  // namespace Orvanta
