#include "core/player/RecordViews.h"

#include "core/player/GlobalObservableCenter.h"
#include "core/windows/AlertViewUI.h"
#include "core/windows/StateEnableModuleUI.h"

namespace Orvanta {
namespace {

void showOrClose(ModuleUI& window) {
    if (auto* view = dynamic_cast<IRecordView*>(&window)) return view->onNewRecord();
    // An alert's words hold, and somebody may wait for the answer.
    if (!dynamic_cast<AlertViewUI*>(&window)) window.closeWindowAtOnce();
}

}  // namespace

void announceNewRecord() {
    GlobalObservableCenter& observers = *GlobalObservableCenter::getInstance();
    observers.notifyRecordReloaded();
    observers.notifyRecordMoneyChanged();
    observers.notifyEnergyChanged();
}

void showNewRecord() {
    announceNewRecord();
    const std::deque<RefPtr<ModuleUI>> windows = ModuleUI::s_waitingStack;
    for (auto window = windows.rbegin(); window != windows.rend(); ++window) showOrClose(**window);
    const RefPtr<StateEnableModuleUI> host = ModuleUI::s_parentLayer;
    if (auto* view = dynamic_cast<IRecordView*>(host.get()))
        view->onNewRecord();
    else if (host)
        host->reInit();
}

}  // namespace Orvanta
