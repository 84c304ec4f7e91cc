#include "player/notices/RecordViews.h"

#include <map>
#include <typeindex>

#include "core/base/FindRecord.h"
#include "core/lists/FastListview.h"
#include "core/lists/ListRows.h"
#include "core/windows/AlertViewUI.h"
#include "core/windows/StateEnableModuleUI.h"
#include "engine/ui/TextField.h"
#include "player/notices/GlobalObservableCenter.h"
#include "server/transport/AskedUnseen.h"

namespace Orvanta {
namespace {

using Followers = std::map<std::type_index, std::function<void(Node&)>>;

// Filled while the program's objects are built, in any order.
Followers& followers() {
    static Followers followers;
    return followers;
}

std::vector<std::function<void()>>& askers() {
    static std::vector<std::function<void()>> askers;
    return askers;
}

// The player has typed it, and nobody types twice.
bool holdsText(const Node& node) {
    const auto* field = dynamic_cast<const TextField*>(&node);
    return (field && !field->getString().empty()) ||
           std::ranges::any_of(node.getChildren(), [](const auto& child) { return holdsText(*child); });
}

std::vector<ScrollView*> listScrollViews(const Node& node) {
    std::vector<ScrollView*> views;
    for (const auto& child : node.getChildren()) {
        if (auto* view = dynamic_cast<ScrollView*>(child.get())) views.push_back(view);
        const std::vector<ScrollView*> inner = listScrollViews(*child);
        views.insert(views.end(), inner.begin(), inner.end());
    }
    return views;
}

// Some build their rows page by page.
void addPagesUntil(ScrollView& view, const ScrollView& former) {
    auto* list = dynamic_cast<FastListview*>(&view);
    const auto* formerList = dynamic_cast<const FastListview*>(&former);
    if (!list || !formerList) return;
    for (int count = -1; count < list->getItemCount() && list->getItemCount() < formerList->getItemCount();) {
        count = list->getItemCount();
        list->refreshNextPage();
    }
}

void scrollAlike(const Node& former, const Node& anew) {
    const std::vector<ScrollView*> from = listScrollViews(former), to = listScrollViews(anew);
    for (std::size_t i = 0; i < std::min(from.size(), to.size()); ++i) {
        const Vec2 scrolled = getScrolled(*from[i]);
        // What has scrolled itself shows what matters now.
        const bool isAtStart = getScrolled(*to[i]).length() < 1;
        if (from[i]->getName() != to[i]->getName() || scrolled.length() < 1 || !isAtStart) continue;
        addPagesUntil(*to[i], *from[i]);
        setScrolled(*to[i], scrolled);
    }
}

void showOrClose(ModuleUI& window) {
    // An alert's words hold, and somebody may wait for the answer.
    const bool stays = dynamic_cast<AlertViewUI*>(&window) || holdsText(window);
    if (!followRecord(window) && !stays) window.closeWindowAtOnce();
}

}  // namespace

AsksWithRecord::AsksWithRecord(std::function<void()> ask) {
    askers().push_back(std::move(ask));
}

void setRecordFollower(const std::type_info& view, std::function<void(Node&)> follow) {
    followers()[view] = std::move(follow);
}

bool followRecord(Node& part) {
    const auto* redraw = findRecord(followers(), std::type_index(typeid(part)));
    if (redraw) (*redraw)(part);
    return redraw;
}

void replaceWindow(ModuleUI& former, ModuleUI* anew, const std::function<void()>& fill) {
    auto& windows = ModuleUI::s_waitingStack;
    const auto place = std::find(windows.begin(), windows.end(), &former);
    if (!anew || place == windows.end()) return former.closeWindowAtOnce();
    const RefPtr<ModuleUI> held = std::exchange(*place, anew);
    anew->m_isHiddenByNext = former.m_isHiddenByNext;
    anew->m_maskLocalZOrder = former.m_maskLocalZOrder;
    anew->m_finishRemoveCallback = std::exchange(former.m_finishRemoveCallback, nullptr);
    anew->setAllGlobalZOrder(former.getGlobalZOrder());
    if (windows.back().get() != anew) anew->enableUItouch(false);
    // The one above may hide it.
    if (former.isRunning()) {
        const InOutParam way = std::exchange(anew->m_inOutParam, {.type = InOutType::None});
        anew->actionShow();
        anew->m_inOutParam = way;
    }
    if (fill) fill();
    scrollAlike(former, *anew);
    former.removeAfterAction();
}

void announceNewRecord() {
    GlobalObservableCenter& observers = *GlobalObservableCenter::getInstance();
    observers.notifyRecordReloaded();
    observers.notifyRecordMoneyChanged();
    observers.notifyEnergyChanged();
    const AskedUnseen nobodyWaits;
    for (const auto& ask : askers()) ask();
}

void showNewRecord() {
    announceNewRecord();
    const std::deque<RefPtr<ModuleUI>> windows = ModuleUI::s_waitingStack;
    for (auto window = windows.rbegin(); window != windows.rend(); ++window) showOrClose(**window);
    const RefPtr<StateEnableModuleUI> host = ModuleUI::s_parentLayer;
    if (host && !followRecord(*host)) host->reInit();
}

}  // namespace Orvanta
