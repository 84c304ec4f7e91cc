#pragma once

#include <functional>
#include <string>
#include <vector>

#include "core/layout/ChildBinder.h"
#include "features/activities/activities/ActivityRef.h"

namespace engine {
class Armature;
}

namespace Orvanta {

class ModuleUI;

// Base of what the activity window shows of one activity. A tab is laid out from its lower left corner, 700
// wide and 452 high; 350 high when the window shows period and description above it.
class ActivityTab : public Node {
public:
    using Node::init;
    virtual bool init(const ActivityInfo* activity) = 0;

    // While it is busy the window stays on it.
    virtual bool lockUI() const { return false; }
    // It has become the tab that shows.
    virtual void switchTo() { refresh(); }
    virtual void refresh() {}
    // The end of each claim of its activity.
    virtual void onClaimed(int /*step*/, bool /*isOk*/, const std::string& /*text*/) {}
    // Else it stays with a new record, with what the player has typed.
    virtual bool showsRecord() const { return true; }
    virtual bool isShowAttachInfo() const { return true; }
    virtual bool isTrailer() const { return false; }
    virtual bool isInTrailer() const { return false; }

    void setOwner(ModuleUI* window) { m_owner = window; }
    void onExit() override;

protected:
    bool initWithLayout(const ActivityInfo* activity, const std::string& file,
                        const std::vector<ChildBinding>& children = {});
    // Changes children of the layout, and keeps what they add in front.
    void redraw(const std::vector<ChildBinding>& changes);
    // Nothing while the tab's last claim is under way.
    void claim(int step);
    // For a current step that is reached by winning stages; the window opens on this tab again afterwards.
    void claimOrGoToStages();
    // Shows the step's rewards or the refusal, and lets the next claim through.
    void endClaim(int step, bool isOk, const std::string& text);
    // Once the movement has ended, the next one begins, or the tab goes with a new record.
    void tellAfter(Armature& armature, const std::string& movement, std::function<void()> tell);
    // Calls now and then once a second, until the activity is over.
    void countDown(const std::function<void(const std::string& timeLeft)>& show);

    ActivityRef m_activity;
    Node* m_rootNode = nullptr;
    ModuleUI* m_owner = nullptr;
    bool m_isReady = true;

private:
    std::function<void()> m_tell;
};

}  // namespace Orvanta
