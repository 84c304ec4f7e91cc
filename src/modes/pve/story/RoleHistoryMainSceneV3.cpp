/*
 * Holds the story page as a tab and keeps it current. Entering the stage asks the server for the
 * entry counts, and the notice of their change redraws the stage list alone, while a change of the
 * record refreshes the whole page.
 */
#include "modes/pve/story/RoleHistoryMainSceneV3.h"

#include "modes/pve/story/StoryPage.h"
#include "player/notices/RecordViews.h"
#include "server/ServerSession.h"

namespace Orvanta {

namespace {

const FollowsRecord<RoleHistoryMainSceneV3> kFollows(&RoleHistoryMainSceneV3::followRecord);

}  // namespace

bool RoleHistoryMainSceneV3::init() {
    if (!Node::init()) return false;
    m_page = StoryPage::create(StoryPage::Form::tab, this);
    if (!m_page) return false;
    addChild(m_page);
    attachGuideLayer(this);
    return true;
}

void RoleHistoryMainSceneV3::onEnter() {
    ObservesOnStage::onEnter();
    ServerSession::refreshCurHistoryStageEnterTimes();
}

void RoleHistoryMainSceneV3::followRecord() {
    m_page->refresh();
}

void RoleHistoryMainSceneV3::OBS_enterTimesChanged() {
    m_page->refreshStageListview();
}

}  // namespace Orvanta
