#include "town/notices/HandbookNotices.h"

#include <algorithm>
#include <optional>

#include "config/ConfigDataManager.h"
#include "core/base/FindRecord.h"
#include "record/GameRecord.h"
#include "record/OwnedEntities.h"
#include "town/notices/NoticeRegistry.h"

namespace Orvanta {
namespace {

// "Fragment_", before the id of what it completes.
constexpr std::size_t kPrefixLength = 9;
constexpr int kLastRaisableStar = 4;

enum class Offer { nothing, anotherStar, recruit };

// Those that come with a character, or only stand in for one, are not collected.
bool isCollected(ItemType kind, const std::string& id) {
    ConfigDataManager& config = *ConfigDataManager::getInstance();
    if (kind == ItemType::PlayRole) return isCollectableCharacter(id);
    if (kind == ItemType::PolicyRole) {
        const PolicyEntInfo* piece = config.getPolicyEntInfoById(id);
        return piece && piece->RelateId.empty() && !id.starts_with("policy_Aid");
    }
    const AidEntInfo* aid = kind == ItemType::AidRole ? config.getAidEntInfoById(id) : nullptr;
    return aid && !config.m_characterEntInfoMap.contains(aid->RelateId);
}

Offer findOffer(const FragmentDataInfo& fragment, const std::string& id, int count) {
    if (!isCollected(fragment.type, id)) return Offer::nothing;
    const std::optional<int> stars = findOwnedStars(fragment.type, id);
    if (!stars) return count >= fragment.requiredCount ? Offer::recruit : Offer::nothing;
    const bool canRise =
        *stars <= kLastRaisableStar &&
        count >= ConfigDataManager::getInstance()->getEntUpgradeStarLevelFragmentCountByLevel(*stars);
    return canRise ? Offer::anotherStar : Offer::nothing;
}

void showOffer(NoticeRegistry& dots, const std::string& id, ItemType kind, Offer offer) {
    dots.switchNotice("hb_" + id, offer != Offer::nothing);
    dots.switchNotice("hb_g_" + id, offer == Offer::recruit);
    dots.switchNotice("cc_tab_" + id, offer == Offer::recruit && kind == ItemType::PlayRole);
}

}  // namespace

void HandbookNotices::updateAll(NoticeRegistry& dots) {
    // The record drops fragments that are used up, so the rule never meets them again.
    for (const auto& [id, kind] : std::exchange(m_dotted, {})) showOffer(dots, id, kind, Offer::nothing);
    m_recruitableIds.clear();
    for (const auto& [fragmentId, count] : GameRecord::getInstance()->firstAttr_ownFragmentMap)
        applyRule(dots, fragmentId, count);
    checkShowHandBookNotices(dots);
}

void HandbookNotices::update(NoticeRegistry& dots, const std::string& fragmentId, int count) {
    applyRule(dots, fragmentId, count);
    checkShowHandBookNotices(dots);
}

bool HandbookNotices::hasCharacterDot(const std::string& characterId) const {
    const ItemType* kind = findRecord(m_dotted, characterId);
    return kind && *kind == ItemType::PlayRole;
}

void HandbookNotices::applyRule(NoticeRegistry& dots, const std::string& fragmentId, int count) {
    const FragmentDataInfo* fragment = ConfigDataManager::getInstance()->getFragmentInfoByName(fragmentId);
    if (!fragment || fragmentId.size() < kPrefixLength) return;
    const std::string id = fragmentId.substr(kPrefixLength);
    const Offer offer = findOffer(*fragment, id, count);
    showOffer(dots, id, fragment->type, offer);
    m_dotted.erase(id);
    m_recruitableIds.erase(id);
    if (offer != Offer::nothing) m_dotted[id] = fragment->type;
    if (offer == Offer::recruit && fragment->type == ItemType::PlayRole) m_recruitableIds.insert(id);
}

void HandbookNotices::checkShowHandBookNotices(NoticeRegistry& dots) const {
    const auto hasAny = [this](ItemType kind) {
        return std::ranges::any_of(m_dotted, [kind](const auto& entry) { return entry.second == kind; });
    };
    dots.switchNotices({"hb_ui", "cc_hb_nav"}, !m_dotted.empty());
    dots.switchNotice("hb_a_tab", hasAny(ItemType::AidRole));
    dots.switchNotice("hb_p_tab", hasAny(ItemType::PolicyRole));
    dots.switchNotice("hb_r_tab", hasAny(ItemType::PlayRole));
}

}  // namespace Orvanta
