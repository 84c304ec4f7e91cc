#pragma once

#include "battle/world/guide/GuideHelper.h"
#include "engine/scene/Layer.h"

namespace Orvanta {

class ButtonWithLabel;
class CheckBoxWithLabel;
struct StageRecordInfo;

// The window of a paused battle: go on or leave. For chapter stages it also shows the stage's goals.
class PauseLayer : public Layer, public GuideHelper {
public:
    enum class Form { full, simple };

    static PauseLayer* create(Form form) { return createObject<PauseLayer>(form); }
    using Layer::init;
    bool init(Form form);

    // With the goals as they stand now.
    void showWithAni();
    void registerNeedToGuideNode() override;
    // All but the backdrop.
    void _setAllChildrenVisible(bool isVisible);

    bool onTouchBegan(Touch*, Event*) override { return true; }

private:
    void initFullForm();
    void initSimpleForm();
    void addButtons(const char* resumeName, const char* exitName, const std::function<void()>& exit);
    void _checkMission();
    // How many there are.
    int showGoals(StageRecordInfo& stage);
    void onResumeBtnClicked();

    Node* m_rootNode = nullptr;
    std::vector<CheckBoxWithLabel*> m_goalCheckBoxes;
    ButtonWithLabel* m_resumeBtn = nullptr;
    ButtonWithLabel* m_exitBtn = nullptr;
};

bool isUseSimplePauseUI();
bool isHaveExitBtn();

}  // namespace Orvanta
