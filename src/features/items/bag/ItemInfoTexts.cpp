#include "features/items/bag/ItemInfoTexts.h"

#include "config/ConfigDataManager.h"
#include "config/LocaleManager.h"
#include "core/base/FindRecord.h"
#include "core/text/TextHelpers.h"
#include "features/equipment/EquipLookups.h"
#include "features/equipment/tooltips/EquipTexts.h"
#include "features/items/ItemKinds.h"
#include "record/GameRecord.h"

namespace Orvanta::item_texts {
namespace {

const CharacterData* findWearer(EquipData& equip) {
    return findRecord(GameRecord::getInstance()->m_characterDataMap, equip.getEquipCharInstanceId());
}

std::string setLines(EquipData& equip, const EquipBaseDataInfo& kind) {
    const EquipSetInfo* set = findEquipSet(kind.equipSetId);
    if (!set) return "";
    const int total = equip_texts::setPieceTotal(*set);
    const int worn =
        std::min(static_cast<int>(equip_texts::wornBySet(findWearer(equip))[set->Id].size()), total);
    return createStringFromFormat("[fontSize=26 fontColor=255#120#0]%s(%d/%d)\n",
                                  localized(set->Title).c_str(), worn, total) +
           equip_texts::setEffectLines(*set, worn);
}

}  // namespace

std::string wearer(EquipData& equip) {
    const CharacterData* character = findWearer(equip);
    return character ? localized("Equip by %s", localized(character->m_saveTitle)) : localized("unequiped");
}

std::string equipValues(EquipData& equip, const EquipBaseDataInfo& kind) {
    using equip_texts::valueLine;
    return "[fontSize=22]" + localized("id_can_equip:[fontColor=255#0#255]%s", "") + "[fontSize=22]" +
           equip_texts::jobNames(kind) + "\n" + valueLine("Atk", equip.getBaseAtk(&kind), equip.m_atk) +
           valueLine("Skill", equip.getBaseSkill(&kind), equip.m_skill) +
           valueLine("Hp", equip.getBaseHp(&kind), equip.m_hp) +
           valueLine("Def", equip.getBaseDef(&kind), equip.m_def) + setLines(equip, kind);
}

std::string fragmentKind(const FragmentDataInfo& fragment) {
    return localized("[fontColor=90#79#40 outlineSize=0]%s%s", localized(getItemTypeString(fragment.type)),
                     localized("Fragment"));
}

std::string fragmentUse(const FragmentDataInfo& fragment) {
    return localized("LC_SYNTHESIS_DESC", fragment.requiredCount,
                     localized(getItemTypeString(fragment.type)));
}

std::string fragmentProgress(const FragmentDataInfo& fragment) {
    const int owned = GameRecord::getInstance()->getItemInfoItemCount(fragment.id);
    const char* key = owned < fragment.requiredCount ? "id_fg_need_red_%d_%d" : "id_fg_need_green_%d_%d";
    return "[]" + localized(key, owned, fragment.requiredCount);
}

std::string completedRole(const FragmentDataInfo& fragment) {
    std::string text;
    if (const CharacterEntInfo* character = fragment.getRelateCharacterEntInfo())
        text = character->visual.Title;
    if (const PolicyEntInfo* piece = fragment.getRelatePolicyEntInfo()) text = piece->Title;
    if (const AidEntInfo* aid = fragment.getRelateAidEntInfo()) text = aid->visual.Title;
    return text.empty() ? "" : "\n[fontColor=30#255#0]" + localized(text);
}

}  // namespace Orvanta::item_texts
