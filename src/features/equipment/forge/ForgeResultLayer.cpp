#include "features/equipment/forge/ForgeResultLayer.h"

#include "app/platform/services/ShareHelpers.h"
#include "config/ConfigDataManager.h"
#include "config/LocaleManager.h"
#include "core/audio/audio_utils.h"
#include "core/labels/OrvantaRichLabel.h"
#include "core/widgets/TurningLight.h"
#include "engine/actions/Actions.h"
#include "engine/render/Sprite.h"
#include "features/equipment/ItemBoxLooks.h"
#include "features/equipment/WindowParts.h"
#include "features/equipment/forge/ForgePanel.h"
#include "player/items/RewardList.h"
#include "player/notices/RecordViews.h"
#include "record/types/EquipData.h"

namespace Orvanta {
namespace {

const FollowsRecord<ForgeResultLayer> kStays([](ForgeResultLayer&) {});

constexpr Vec2 kPiecePlace{0, 50};

void addRays(Node& parent, int colorLevel) {
    Node* rays = createTurningLight(getFrameLightFile(colorLevel), kLivelyLight);
    if (!rays) return;
    rays->setPosition(kPiecePlace);
    parent.addChild(rays, 0);
}

}  // namespace

bool ForgeResultLayer::init() {
    using Color = ButtonWithLabel::ColorType;
    const auto wear = [this] { closeThen(m_oneKeyEquipCallback); };
    if (!initWithLayout(
            "UI/FuncMenuLayerRes/ForgeUI/ForgeResultLayer.csb",
            {bind("resultNode", m_resultNode),
             labelledButton("ReturnBtn", m_returnButton, "Confirm", [this] { onReturnClicked(); }),
             labelledButton("ShareBtn", m_shareButton, "Share", shareToFriend, Color::green),
             labelledButton("OneKeyEquipBtn", m_wearButton, "id_oneKeyEquip", wear, Color::blue)}))
        return false;
    m_wearButton->setVisible(false);
    setInOutMode(InOutType::Fade, 0.14f);
    audio_utils::playUISound("equip_forgeSuccess");
    return true;
}

void ForgeResultLayer::registerNeedToGuideNode() {
    registerGuideTarget(*this, m_returnButton, "forgeResultConfirm");
}

void ForgeResultLayer::showPiece(const EquipData& piece) {
    const ItemDataInfo* item = ConfigDataManager::getInstance()->getItemDataByName(piece.m_infoId);
    ItemBoxWithText* box = ItemBoxWithText::createFromCSB();
    if (!box) return;
    showEquipInBox(*box, piece);
    showTooltipWhileHeld(box, item);
    box->setPosition(kPiecePlace);
    box->setScale(0.01f);
    box->runAction(actions::scaleTo(0.2f, 1.25f));
    box->getNameLabel()->setPositionY(box->getNameLabel()->getPositionY() - 10);
    m_resultNode->addChild(box, 1);
    if (box->getColorLevel() != 1) addRays(*m_resultNode, box->getColorLevel());
    addForgeText(*m_resultNode, localized(item->Introduction), 28, 700, -110);
}

void ForgeResultLayer::showGain(const std::string& characterTitle, int power) {
    addForgeText(*m_resultNode, localized("id_forgeResult_powerUp_%s_%d", localized(characterTitle), power),
                 22, 600, -160);
}

void ForgeResultLayer::setOneKeyEquipMode(std::function<void()> wear) {
    m_oneKeyEquipCallback = std::move(wear);
    m_wearButton->setVisible(true);
    m_wearButton->runAction(
        actions::repeatForever(actions::sequence({actions::scaleTo(0.2f, 1.2f), actions::scaleTo(0.2f, 1)})));
    for (Node* button : {m_shareButton, m_returnButton}) button->setPositionX(button->getPositionX() - 160);
}

void ForgeResultLayer::onReturnClicked() {
    if (!closeThen(m_onReturn) || !m_parentGuideHelper) return;
    finishGuideStep();
    m_parentGuideHelper->removeNodeFromGuideMap("forgeResultConfirm");
}

bool ForgeResultLayer::closeThen(const std::function<void()>& action) {
    if (!isOnTop()) return false;
    closeWindow();
    if (action) action();
    return true;
}

}  // namespace Orvanta
