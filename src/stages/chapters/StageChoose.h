#pragma once

#include "battle/world/guide/GuideHelper.h"
#include "core/base/LockClick.h"
#include "core/windows/StateEnableModuleUI.h"

namespace engine {
class Armature;
class Scene;
class Widget;
}  // namespace engine

namespace Orvanta {

class ChapterRewards;
class ModuleUI;
class SectionUI;
class StarChests;
class UnlockSequence;
enum class SectionDifficulty : int;

// The scene of the main road: the map of one chapter, and the ways to the other chapters and difficulties.
class StageChoose : public StateEnableModuleUI, public GuideHelper {
public:
    // With a negative chapter it shows the newest one, or the one whose last win has opened the next.
    static void jumpToThisScene(int sectionIdx);
    static Scene* createScene(int sectionIdx);
    static StageChoose* create(int sectionIdx) { return createObject<StageChoose>(sectionIdx); }
    // Null while another scene is shown.
    static StageChoose* getInstance() { return s_instance; }

    StageChoose();
    ~StageChoose() override;
    using Layer::init;
    bool init(int sectionIdx);
    void enableLayerTouch() override { setTouchable(true); }
    void disableLayerTouch() override { setTouchable(false); }

    void changeSectionByIdx(int sectionIdx);
    // To a chapter whose first stage is about to open.
    void slideToNewChapter(int sectionIdx);
    void changeSectionDifficulty(SectionDifficulty difficulty);
    // For a tap on the locked stage of this number. Null when no stage is open.
    ModuleUI* showGotoLastUnlockStageUI(int stageNumber);
    // During a slide the one that leaves.
    SectionUI* getMap() const { return m_map; }
    // The map slides, or shows what a win has opened.
    bool isBusy() const;
    void refreshChests();

private:
    struct Arrow {
        Node* picture = nullptr;
        Widget* button = nullptr;
    };

    bool loadLayout();
    void bindDifficulties();
    void addLock();
    void bindArrow(Arrow& arrow, const std::string& name, int step);
    void scheduleFirstSteps();
    void setTouchable(bool isTouchable);
    void onCloseBtnPressed();

    bool isHardOpen() const;
    void chooseNormal();
    void chooseHard();
    void showDifficulty();

    void openChapArm(int sectionIdx);
    void changeSection(int sectionIdx, const std::string& layoutName);
    void endSlide();
    void turnChapter(int step);
    void refreshArrowBtn();

    static inline StageChoose* s_instance = nullptr;

    Node* m_rootNode = nullptr;
    Armature* m_titleScroll = nullptr;
    Widget* m_normalButton = nullptr;
    Widget* m_hardButton = nullptr;
    // Of the chosen one's button; the other stands higher.
    float m_difficultyY = 0;
    Arrow m_leftArrow;
    Arrow m_rightArrow;
    SectionUI* m_map = nullptr;
    // Null but during a slide.
    SectionUI* m_incomingMap = nullptr;
    float m_slideDirection = -1;
    bool m_isNewChapter = false;
    bool m_isTouchable = true;
    LockClick m_swipeLock;
    std::unique_ptr<StarChests> m_chests;
    std::unique_ptr<ChapterRewards> m_rewards;
    std::unique_ptr<UnlockSequence> m_unlocks;
};

}  // namespace Orvanta
