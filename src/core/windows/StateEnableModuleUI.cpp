#include "core/windows/StateEnableModuleUI.h"

#include "core/windows/ModuleUI.h"

namespace Orvanta {

// The next scene has usually taken over before.
StateEnableModuleUI::~StateEnableModuleUI() {
    if (ModuleUI::s_parentLayer == this) ModuleUI::setParentLayer(nullptr);
}

void StateEnableModuleUI::onStoreEnd() {
    if (const auto callback = std::exchange(m_storeEndCallback, nullptr)) callback();
}

void StateEnableModuleUI::clearNotUsedModuleUI(float) {
    ModuleUI::cleanNotUsedUI();
}

}  // namespace Orvanta
