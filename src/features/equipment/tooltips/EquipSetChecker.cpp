/*
 * Keeps a snapshot of the worn pieces by set and compares it with a fresh one at each change.
 * `resetRole` must come first: without a character, `onChangeEquip` does nothing.
 */
#include "features/equipment/tooltips/EquipSetChecker.h"

#include "core/base/FindRecord.h"
#include "features/equipment/tooltips/EquipSetActiveEffectUI.h"
#include "features/equipment/tooltips/EquipTexts.h"
#include "record/GameRecord.h"

namespace Orvanta {
namespace {

auto findWornBySet(int charInstanceId) {
    return equip_texts::wornBySet(findRecord(GameRecord::getInstance()->m_characterDataMap, charInstanceId));
}

}  // namespace

void EquipSetChecker::resetRole(int charInstanceId) {
    m_wornBySet = findWornBySet(charInstanceId);
    m_pendingSetId.clear();
    m_charInstanceId = charInstanceId;
}

void EquipSetChecker::onChangeEquip(bool showAtOnce) {
    if (m_charInstanceId == -1) return;
    auto before = std::exchange(m_wornBySet, findWornBySet(m_charInstanceId));
    // A set counts as grown from its second piece on: 1 to 2 qualifies, 0 to 1 and 2 to 2 do not.
    // If several grew, the first by id wins.
    const auto grown = std::find_if(m_wornBySet.begin(), m_wornBySet.end(), [&before](const auto& set) {
        return set.second.size() > std::max<std::size_t>(before[set.first].size(), 1);
    });
    m_pendingSetId = grown == m_wornBySet.end() ? "" : grown->first;
    if (showAtOnce) showEffectIfNeed();
}

void EquipSetChecker::showEffectIfNeed() {
    const std::vector<std::string>* worn = findRecord(m_wornBySet, m_pendingSetId);
    if (!worn || worn->size() < 2) return;
    // Taking the id out while passing it on keeps a second call from announcing the same set
    // again.
    ModuleUI::addModuleUI(EquipSetActiveEffectUI::create(std::exchange(m_pendingSetId, ""), *worn));
}

}  // namespace Orvanta
