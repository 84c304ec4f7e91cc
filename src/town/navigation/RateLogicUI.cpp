#include "town/navigation/RateLogicUI.h"

#include "app/platform/services/MissingServices.h"
#include "config/LocaleManager.h"
#include "core/labels/TTFLabelHelper.h"
#include "record/GameRecord.h"
#include "town/windows/SharedPopups.h"

namespace Orvanta {

bool RateLogicUI::init() {
    if (!initWithLayout("UI/rateLogicUI/rateLogicUI.csb", {})) return false;
    initBtn("next", localized("nextTime"), [this] { _onNextTimeBtn(); });
    initBtn("feedback", localized("feedback"), [this] { _onFeedbackBtn(); });
    initBtn("rate", localized("rate"), [this] { _onRateBtn(); });
    setInOutMode(InOutType::Top, 0.14f);
    return true;
}

void RateLogicUI::initBtn(const std::string& name, const std::string& text, std::function<void()> action) {
    Node* place = nullptr;
    bindChildren(m_rootNode, {onTap(name + "Btn", std::move(action)), Orvanta::bind(name + "Node", place)});
    if (place) place->addChild(TTFLabelHelper::create(text, 25, TextAlign::center, 0));
}

void RateLogicUI::_onNextTimeBtn() {
    GameRecord& record = *GameRecord::getInstance();
    record.setRateGapCount(record.getRateGapCount() + 1);
    closeWindow();
}

void RateLogicUI::_onRateBtn() {
    rate();
    closeWindow();
}

void RateLogicUI::_onFeedbackBtn() {
    composeFeedbackMail();
    closeWindow();
}

}  // namespace Orvanta
