/*
 * Holds the one AgentManager and creates the base class, which has no plug-ins, on first use
 * unless setInstance supplied another.
 */
#include "app/platform/channels/AnySdk.h"

namespace anysdk::framework {
namespace {

std::unique_ptr<AgentManager> s_manager;

}  // namespace

AgentManager& AgentManager::getInstance() {
    if (!s_manager) s_manager = std::make_unique<AgentManager>();
    return *s_manager;
}

void AgentManager::setInstance(std::unique_ptr<AgentManager> manager) {
    s_manager = std::move(manager);
}

}  // namespace anysdk::framework
