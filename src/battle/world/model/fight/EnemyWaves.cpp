#include "battle/world/model/fight/EnemyWaves.h"

#include "battle/world/files/EntranceTypes.h"
#include "battle/world/model/BaseWorld.h"

namespace Orvanta {

void EnemyWaves::add(AddEntityParam& param) {
    param.enterParam.activateType = kActivateAtOnce;
    const auto index = static_cast<std::size_t>(std::max(param.queueIdx, 0));
    for (; m_waves.size() <= index; ++m_openedCount) m_waves.emplace_back();
    m_waves[index].push_back(param);
}

void EnemyWaves::dropEmpty() {
    m_openedCount -= static_cast<int>(std::erase_if(m_waves, [](const auto& wave) { return wave.empty(); }));
}

void EnemyWaves::sendAtOnce() {
    for (const AddEntityParam& param : takeNext()) m_world.addEntityByEntityParam(param);
}

void EnemyWaves::sendOneByOne() {
    for (const AddEntityParam& param : takeNext()) m_world.addEntityParamToCache(param);
}

std::vector<AddEntityParam> EnemyWaves::takeNext() {
    if (m_waves.empty()) return {};
    std::vector<AddEntityParam> wave = std::move(m_waves.front());
    m_waves.pop_front();
    return wave;
}

}  // namespace Orvanta
