#include "features/equipment/forge/ForgeSmithSlide.h"

#include "config/ConfigDataManager.h"
#include "config/LocaleManager.h"
#include "core/audio/audio_utils.h"
#include "core/base/FindRecord.h"
#include "core/labels/OrvantaRichLabel.h"
#include "core/labels/TTFLabelHelper.h"
#include "core/layout/ChildBinder.h"
#include "core/layout/NodeHelpers.h"
#include "core/lists/SlideUINew.h"
#include "engine/armature/Armature.h"
#include "player/items/ItemAndRoleWindows.h"
#include "player/items/ItemBoxWithText.h"
#include "record/GameRecord.h"
#include "record/types/ForgeEntData.h"

namespace Orvanta {
namespace {

constexpr int kSmithsInView = 3;
// The slide cuts off what hangs out of it, and the name hangs below its box.
constexpr float kRoomForName = 8;

const std::vector<std::string>& characterIds() {
    return ConfigDataManager::getInstance()->m_mainCharIdVec;
}

std::string smithOf(const std::string& characterId) {
    return "forge_" + characterId;
}

bool ownsSmithOf(const std::string& characterId) {
    return std::ranges::any_of(
        GameRecord::getInstance()->m_forgeEntDataMap,
        [name = smithOf(characterId)](const auto& smith) { return smith.second.m_infoId == name; });
}

int chooseCentre(const std::string& name, const std::string& characterId) {
    const std::vector<std::string>& ids = characterIds();
    auto chosen = std::ranges::find(ids, name.empty() ? smithOf(characterId) : name, smithOf);
    if (chosen == ids.end()) chosen = std::ranges::find_if(ids, ownsSmithOf);
    return chosen == ids.end() ? 0 : static_cast<int>(chosen - ids.begin());
}

void showSmith(ItemBoxWithText& box, const CharacterEntInfo& character, bool isOwned) {
    const EntityBaseVisualInfo& look = character.visual;
    box.setIconWithFile(look.HeadIcon);
    box.setColorLevelByRarity(isOwned ? look.Rarity : 0);
    box.setItemName((isOwned ? "" : "[fontColor=166#166#166]") + localized(look.Title));
    box.setStarNumByRarity(look.Rarity);
    setNodeGray(&box, !isOwned);
}

}  // namespace

void ForgeSmithSlide::bind(Node* page) {
    m_page = page;
    ChildBinder{page}(&m_holder, "charTypeNode")(&m_mark, "charSelArm")(&m_backdrop, "charInfoExpIma");
}

void ForgeSmithSlide::rebuild(const std::string& name, const std::string& characterId) {
    const int index = chooseCentre(name, characterId);
    hideDescription();
    m_holder->removeAllChildren();
    m_charSlide = SlideUINew::create({400, 160}, kSmithsInView);
    m_charSlide->setLoop(true);
    m_charSlide->setScaleEnabled(false);
    m_charSlide->setTouchEnabled(m_isMovable);
    for (int i = 0; i < std::ssize(characterIds()); ++i)
        m_charSlide->PushBackSlide(createPage(i, characterIds()[i]));
    m_charSlide->setCenterIndex(index, true);
    m_charSlide->move2Index(index);
    centre(index);
    // It reports once for each page, and also when the middle stays.
    m_charSlide->setOnIndexChanged([this](int middle, bool) {
        if (middle == m_centreIndex) return;
        audio_utils::playUISound("nodePoint");
        centre(middle);
        m_onChanged();
    });
    m_holder->addChild(m_charSlide, 0, "typeSlide");

    const bool hasMore = std::ssize(GameRecord::getInstance()->m_forgeEntDataMap) > kSmithsInView;
    for (const char* hintName : {"moreArm", "moreArm1"}) {
        auto* hint = ChildBinder(m_page).g<Armature*>(hintName);
        hint->setVisible(hasMore);
        hasMore ? hint->getAnimation()->playWithIndex(0) : hint->getAnimation()->stop();
    }
}

void ForgeSmithSlide::setMovable(bool isMovable) {
    m_isMovable = isMovable;
    m_charSlide->setTouchEnabled(isMovable);
}

void ForgeSmithSlide::updateMark() const {
    m_mark->setVisible(!m_charSlide->isDragging());
}

const ForgeEntInfo* ForgeSmithSlide::getInfo() const {
    return ConfigDataManager::getInstance()->getForgeEntInfoMapByName(m_curForgeEntName);
}

float ForgeSmithSlide::getBuff(ForgeAttachType type) const {
    const float* buff = getInfo() ? findRecord(getInfo()->attach, type) : nullptr;
    return buff ? *buff : 0;
}

Node* ForgeSmithSlide::createPage(int index, const std::string& characterId) {
    Widget* page = Widget::create();
    ItemBoxWithText* box = ItemBoxWithText::createFromCSB();
    const CharacterEntInfo* character =
        ConfigDataManager::getInstance()->getCharacterEntInfoById(characterId);
    if (!box || !character) return page;
    showSmith(*box, *character, ownsSmithOf(characterId));
    box->m_longPressTime = 1;
    box->m_touchCallback = [this, index, characterId](ItemBoxWithText*, ItemBoxTouchEventType event) {
        if (event == ItemBoxTouchEventType::clicked) onTapped(index, characterId);
        if (event == ItemBoxTouchEventType::longPressBegan) showDescription(characterId);
        if (event == ItemBoxTouchEventType::longPressEnded) hideDescription();
    };
    box->setPositionY(kRoomForName);
    page->addChild(box, 0, smithOf(characterId));
    m_charSlide->setNodeBoundingBox(box->getBoundingBox());
    return page;
}

void ForgeSmithSlide::centre(int index) {
    m_centreIndex = index;
    const std::string* id = findRecordAt(characterIds(), index);
    const bool isLocked = id && !ownsSmithOf(*id);
    m_lockedCharId = isLocked ? *id : "";
    m_curForgeEntName = isLocked ? "locked" : id ? smithOf(*id) : "";
}

void ForgeSmithSlide::onTapped(int index, const std::string& characterId) {
    if (!m_isMovable) return;
    if (ownsSmithOf(characterId))
        m_charSlide->move2Index(index);
    else
        showUnlockRoleUI(characterId);
}

void ForgeSmithSlide::showDescription(const std::string& characterId) const {
    const ForgeEntInfo* smith =
        ConfigDataManager::getInstance()->getForgeEntInfoMapByName(smithOf(characterId));
    if (!smith || !ownsSmithOf(characterId)) return;
    OrvantaRichLabel* label =
        TTFLabelHelper::createRichLabel("", 20, m_backdrop->getContentSize().width - 50);
    label->setDefaultOutLineSize(2);
    label->setString(localized(smith->desc));
    label->setPosition(m_backdrop->getPosition() + Vec2(15, 0));
    m_page->addChild(label, 0, "descLabel");
    m_backdrop->setVisible(true);
}

void ForgeSmithSlide::hideDescription() const {
    m_backdrop->setVisible(false);
    if (Node* label = m_page->getChildByName("descLabel")) label->removeFromParent();
}

const CharacterEntInfo* findCharacterOfSmith(const std::string& name) {
    ConfigDataManager& tables = *ConfigDataManager::getInstance();
    const ForgeEntInfo* smith = tables.getForgeEntInfoMapByName(name);
    return smith ? tables.getCharacterEntInfoById(smith->charId) : nullptr;
}

}  // namespace Orvanta
