#pragma once

#include <map>

#include "battle/world/guide/GuideHelper.h"
#include "engine/scene/Layer.h"
#include "record/types/Property.h"
#include "stages/chapters/StageSpot.h"

namespace engine {
class ScrollView;
}

namespace Orvanta {

// The map of one chapter. It shows how far the player is in each stage, opens the pre-fight window of the one
// that is tapped, and reports swipes.
class SectionUI : public Layer, public GuideHelper {
public:
    using Done = std::function<void()>;

    // A chapter that has just opened keeps its stages as the layout has them, for their unlock.
    static SectionUI* createWithName(int sectionIdx, const std::string& layoutName, bool justUnlocked) {
        return createObject<SectionUI>(sectionIdx, layoutName, justUnlocked);
    }
    // Opens the stages that waited for the team's level, where it is reached.
    static void releaseLevelHeldStages();

    using Layer::init;
    bool init(int sectionIdx, const std::string& layoutName, bool justUnlocked);
    void onEnter() override;
    void update(float dt) override;
    void registerNeedToGuideNode() override;

    // Dresses the stage as its record is now.
    void checkIsUnlock(const std::string& stageName);
    // The same for the stage under the level plate, once the team has that level.
    void checkLevelLockedStage();
    // With a banner.
    void unlockStage(const std::string& stageName);
    // Null when the map lacks it.
    StageSpot* findSpot(const std::string& stageName);
    void moveCurrentStageToCenter();
    void moveStageToCenter(const std::string& stageName);

    // These three call back at once when there is nothing to show. A stage may be named by its record id.
    void unlockStageWithAnimationOfGray(const std::string& recordId, const Done& done);
    void unlockStageWithAnimation(const std::string& recordId, const Done& done);
    void changeStagePassLevelByNameWithAnimation(const std::string& stageName, const Done& done);
    // A banner for one second.
    void showUnlockUI(const std::string& textKey);

    // A node that is held for a second shows its name.
    void onLongPressBegan(const Node& node);
    void onLongPressEnd();
    bool isInLongPress() const { return m_inLongPress; }

    PROPERTY(bool, IsCanbeTouch, true)
    PROPERTY(int, SectionIdx, -1)
    // A swipe asks for the next chapter, 1, or for the one before, -1.
    std::function<void(int step)> m_chapterChangeCallback;

private:
    void addSpot(Node& node, bool justUnlocked);
    void dress(StageSpot& spot, bool justUnlocked);
    void addFirstClearReward(const StageSpot& spot);
    void listenToSwipes();
    void onSwipe(float dx);
    void onStageBtnPressed(StageSpot& spot);
    void openPrefight(const std::string& stageName);
    Vec2 getInnerviewTargetPos(const Vec2& point) const;

    ScrollView* m_scrollView = nullptr;
    std::map<std::string, StageSpot> m_spots;
    // Empty when no stage has the level plate.
    std::string m_levelLockedStage;
    bool m_isSwipeTracking = false;
    // Dramas hear that the map is ready when that has been shown.
    bool m_hasShownUnlock = false;
    std::string m_longPressName;
    float m_longPressTime = 0;
    bool m_inLongPress = false;
};

}  // namespace Orvanta
