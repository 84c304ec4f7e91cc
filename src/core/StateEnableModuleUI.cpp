#include "core/StateEnableModuleUI.h"

#include "core/ModuleUI.h"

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
