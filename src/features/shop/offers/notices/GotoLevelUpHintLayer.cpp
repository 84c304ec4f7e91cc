#include "features/shop/offers/notices/GotoLevelUpHintLayer.h"

#include "record/GameRecord.h"

namespace Orvanta {

bool GotoLevelUpHintLayer::init() {
    const auto way = [this](const char* button, const std::function<void()>& action) {
        return onTap(button, [this, &action] {
            if (!isOnTop()) return;
            const RefPtr<GotoLevelUpHintLayer> held(this);
            closeWindowAtOnce();
            if (action) action();
        });
    };
    return initNotice("UI/ReverseLinkRes/GotoLevelUpLayer.csb", {
                                                                    way("juqinBtn", onStory),
                                                                    way("lilianBtn", onTrial),
                                                                    way("chuangdangBtn", onAdventure),
                                                                    bind("lilianBtn", m_trialBtn),
                                                                });
}

void GotoLevelUpHintLayer::disableLilianIfNeed() {
    m_trialBtn->setVisible(GameRecord::getInstance()->getFuncIsUnlock(FuncUIType::SpecialRaid));
}

}  // namespace Orvanta
