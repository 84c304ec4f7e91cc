/*
 * Fills one kept tooltip from an item, a reward or an entity and puts it on screen. Callers first
 * use one of the setters, which write the text and adjust its position, and then `showTip`, which
 * measures that text to size the background. As the tooltip is reused, sizes and positions start
 * again from the values that `init` took from the layout, so nothing adds up from one showing to
 * the next.
 */
#include "features/equipment/tooltips/IconTooltipUI.h"

#include "config/ConfigDataManager.h"
#include "config/LocaleManager.h"
#include "core/labels/OrvantaRichLabel.h"
#include "core/text/TextHelpers.h"
#include "engine/director/Director.h"
#include "features/equipment/KeptNode.h"
#include "features/equipment/dhamma/DhammaManager.h"
#include "player/items/ItemBoxWithText.h"
#include "record/PlayerScoped.h"

namespace Orvanta {
namespace {

const PlayerScoped kForget(KeptNode<IconTooltipUI>::forget);

}  // namespace

IconTooltipUI* IconTooltipUI::getInstance() {
    return KeptNode<IconTooltipUI>::get();
}

bool IconTooltipUI::init() {
    if (!initWithLayout("UI/ShopUI/IconTipNode.csb")) return false;
    m_baseSize = m_background->getContentSize();
    m_descY = m_descLabel->getPositionY();
    return true;
}

void IconTooltipUI::setInfo(const ItemDataInfo* item, bool isDhammaMaterial) {
    if (!item) return;
    showItem(*item, "Idle");
    // Replaces the description that `showItem` has just set, so it must come after it, and before
    // the text is measured for its position.
    if (isDhammaMaterial)
        m_descLabel->setString(DhammaManager::getInstance()->getMaterialPropDesc(item->ItemID));
    placeDescription();
}

// The type decides in which table the id is looked up. An id that is not found arrives as null at
// the setter, which then leaves the tooltip unchanged.
void IconTooltipUI::setRewardInfo(const RewardDataInfo* reward) {
    if (!reward) return;
    ConfigDataManager& tables = *ConfigDataManager::getInstance();
    switch (reward->Type) {
        case ItemType::PolicyRole:
            return setPolicyEntInfo(tables.getPolicyEntInfoById(reward->ItemId));
        case ItemType::AidRole:
            return setAidInfo(tables.getAidEntInfoById(reward->ItemId));
        case ItemType::PlayRole:
            return setCharEntInfo(tables.getCharacterEntInfoById(reward->ItemId));
        default:
            return setInfo(tables.getItemDataByName(reward->ItemId), false);
    }
}

void IconTooltipUI::setAidInfo(const AidEntInfo* aid) {
    if (!aid) return;
    // The aid's own short description goes first; the general one stands in when it is empty.
    showEntity(aid->visual.HeadIcon, aid->Rarity, ItemBoxFrameType::aid, aid->visual.Title,
               aid->aidSingleDesc.empty() ? aid->visual.Desc : aid->aidSingleDesc);
}

void IconTooltipUI::setPolicyEntInfo(const PolicyEntInfo* entity) {
    if (entity)
        showEntity(entity->HeadIcon, entity->Rarity, ItemBoxFrameType::item, entity->Title, entity->Intro);
}

void IconTooltipUI::setCharEntInfo(const CharacterEntInfo* character) {
    if (!character) return;
    const EntityBaseVisualInfo& visual = character->visual;
    showEntity(visual.HeadIcon, visual.Rarity, ItemBoxFrameType::item, visual.Title, visual.Desc);
}

void IconTooltipUI::showTip(Vec2 world) {
    const Size screen = Director::instance().getWinSize();
    // Too close to the right edge, the tooltip flips to the left of the point. On a screen 960
    // wide, a width of 300 at x 700 would need 1030, so x becomes 400.
    if (world.x + m_baseSize.width + 30 > screen.width) world.x -= m_baseSize.width;
    if (world.y + m_baseSize.height > screen.height) world.y = screen.height - m_baseSize.height - 10;

    // Undoes the growth for an earlier, longer text before the overhang is measured.
    m_background->setContentSize(m_baseSize);
    // How far the text reaches below the background. With the background ending at -120 and the
    // text at -150 it is 30, and the height grows by 46, margin included.
    const float overhang = m_background->getBoundingBox().origin.y - m_descLabel->getBoundingBox().origin.y;
    if (overhang > 0) m_background->setContentSize({m_baseSize.width, m_baseSize.height + overhang + 16});
    // It hangs down from this point.
    world.y = std::max(world.y, m_background->getContentSize().height + 10);
    showAt(world);
}

void IconTooltipUI::showEntity(const std::string& avatar, int rarity, ItemBoxFrameType frame,
                               const std::string& nameKey, const std::string& descKey) {
    m_icon->setIconWithFile(avatar2AvatarSmall(avatar));
    m_icon->setColorLevelByRarity(rarity, frame);
    m_descLabel->setString(localized(descKey));
    showName(localized(nameKey));
    // An item shown earlier may have left its fragment marks on the kept tooltip.
    clearFragmentMarks();
    placeDescription();
}

void IconTooltipUI::placeDescription() {
    const auto fontSize = static_cast<float>(m_descLabel->getDefaultFontSize());
    // Text up to one and a half font sizes high counts as one line and is lowered: at size 20 that
    // means a height up to 30, moved down by 14. Longer text goes back to the layout's position.
    const bool isOneLine = m_descLabel->getContentSize().height <= 1.5f * fontSize;
    m_descLabel->setPositionY(isOneLine ? m_descY - 0.7f * fontSize : m_descY);
}

}  // namespace Orvanta
