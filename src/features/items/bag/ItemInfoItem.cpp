#include "features/items/bag/ItemInfoItem.h"

#include "app/platform/analytics/PageEvents.h"
#include "app/platform/analytics/umengadapter.h"
#include "config/ConfigDataManager.h"
#include "config/LocaleManager.h"
#include "config/isRoleKind.h"
#include "config/tables/belongsToSet.h"
#include "core/audio/audio_utils.h"
#include "core/files/ResourceFiles.h"
#include "core/labels/MultiLabels.h"
#include "core/labels/OrvantaRichLabel.h"
#include "core/labels/TTFLabelHelper.h"
#include "core/widgets/ButtonWithLabel.h"
#include "core/widgets/CoinIcon.h"
#include "core/widgets/PriceTag.h"
#include "engine/ui/Button.h"
#include "engine/ui/ListView.h"
#include "features/characters/collection/showEntHandbook.h"
#include "features/equipment/EquipLookups.h"
#include "features/equipment/growth/EquipFuncLayer.h"
#include "features/items/StackKind.h"
#include "features/items/bag/BagLayer.h"
#include "features/items/bag/ItemActions.h"
#include "features/items/bag/ItemInfoTexts.h"
#include "features/items/bag/SaleMoney.h"
#include "features/items/fragmentDoSynthesis.h"
#include "player/items/ItemAndRoleWindows.h"
#include "player/items/ItemBoxWithText.h"
#include "record/GameRecord.h"
#include "record/StringDefine.h"
#include "record/Untold.h"
#include "server/functions/WebServersSkills.h"
#include "server/transport/ScreenWait.h"
#include "town/navigation/WindowOpening.h"

namespace Orvanta {

namespace {

using ColorType = ButtonWithLabel::ColorType;

constexpr int kManyBoxes = 10;
constexpr int kColumnWidth = 200;
constexpr int kLinesPerColumn = 4;
constexpr int kEquipLinesPerColumn = 100;

void enable(ButtonWithLabel& button, bool isEnabled) {
    button.getButton()->setTouchEnabled(isEnabled);
    button.getButton()->setEnabled(isEnabled);
}

OrvantaRichLabel* addLabel(Node& root, const char* place, float fontSize, float maxWidth) {
    OrvantaRichLabel* label = TTFLabelHelper::createRichLabel("", fontSize, maxWidth);
    label->setAnchorPoint({0, 0.5f});
    label->setAlignmentH(TextAlign::start);
    label->setMaxHeightOfLine(40);
    label->setDefaultOutLineSize(2);
    ChildBinder(&root).g<Node*>(place)->addChild(label);
    return label;
}

MultiLabels* createText(const std::string& text) {
    MultiLabels* labels = MultiLabels::create(22, {255, 255, 255}, 340, 10);
    labels->setSeparator("\\n");
    labels->setString(text, kLinesPerColumn, kColumnWidth);
    return labels;
}

MultiLabels* createEquipText(const std::string& text) {
    MultiLabels* labels = MultiLabels::create(26, {255, 255, 255}, 340, 10);
    labels->setSeparator("\n");
    labels->setString(text, kEquipLinesPerColumn, kColumnWidth);
    return labels;
}

}  // namespace

void ItemInfoItem::initAfterCSBLoaded() {
    if (std::exchange(m_isCsbInited, true)) return;
    const auto hide = [this] {
        setVisible(false);
        audio_utils::playUISound("windowHide");
    };
    bindChildren(this, {
                           bind("BtnL", m_leftButton),
                           bind("Btn_m", m_middleButton),
                           bind("BtnR", m_rightButton),
                           bind("topAllNode/Icon", m_iconBox),
                           bind("topAllNode/tzIcon", m_setMark),
                           bind("midAllNode/listView", m_listView),
                           onTap("BtnL", [this] { onBtnLClick(); }),
                           onTap("Btn_m", [this] { onBtnMClick(); }),
                           onTap("BtnR", [this] { onBtnRClick(); }),
                           onTap("btnClose", hide),
                       });
    m_equiperLabel = addLabel(*this, "topAllNode/equiperNode", 30, 400);
    m_introLabel = addLabel(*this, "midAllNode/introNode", 25, 360);
    m_introLabel->setDefaultFontColor({90, 79, 40});
    m_introLabel->setDefaultOutLineSize(0);
}

void ItemInfoItem::showCell(const CellItemDataInfo& cell) {
    setVisible(updateWithPackData(cell));
}

bool ItemInfoItem::updateWithPackData(const CellItemDataInfo& cell) {
    m_shown = cell.kindData;
    m_shownInstanceId = cell.equipInstanceId;
    if (!m_shown || (getShownType() == ItemType::Equip && !findShownEquip())) {
        m_shown = nullptr;
        setVisible(false);
        return false;
    }
    m_iconBox->setData(cell);
    showName();
    showButtons();
    showPrice(-1);
    m_setMark->setVisible(false);
    m_equiperLabel->setString("");
    m_introLabel->setString(localized(m_shown->itemData->Introduction));
    if (EquipData* equip = findShownEquip())
        showEquip(*equip);
    else if (const FragmentDataInfo* fragment = findShownFragment())
        showFragment(*fragment);
    else
        showTexts(createText(localized(m_shown->itemData->description)), createText(""));
    return true;
}

const FragmentDataInfo* ItemInfoItem::findShownFragment() const {
    if (!m_shown || getShownType() != ItemType::Fragment) return nullptr;
    return ConfigDataManager::getInstance()->getFragmentInfoByName(m_shown->id);
}

EquipData* ItemInfoItem::findShownEquip() const {
    if (!findEquipKindOf(m_shownInstanceId)) return nullptr;
    return GameRecord::getInstance()->getEquipDataByInstanceId(m_shownInstanceId);
}

void ItemInfoItem::showName() {
    m_iconBox->setNameLabelToRight();
    if (OrvantaRichLabel* name = m_iconBox->getNameLabelRight())
        TTFLabelHelper::setShrinkString(name, std::string(name->getString()), 250);
}

ItemInfoItem::Uses ItemInfoItem::listUses() const {
    const FragmentDataInfo* fragment = findShownFragment();
    const auto goldWith = [owned = GameRecord::getInstance()->getItemInfoItemCount(m_shown->id)](int needed) {
        return owned >= needed ? ColorType::gold : ColorType::gray;
    };
    const Use sale{"Sale", ColorType::blue, &ItemInfoItem::_sellItem};
    const Use onlySale{"Sale", ColorType::gold, &ItemInfoItem::_sellItem};
    if (fragment && isRoleKind(fragment->type))
        return {{{"id_xiangqing", ColorType::gold, &ItemInfoItem::useFragment}, {}, sale}};
    if (fragment)
        return {{{"LC_SYNTHESIS", goldWith(fragment->requiredCount), &ItemInfoItem::useFragment}, {}, sale}};
    switch (getShownType()) {
        case ItemType::PetExp:
            return {{{}, {"Sale", ColorType::gray}, {}}};
        case ItemType::Equip:
            return {{{"Reinforce", ColorType::gold, &ItemInfoItem::reinforce}, {}, sale}};
        case ItemType::TreasureBox:
            return {{{"id_open_box", ColorType::gold, &ItemInfoItem::openOneBox},
                     {"id_open_box_ten", goldWith(kManyBoxes), &ItemInfoItem::openTenBoxes},
                     sale}};
        default:
            return {{{}, onlySale, {}}};
    }
}

void ItemInfoItem::showButtons() {
    const std::array buttons{m_leftButton, m_middleButton, m_rightButton};
    const Uses uses = listUses();
    for (std::size_t i = 0; i < buttons.size(); ++i) {
        buttons[i]->setVisible(uses[i].text != nullptr);
        if (!uses[i].text) continue;
        buttons[i]->setColorType(uses[i].color);
        buttons[i]->setBtnLabelString(localized(uses[i].text));
        if (buttons[i] != m_rightButton) enable(*buttons[i], uses[i].color != ColorType::gray);
    }
}

std::string ItemInfoItem::_getCastLabelStr(bool isGold, int price) {
    return std::string(isGold ? "[][picture=UI/Common/UI_Money2.png scale=0.7][]"
                              : "[][picture=UI/Common/UI_Money1.png]") +
           "[fontColor=255#225#0]" + std::to_string(price);
}

void ItemInfoItem::showPrice(int rarity) {
    const ItemDataInfo& item = *m_shown->itemData;
    Node* place = ChildBinder(this).g<Node*>("botAllNode/botLabel");
    place->removeAllChildren();
    PriceTag* price = PriceTag::create(getCoinIconPath(getSaleCurrency(item)), 22);
    price->setAnchorPoint({0, 0.5f});
    price->setPrice(std::to_string(item.getSellPrice(rarity)));
    place->addChild(price);
}

void ItemInfoItem::showEquip(EquipData& equip) {
    const EquipBaseDataInfo& kind = *findEquipKindOf(m_shownInstanceId);
    showPrice(equip.m_rarity);
    m_equiperLabel->setString(item_texts::wearer(equip));
    m_setMark->setVisible(belongsToSet(&kind));
    showTexts(createEquipText(item_texts::equipValues(equip, kind)), createText(""));
}

void ItemInfoItem::showFragment(const FragmentDataInfo& fragment) {
    m_equiperLabel->setString(item_texts::fragmentKind(fragment));
    MultiLabels* use = createText(item_texts::fragmentUse(fragment));
    use->setLineNum(use->getLineNum() + 1);
    showTexts(use, createText(item_texts::fragmentProgress(fragment) + item_texts::completedRole(fragment)));
}

void ItemInfoItem::showTexts(MultiLabels* main, MultiLabels* secondary) {
    m_secondaryText = secondary;
    m_listView->removeAllItems();
    for (MultiLabels* text : {main, secondary}) {
        const float height = static_cast<float>(text->getLineNum() * text->getLineHeight());
        Widget* entry = Widget::create();
        entry->setContentSize({280, height});
        text->setPosition(15, height - 10);
        entry->addChild(text);
        m_listView->pushBackCustomItem(entry);
    }
    m_listView->jumpToTop();
}

void ItemInfoItem::refreshIcon(const std::string& itemId) {
    if (!m_shown || m_shown->id != itemId) return;
    m_iconBox->refreshById(itemId, -1);
    if (m_iconBox->getNum() > 0) showName();
    showButtons();
    if (const FragmentDataInfo* fragment = findShownFragment())
        m_secondaryText->setString(
            item_texts::fragmentProgress(*fragment) + item_texts::completedRole(*fragment), kLinesPerColumn,
            kColumnWidth);
}

void ItemInfoItem::setCanTouch(bool canTouch) {
    enable(*m_leftButton, canTouch);
    enable(*m_rightButton, canTouch);
}

void ItemInfoItem::registerNeedToGuideNode() {
    if (m_parentGuideHelper)
        m_parentGuideHelper->registerNodeToGuideMap(m_leftButton, "guide_reinforceUIEnter",
                                                    "reinforceUIEnter");
}

void ItemInfoItem::press(int place) {
    const auto act = m_shown ? listUses()[place].act : nullptr;
    if (act) (this->*act)();
}

void ItemInfoItem::onBtnLClick() {
    if (!m_shown) return;
    press(0);
    finishGuideStep();
}

void ItemInfoItem::openOneBox() {
    log("box test==================open one box");
    openTreasureBoxes(m_shown->id, 1);
}

void ItemInfoItem::openTenBoxes() {
    log("box test==================open ten box");
    openTreasureBoxes(m_shown->id, kManyBoxes);
}

void ItemInfoItem::reinforce() {
    openBehindWait(*this, [this] { openReinforce(); });
}

void ItemInfoItem::_sellItem() {
    if (findStackKind(getShownType())) showSellItemUI(m_shown->id);
    if (getShownType() != ItemType::Equip) return;
    offerEquipSale(m_shownInstanceId, [panel = RefPtr<ItemInfoItem>(this), soldId = m_shownInstanceId] {
        if (panel->m_shownInstanceId == soldId) panel->setVisible(false);
    });
}

void ItemInfoItem::useFragment() {
    const FragmentDataInfo* fragment = findShownFragment();
    if (!fragment) return;
    if (isOfflineVer()) {
        if (fragmentDoSynthesis(fragment->id)) _onCostFragmentSuccess();
        return;
    }
    if (isRoleKind(fragment->type))
        return showEntHandbook(static_cast<int>(fragment->type), fragment->relateId, m_parentGuideHelper);
    if (GameRecord::getInstance()->getItemInfoItemCount(fragment->id) < fragment->requiredCount) return;

    WebServersSkills::makeItemByFragmentId(
        fragment->id, [panel = RefPtr(this), fragment, isUntold = Untold()](bool isOk) {
            if (!isOk) return;
            if (isUntold) GameRecord::getInstance()->addFragments(fragment->id, -fragment->requiredCount);
            if (panel->m_shown == fragment) panel->_onCostFragmentSuccess();
        });
}

void ItemInfoItem::_onCostFragmentSuccess() {
    const FragmentDataInfo& fragment = *findShownFragment();
    BagLayer::getInstance()->recount(fragment.id);
    refreshIcon(fragment.id);
    presentMadeItem(fragment);
}

void ItemInfoItem::openReinforce() {
    ModuleUI::popWindow();
    umengadapter::pushPage(StringDefine::MAIN_REINFORCE_UI);
    EquipFuncLayer::getInstance()->m_pendingEquipId = m_shownInstanceId;
    EquipFuncLayer::getInstance()->showAsync(
        [wait = ScreenWait(), panel = RefPtr<ItemInfoItem>(this)](EquipFuncLayer* window) {
            window->m_openSound = "char_open";
            window->m_reinforceSuccessCallback = [panel] {
                panel->updateWithPackData(CellItemDataInfo(panel->m_iconBox->m_cellData));
            };
            showWindow(window)->attachToGuideParent(panel->m_parentGuideHelper);
            logEnterReinforcePage("BagLayer");
        });
}

}  // namespace Orvanta
