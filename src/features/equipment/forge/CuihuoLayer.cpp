#include "features/equipment/forge/CuihuoLayer.h"

#include "battle/world/drama/DramaManager.h"
#include "config/LocaleManager.h"
#include "config/tables/ParameterTables.h"
#include "engine/ui/LoadingBar.h"
#include "features/equipment/WindowParts.h"
#include "record/PlayerScoped.h"

namespace Orvanta {
namespace {

constexpr float kFullHeat = 100;

// The tutorial stops the heat once.
bool s_hasPausedForGuide = false;
const PlayerScoped kForget([] { s_hasPausedForGuide = false; });

}  // namespace

bool CuihuoLayer::init() {
    const auto tap = [this] {
        if (m_tapLock.Lock(300)) onCuihuoBtnClicked();
    };
    if (!initWithLayout("UI/FuncMenuLayerRes/ForgeUI/cuihuoLayer.csb",
                        {bind("LoadingBar_1", m_bar), bind("closeBtn", m_closeButton),
                         onTap("closeBtn", [this] { closeIfOnTop(); }),
                         labelledButton("cuihuoBtn", m_button, "id_start", tap)}))
        return false;
    setName("CopperPayLayer");
    m_decSpeed = getFormulaParam("cuihuoDecSpd", 0.1f);
    m_bar->setPercent(m_heatValue);
    scheduleUpdate();
    return true;
}

void CuihuoLayer::update(float) {
    // It goes on running while it leaves the screen.
    if (!isOnTop()) return;
    if (m_state == CuihuoState::Finished) return finish();
    if (m_state == CuihuoState::Heating)
        heat();
    else if (m_state == CuihuoState::Coasting)
        coast();
    m_bar->setPercent(m_heatValue);
}

void CuihuoLayer::registerNeedToGuideNode() {
    registerGuideTarget(*this, m_button, "fireStart");
}

void CuihuoLayer::onCuihuoBtnClicked() {
    if (m_state == CuihuoState::Idle) {
        m_state = CuihuoState::Heating;
        m_accSpeed = getFormulaParam("cuihuoAccSpd", 2);
        _refreshCuihuoBtn();
    } else if (m_state == CuihuoState::Heating || m_state == CuihuoState::GuidePause) {
        m_state = CuihuoState::Coasting;
        m_speed = m_accSpeed;
        _refreshCuihuoBtn();
    }
    finishGuideStep();
}

void CuihuoLayer::setClosable(bool isClosable) {
    m_closeButton->setTouchEnabled(isClosable);
}

void CuihuoLayer::heat() {
    m_heatValue = std::min(m_heatValue + m_accSpeed, kFullHeat);
    if (s_hasPausedForGuide || !DramaManager::getGlobalDramaManager()->isPlayingGuideDrama()) {
        if (m_heatValue >= kFullHeat) m_state = CuihuoState::Finished;
    } else if (m_heatValue >= std::min(getFormulaParam("cuihuoGuidePoint", 80), kFullHeat)) {
        m_state = CuihuoState::GuidePause;
        s_hasPausedForGuide = true;
        sendDramaEvent("fireStart");
    }
}

void CuihuoLayer::coast() {
    m_speed -= m_decSpeed;
    m_heatValue = std::min(m_heatValue + m_speed, kFullHeat);
    if (m_heatValue >= kFullHeat || m_speed <= 0) m_state = CuihuoState::Finished;
}

void CuihuoLayer::finish() {
    unscheduleUpdate();
    sendDramaEvent("fireStop");
    if (m_onFinish) m_onFinish(static_cast<int>(m_heatValue));
}

void CuihuoLayer::_refreshCuihuoBtn() {
    const char* key = m_state == CuihuoState::Idle       ? "id_start"
                      : m_state == CuihuoState::Finished ? "id_forge"
                                                         : "id_stop";
    m_button->setBtnLabelString(localized(key));
}

}  // namespace Orvanta
