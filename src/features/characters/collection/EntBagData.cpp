/*
 * Turns an entry of the collection, a kind with a config id, an instance id or both, into the data
 * that icons and the info window show. find looks up the player's own instance; the getters then
 * give its record and its config, or null where the kind does not match. getIconViewData collects
 * the basics, and getInfoViewData builds on them with texts, fragments and bonuses. Entries that
 * are not owned are shown too, with the values of the config.
 */
#include "features/characters/collection/EntBagData.h"

#include <algorithm>

#include "config/ConfigDataManager.h"
#include "core/base/FindRecord.h"
#include "core/text/TextHelpers.h"
#include "features/characters/growth/CollectPropMgr.h"
#include "player/items/ItemBoxWithText.h"
#include "record/GameRecord.h"
#include "record/OwnedEntities.h"
#include "record/types/AidEntData.h"
#include "record/types/PolicyEntData.h"

namespace Orvanta {

namespace {

ConfigDataManager& config() {
    return *ConfigDataManager::getInstance();
}

GameRecord& record() {
    return *GameRecord::getInstance();
}

// -1 stands for not owned; callers test for an id of at least 0.
int instanceIdOf(const auto* owned) {
    return owned ? owned->m_saveInstanceId : -1;
}

// An entry may name only the owned one.
std::string infoIdOf(const EntBagData& entry, const auto* owned) {
    // The entry's own id comes first, even if the owned one has another.
    return entry.m_infoId.empty() && owned ? owned->m_infoId : entry.m_infoId;
}

// A template, because formation entities keep these texts directly in their config, while aids and
// characters keep them in its visual part.
void takeTexts(EntBagInfoViewData& view, const auto& texts) {
    view.m_title = texts.Title;
    view.m_desc = texts.Desc;
    view.m_intro = texts.Intro;
}

// One that belongs to a character speaks of that character.
void takeOwnersIntro(EntBagInfoViewData& view, const auto* owned) {
    // A related id of 0 means that it belongs to nobody. If the owner or his config is not found,
    // its own intro stays.
    if (!owned || owned->m_saveRelatedInstanceId == 0) return;
    const CharacterData* owner = findRecord(record().m_characterDataMap, owned->m_saveRelatedInstanceId);
    const CharacterEntInfo* info = owner ? config().getCharacterEntInfoById(owner->m_infoId) : nullptr;
    if (info) view.m_intro = info->visual.Intro;
}

void takeFragments(EntBagInfoViewData& view, const std::string& infoId) {
    view.m_fragmentId = getFragmentIdOf(infoId);
    view.m_fragmentOwned = record().getItemInfoItemCount(view.m_fragmentId);
    const FragmentDataInfo* fragment = config().getFragmentInfoByName(view.m_fragmentId);
    view.m_hasFragmentInfo = fragment != nullptr;
    // Without a fragment config the need is 0, which the recruit window takes as not recruitable.
    view.m_fragmentNeeded = fragment ? fragment->requiredCount : 0;
}

void takeCollectAdds(EntBagInfoViewData& view, const std::string& infoId) {
    // Reads the star level from the view, so the icon data must be in place first.
    const CharPropsData adds = CollectPropMgr::getInstance()->calcProps(infoId, view.m_starLevel);
    view.m_collectAdds = {adds.atk, adds.def, adds.hp, adds.skill};
}

}  // namespace

// Chooses the colour in three ways: an owned character by its advance level, one not owned by
// level 0, and aids and formation entities by rarity.
void EntBagIconViewData::updateToIcon(ItemBoxWithText* box) const {
    if (!box) return;
    box->setStarNum(m_starLevel);
    box->setIconWithFile(avatar2AvatarSmall(m_headIcon));
    // Clears the mark that a reused box may still carry.
    box->setIsEquiped(false);
    if (m_charInfo && m_charData)
        box->setCharAdvanceLev(*m_charData);
    else
        box->setColorLevelByRarity(m_charInfo ? 0 : m_rarity);
}

int EntBagInfoViewData::getFragmentsForNextStep() const {
    if (!m_owned) return m_fragmentNeeded;
    // The level is capped one below the highest, so a character with all stars still gets the
    // price of the last step instead of asking for a level beyond it.
    return config().getEntUpgradeStarLevelFragmentCountByLevel(std::min(m_starLevel, kMaxStarLevel - 1));
}

// An instance is looked for only in the map of the given kind; other kinds keep the default
// instance id.
EntBagData EntBagData::find(ItemType type, const std::string& infoId) {
    EntBagData entry{.m_type = type, .m_infoId = infoId};
    if (type == ItemType::PlayRole) entry.m_instanceId = instanceIdOf(findOwnedCharacter(infoId));
    if (type == ItemType::AidRole) entry.m_instanceId = instanceIdOf(findOwnedAid(infoId));
    if (type == ItemType::PolicyRole) entry.m_instanceId = instanceIdOf(findOwnedPolicyEnt(infoId));
    return entry;
}

const CharacterData* EntBagData::getCharEntData() const {
    // The kind is checked first because each kind has its own map, and the same number may stand
    // for something else in another.
    return m_type == ItemType::PlayRole ? findRecord(record().m_characterDataMap, m_instanceId) : nullptr;
}

const AidEntData* EntBagData::getAidEntData() const {
    return m_type == ItemType::AidRole ? findRecord(record().m_aidEntDataMap, m_instanceId) : nullptr;
}

const PolicyEntData* EntBagData::getPolicyEntData() const {
    return m_type == ItemType::PolicyRole ? record().getPolicyEntDataByInstanceId(m_instanceId) : nullptr;
}

const CharacterEntInfo* EntBagData::getCharEntInfo() const {
    if (m_type != ItemType::PlayRole) return nullptr;
    return config().getCharacterEntInfoById(infoIdOf(*this, getCharEntData()));
}

const AidEntInfo* EntBagData::getAidEntInfo() const {
    if (m_type != ItemType::AidRole) return nullptr;
    return config().getAidEntInfoById(infoIdOf(*this, getAidEntData()));
}

const PolicyEntInfo* EntBagData::getPolicyEntInfo() const {
    if (m_type != ItemType::PolicyRole) return nullptr;
    return config().getPolicyEntInfoById(infoIdOf(*this, getPolicyEntData()));
}

EntBagIconViewData EntBagData::getIconViewData() const {
    // The info getters return null for another kind, so these tests also choose the kind. Without
    // an instance the star level falls back to the config's base.
    if (const AidEntInfo* info = getAidEntInfo()) {
        const AidEntData* aid = getAidEntData();
        return {info->Rarity, aid ? aid->m_starLevel : info->BaseStarLevel, info->visual.HeadIcon,
                aid != nullptr};
    }
    if (const PolicyEntInfo* info = getPolicyEntInfo()) {
        const PolicyEntData* piece = getPolicyEntData();
        return {info->Rarity, piece ? piece->m_starLevel : info->BaseStarLevel, info->HeadIcon,
                piece != nullptr};
    }
    const CharacterEntInfo* info = getCharEntInfo();
    const CharacterData* character = getCharEntData();
    // A character without config shows no icon or rarity, but its record is still passed on.
    if (!info) return {.m_charData = character};
    return {.m_rarity = info->visual.Rarity,
            .m_starLevel = character ? character->m_saveStarLevel : info->BaseStarLevel,
            .m_headIcon = info->visual.HeadIcon,
            .m_owned = character != nullptr,
            .m_charInfo = info,
            .m_charData = character};
}

EntBagInfoViewData EntBagData::getInfoViewData() const {
    EntBagInfoViewData view{getIconViewData()};
    // An entry that names only an instance gets no fragment data, since the fragment id is made
    // from the config id.
    if (!m_infoId.empty()) takeFragments(view, m_infoId);
    if (const AidEntInfo* aid = getAidEntInfo()) {
        takeTexts(view, aid->visual);
        takeOwnersIntro(view, getAidEntData());
        // Copies just as many values as m_ownAdds can hold. The call and the copy share one
        // statement, so that a temporary result would live long enough.
        std::copy_n(getAidBaseAdds(getAidEntData(), aid).begin(), view.m_ownAdds.size(),
                    view.m_ownAdds.begin());
        // Uses the id of the config found, which is there even when the entry's own is empty.
        takeCollectAdds(view, aid->Id);
    } else if (const PolicyEntInfo* piece = getPolicyEntInfo()) {
        takeTexts(view, *piece);
        takeOwnersIntro(view, getPolicyEntData());
        view.m_ownAdds = getPolicyBaseAdds(getPolicyEntData(), piece);
        takeCollectAdds(view, piece->Id);
    } else if (view.m_charInfo) {
        takeTexts(view, view.m_charInfo->visual);
        // A title saved with the character replaces the one from the config; an empty one does
        // not.
        if (view.m_charData && !view.m_charData->m_saveTitle.empty())
            view.m_title = view.m_charData->m_saveTitle;
        takeCollectAdds(view, view.m_charInfo->Id);
    }
    return view;
}

}  // namespace Orvanta
