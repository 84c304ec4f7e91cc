/*
 * Turns equipment records into rich text with colour, size and picture tags inline. The
 * single-line builders cover power, values, effects and jobs, while `setProgress` joins the whole
 * block for a set from the smaller set helpers. These share one rule: the first effect of a set
 * needs two pieces and each further effect one more. Nothing is stored here; worn pieces are read
 * afresh from the game record on each call.
 */
#include "features/equipment/tooltips/EquipTexts.h"

#include "config/ConfigDataManager.h"
#include "config/LocaleManager.h"
#include "core/base/FindRecord.h"
#include "core/text/TextHelpers.h"
#include "core/text/localizedCaption.h"
#include "core/text/localizedList.h"
#include "features/equipment/EquipLookups.h"
#include "player/rules/RuleNames.h"
#include "record/GameRecord.h"

namespace Orvanta::equip_texts {
namespace {

constexpr char kWornColor[] = "[F_fontColor=255#120#0]";
constexpr char kMissingColor[] = "[F_fontColor=127#127#127]";

// Worn pieces come first, sorted by id because they arrive in a `std::set`; the missing ones
// follow in the order of the set's own list.
std::string pieceNames(const EquipSetInfo& set, const std::set<std::string>& worn) {
    std::vector<std::string> names;
    const auto append = [&](const char* color, const std::string& id) {
        names.push_back(color + localized(ConfigDataManager::getInstance()->getItemDataByName(id)->ItemName));
    };
    for (const std::string& id : worn) append(kWornColor, id);
    for (const std::string& id : set.equips)
        if (!worn.contains(id)) append(kMissingColor, id);
    return localizedList(names);
}

}  // namespace

std::string powerLine(int power) {
    return createStringFromFormat(
        "[picture=UI/Common/UI_Deploy_Power.png scale=0.7][fontSize=18 fontColor=255#160#0]+%d\n", power);
}

std::string valueLine(const std::string& key, int base, int total) {
    if (total < 1) return "";
    // The split is shown only if there is a base and the total exceeds it. For base 100 and total
    // 100 the line reads 100, without a "+0".
    const bool hasBonus = base >= 1 && total > base;
    return createStringFromFormat("[fontColor=255#255#255]%s [fontColor=30#255#0]%d[fontColor=0#255#255]%s\n",
                                  localized(key).c_str(), hasBonus ? base : total,
                                  hasBonus ? ("+" + std::to_string(total - base)).c_str() : "");
}

// Values above 100 carry an offset of 100: 35 gives "35%", and 120 gives "20%". Doubled percent
// signs around the placeholder become single, so "{r} of 50%%" with 120 reads "20% of 50%". A text
// without the placeholder comes back untouched, doubled signs included.
std::string describeEffect(const std::string& description, int value) {
    const std::string placeholder = "{r}";
    const std::size_t place = description.find(placeholder);
    if (place == std::string::npos) return description;
    const auto plain = [](const std::string& text) { return replaceAllStr(text, "%%", "%"); };
    return plain(description.substr(0, place)) + std::to_string(value <= 100 ? value : value - 100) + "%" +
           plain(description.substr(place + placeholder.size()));
}

std::string effectLines(const EquipBaseDataInfo& kind) {
    std::string lines = "[fontColor=230#0#255 fontSize=17]";
    // Ids and values are paired by index, so the shorter list sets the end. An id without a record
    // is left out together with its value.
    for (std::size_t i = 0; i < std::min(kind.BuffIds.size(), kind.BuffProbs.size()); ++i) {
        const SkillEffectInfo* effect =
            findRecord(ConfigDataManager::getInstance()->m_skillEffectInfoMap, kind.BuffIds[i]);
        if (effect) lines += describeEffect(localized(effect->equip_desc), kind.BuffProbs[i]) + "\n";
    }
    return lines;
}

std::string jobNames(const EquipBaseDataInfo& kind) {
    // No jobs at all, or a negative first entry, means that every job may wear it; the check for
    // empty must come before `front`.
    if (kind.CharacterType.empty() || kind.CharacterType.front() < 0) return localized("id_job_all");
    std::vector<std::string> names;
    for (const int job : kind.CharacterType)
        names.push_back(localized("job_" + getJobTypeString(static_cast<JobType>(job))));
    return localizedList(names);
}

std::string jobLine(const EquipBaseDataInfo& kind) {
    return "[fontSize=15]" + localized("id_can_equip:[fontColor=255#0#255]%s", jobNames(kind));
}

// Empty for a part without an icon.
std::string partIcon(const EquipBaseDataInfo& kind) {
    static const std::map<std::string, std::string> kIcons{{"Weapon", "UI_Check_Wq.png"},
                                                           {"Body", "UI_Check_Yf.png"},
                                                           {"Hat", "UI_Check_Tk.png"},
                                                           {"Acc", "UI_Check_Sp.png"}};
    const std::string* icon = findRecord(kIcons, kind.ApartName);
    return icon ? "UI/FuncMenuLayerRes/EquipUI/" + *icon : "";
}

// Pieces without a known kind or a known set are left out, so each list in the result holds at
// least one id. A null character gives an empty map.
std::map<std::string, std::vector<std::string>> wornBySet(const CharacterData* character) {
    std::map<std::string, std::vector<std::string>> worn;
    if (!character) return worn;
    for (const auto& [slot, instanceId] : character->m_saveEquipInstanceIdMap) {
        const EquipBaseDataInfo* kind = findEquipKindOf(instanceId);
        if (kind && findEquipSet(kind->equipSetId)) worn[kind->equipSetId].push_back(kind->id);
    }
    return worn;
}

// A null `equip`, or one with a negative wearer id, falls back to the first role of the normal
// stage.
const CharacterData* wearerOrLeader(const EquipData* equip) {
    GameRecord& record = *GameRecord::getInstance();
    if (equip && equip->m_equipCharInstanceId >= 0)
        return findRecord(record.m_characterDataMap, equip->m_equipCharInstanceId);
    return record.getCurRoleData(StageType::Normal, 0);
}

// The separator passed is a backslash followed by an n, two characters, not a line feed.
std::vector<std::string> setEffects(const EquipSetInfo& set) {
    return splitToStringVector(set.Desc, "\\n");
}

// Derived from the effects, not from the list of pieces: three effects make a set of four.
int setPieceTotal(const EquipSetInfo& set) {
    return static_cast<int>(setEffects(set).size()) + 1;
}

std::string setEffectLines(const EquipSetInfo& set, int wornCount) {
    std::string lines;
    // The number of pieces that the next effect needs. With 3 worn, the effects for 2 and 3 are
    // yellow and the one for 4 is grey.
    int pieces = 2;
    for (const std::string& effect : setEffects(set))
        lines +=
            (wornCount >= pieces++ ? "[D_fontColor=255#255#0]" : kMissingColor) + localized(effect) + "\n";
    return lines;
}

std::string setProgress(const EquipSetInfo& set, const CharacterData* wearer, const SetLook& look) {
    // Copied, since the map is a temporary. A set of which nothing is worn gives an empty list,
    // and so a count of 0.
    const std::vector<std::string> worn = wornBySet(wearer)[set.Id];
    const int count = static_cast<int>(std::min(worn.size(), set.equips.size()));
    // The format begins in the middle of a tag: `titleTag` opens it, and "255#120#0]" supplies the
    // colour and closes it.
    return createStringFromFormat("%s255#120#0]%s(%d/%d)\n", look.titleTag, localized(set.Title).c_str(),
                                  count, setPieceTotal(set)) +
           setEffectLines(set, count) +
           createStringFromFormat(
               "[D_fontSize=6][picture=UI/ShopUI/UI_Check0.png pos=%d,0][D_fontSize=6] \n[D_fontSize=20]",
               look.dividerShift) +
           kWornColor + localizedCaption("id_taozhuang") + pieceNames(set, {worn.begin(), worn.end()});
}

}  // namespace Orvanta::equip_texts
