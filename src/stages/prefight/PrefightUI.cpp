/*
 * Wraps the stage window in a single shared window that is kept between uses. open and create
 * reuse it for a new stage when it exists, and destroy lets it go. Touch and guide calls are
 * passed to the inner stage window.
 */
#include "stages/prefight/PrefightUI.h"

#include "app/platform/analytics/umengadapter.h"
#include "player/notices/RecordViews.h"
#include "record/GameRecord.h"
#include "record/PlayerScoped.h"
#include "record/StringDefine.h"
#include "record/lendCharacter.h"
#include "stages/prefight/StageInfoUI.h"
#include "stages/prefight/StageVisit.h"

namespace Orvanta {

namespace {

const FollowsRecord<PrefightUI> kFollows([](PrefightUI& window) {
    // The name is copied first because it comes from the visit, which setStage may change while
    // reading it.
    StageInfoUI& stage = *window.getStageWindow();
    stage.setStage(std::string(stage.getVisit().stageName));
});

const PlayerScoped kForget(PrefightUI::destroy);

}  // namespace

PrefightUI* PrefightUI::create(const std::string& stageName) {
    if (m_self) {
        m_self->m_stageWindow->setStage(stageName);
        return m_self;
    }
    m_self = createObject<PrefightUI>(stageName);
    // This reference keeps the window alive after it is closed; destroy gives it back.
    if (m_self) m_self->retain();
    return m_self;
}

PrefightUI* PrefightUI::open(const std::string& stageName, GuideHelper* guide) {
    PrefightUI* window = showWindow(create(stageName));
    if (!window) return nullptr;
    umengadapter::pushPage(StringDefine::FIGHT_PREFIGHT_UI);
    window->setIsChangeRoleIdUI(GameRecord::getInstance()->getIsInChangeRoleIdMode());
    window->attachToGuideParent(guide);
    return window;
}

void PrefightUI::destroy() {
    // The pointer is cleared before the release, so a second call does nothing and create builds a
    // new window.
    if (PrefightUI* window = std::exchange(m_self, nullptr)) window->release();
}

bool PrefightUI::init(const std::string& stageName) {
    m_stageWindow = StageInfoUI::create();
    if (!ModuleUI::init() || !m_stageWindow) return false;
    addChild(m_stageWindow);
    m_stageWindow->setStage(stageName);
    return true;
}

void PrefightUI::enableUItouch(bool isEnabled) {
    m_stageWindow->enableUItouch(isEnabled);
}

void PrefightUI::registerNeedToGuideNode() {
    m_stageWindow->attachToGuideParent(m_parentGuideHelper);
}

void PrefightUI::setIsChangeRoleIdUI(bool isChanging) {
    // False leaves the record as it is.
    if (isChanging) GameRecord::getInstance()->m_changeRoleCharId = lendCharacter("Demo_Girl_by");
}

}  // namespace Orvanta
