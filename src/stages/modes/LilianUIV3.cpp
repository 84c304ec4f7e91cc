#include "stages/modes/LilianUIV3.h"

#include "config/LocaleManager.h"
#include "core/labels/OrvantaRichLabel.h"
#include "engine/ui/CheckBox.h"
#include "engine/ui/ListView.h"
#include "modes/pve/ModePage.h"
#include "player/notices/RecordViews.h"
#include "server/ServerSession.h"
#include "stages/modes/LilianItemNode.h"

namespace Orvanta {
namespace {

const FollowsRecord<LilianUIV3> kFollows(&LilianUIV3::followRecord);

}  // namespace

bool LilianUIV3::init() {
    const auto close = [this] {
        if (closeListener) closeListener(this);
    };
    if (!initWithLayout("UI/GroupPveUI/ShiLianLayerV3.csb",
                        {coverScreen("fill-bg"), onTap("totalInfoNode/closeBtn", close)}))
        return false;
    buildTab(0, TrialMode::kCoin);
    buildTab(1, TrialMode::kExp);
    refreshEnterTimes();
    switchTo(0);
    return true;
}

void LilianUIV3::onEnter() {
    ObservesOnStage::onEnter();
    ServerSession::refreshCurCoinRaidTimes();
    ServerSession::refreshCurExpRaidTimes();
}

void LilianUIV3::OBS_enterTimesChanged() {
    refreshEnterTimes();
    for (const Tab& tab : m_tabs)
        for (LilianItemNode* slot : tab.slots) slot->refreshBtns();
}

void LilianUIV3::switchTo(int tab) {
    m_tabButtons.checkAndLock(tab);
    for (const Tab& each : m_tabs) each.page->setVisible(&each == &m_tabs[tab]);
}

void LilianUIV3::buildTab(int index, const TrialMode& mode) {
    Tab& tab = m_tabs[index];
    tab.mode = &mode;
    const std::string number = std::to_string(index + 1);
    const std::string page = "totalInfoNode/tabs/" + number;
    ListView* list = nullptr;
    bindChildren(m_rootNode, {Orvanta::bind("totalInfoNode/tab-" + number + "-checkbox", tab.checkBox),
                              Orvanta::bind(page, tab.page), Orvanta::bind(page + "/itemList", list),
                              Orvanta::bind(page + "/left-count-richlabel", tab.entriesLabel)});
    m_tabButtons.add(tab.checkBox, [this, index] { switchTo(index); });
    for (int i = 0; i < TrialMode::kSlots; ++i) {
        LilianItemNode* slot = LilianItemNode::create(mode, i);
        if (!slot) continue;
        slot->m_refreshCallback = [this, &tab] { onNeedRefresh(tab); };
        list->pushBackCustomItem(slot);
        tab.slots.push_back(slot);
    }
}

void LilianUIV3::followRecord() {
    for (const Tab& tab : m_tabs)
        for (LilianItemNode* slot : tab.slots) slot->refresh();
    refreshEnterTimes();
}

void LilianUIV3::onNeedRefresh(const Tab& tab) {
    for (LilianItemNode* slot : tab.slots) slot->refresh();
    refreshEnterTimes();
    if (tab.mode == &TrialMode::kExp && m_refreshListener) m_refreshListener();
}

void LilianUIV3::refreshEnterTimes() {
    for (const Tab& tab : m_tabs) {
        const int left = tab.mode->entriesLeft();
        const std::string count =
            localized(left < 1 ? "id_red_ci_%d_%d" : "id_green_ci_%d_%d", left, tab.mode->entriesPerDay());
        tab.entriesLabel->setString(localized("id_todayLeftTimes_%s", count));
    }
}

}  // namespace Orvanta
