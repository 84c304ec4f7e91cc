/*
 * Holds the story page in a scene of its own, and can open it straight at one character's stage.
 * init clears the open windows and then makes this layer their parent, so the pre-fight window
 * opened afterwards belongs to the new scene.
 */
#include "modes/pve/story/RoleHistoryMainScene.h"

#include "core/layout/NodeHelpers.h"
#include "core/windows/ModuleUI.h"
#include "modes/pve/PveMainScene.h"
#include "modes/pve/story/StoryPage.h"
#include "record/GameRecord.h"
#include "stages/session/OVTransitionFade.h"

namespace Orvanta {

void RoleHistoryMainScene::jumpToThisScene() {
    PveMainScene::jumpToThisScene(PVE_LIEZHUAN_TAB);
}

void RoleHistoryMainScene::jumpToThisSceneAndShowStagePrefight(int charInstanceId, int stageIndex) {
    RoleHistoryMainScene* layer = create();
    if (!layer) return;
    // The scene is made before the character is looked up, so an unknown character still leads to
    // the page, just without a stage opened. The character must be shown before its stage is
    // opened by index.
    Scene* scene = sceneOf(layer);
    if (Director::instance().runningScene() &&
        GameRecord::getInstance()->m_characterDataMap.contains(charInstanceId)) {
        layer->m_page->showCharacter(charInstanceId);
        layer->m_page->openStage(stageIndex);
    }
    fadeToScene(scene);
}

bool RoleHistoryMainScene::init() {
    if (!StateEnableModuleUI::init()) return false;
    inheritGlobalZOrder(kWindowZOrder);
    m_page = StoryPage::create(StoryPage::Form::scene, this);
    if (!m_page) return false;
    addChild(m_page);
    attachGuideLayer(this);
    ModuleUI::clearAllWindow();
    ModuleUI::setParentLayer(this);
    return true;
}

}  // namespace Orvanta
