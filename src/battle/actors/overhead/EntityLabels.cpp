#include "battle/actors/overhead/EntityLabels.h"

#include "battle/actors/entity/EntityObject.h"
#include "battle/actors/entity/Surroundings.h"
#include "config/LocaleManager.h"
#include "core/base/CallLater.h"
#include "core/labels/OrvantaRichLabel.h"
#include "core/labels/TTFLabelHelper.h"
#include "core/layout/NodeHelpers.h"
#include "core/widgets/ButtonWithLabel.h"
#include "engine/actions/Actions.h"
#include "engine/armature/Skin.h"
#include "engine/ui/Button.h"

namespace Orvanta {
namespace {

constexpr float kLabelZOrder = 1000;
constexpr char kBannerName[] = "spDamageArm";

const char* pictureOf(SpecialDamageType type) {
    if (type == SpecialDamageType::Stun) return "UI/FightUI/Fight_Xuanyun.png";
    if (type == SpecialDamageType::Poison) return "UI/FightUI/Fight_Zhongdu.png";
    if (type == SpecialDamageType::Burn) return "UI/FightUI/Fight_Zhuoshao.png";
    return "UI/FightUI/Fight_Baoji.png";
}

}  // namespace

void EntityLabels::build() {
    for (RefPtr<Node>* node : {&m_noChangeDirInfoNode, &m_headTopNode, &m_footNode}) {
        *node = Node::create();
        m_entity.addChild(*node);
    }
    m_headTopNode->setPositionY(m_entity.getHitBox().size.height);
    m_footNode->setPositionY(-50);
}

OrvantaRichLabel* EntityLabels::addLabel(const std::string& textKey, float size, const Color3B& color,
                                         int outline, float kerning) {
    OrvantaRichLabel* label = TTFLabelHelper::createRichLabel("", size, 800);
    label->setDefaultFontColor(color);
    label->setDefaultOutLineColor({0, 0, 0});
    label->setDefaultOutLineSize(outline);
    label->setAdditionalKerning(kerning);
    label->setString(localized(textKey));
    setAllCOE(label);
    m_headTopNode->addChild(label);
    label->setAllGlobalZOrder(kLabelZOrder);
    return label;
}

void EntityLabels::setTitle(const std::string& textKey, const Color3B& color) {
    if (m_roleTitleNode) {
        m_roleTitleNode->setDefaultFontColor(color);
        m_roleTitleNode->setString(localized(textKey), true);
        m_roleTitleNode->setAllGlobalZOrder(m_roleTitleNode->getGlobalZOrder());
        m_roleTitleNode->setVisible(!textKey.empty());
    } else if (!textKey.empty()) {
        m_roleTitleNode = addLabel(textKey, 40, color, 3, 0);
        m_roleTitleNode->setName("roleTitle");
    }
}

bool EntityLabels::isTitleShown() const {
    return m_roleTitleNode && m_roleTitleNode->isVisible();
}

void EntityLabels::createViewBtn() {
    m_viewBtn = ButtonWithLabel::createFromCSB("UI/Common/ButtonWithLabel.csb");
    if (!m_viewBtn) return;
    m_viewBtn->setName("viewBtn");
    m_viewBtn->setColorType(ButtonWithLabel::ColorType::gold);
    m_viewBtn->setBtnLabelString(localized("LC_VIEW"));
    m_viewBtn->setPositionY(70);
    m_viewBtn->getButton()->setSwallowTouches(true);
    m_viewBtn->addTouchEventListener([this](Ref*, Widget::TouchEventType type) {
        if (type == Widget::TouchEventType::ended && m_viewBtnCallback) m_viewBtnCallback();
    });
    m_headTopNode->addChild(m_viewBtn);
    m_viewBtn->setAllGlobalZOrder(kLabelZOrder);
}

void EntityLabels::showViewBtn() {
    if (!m_viewBtn) createViewBtn();
    if (!m_viewBtn) return;
    m_viewBtn->stopAllActions();
    m_viewBtn->setScale(1);
    m_viewBtn->setVisible(true);
    m_viewBtn->runAction(
        actions::sequence({actions::delay(2.5f), actions::scaleTo(0.15f, 0), actions::hide()}));
}

void EntityLabels::hideViewBtn() {
    if (!m_viewBtn) return;
    m_viewBtn->stopAllActions();
    m_viewBtn->setVisible(false);
}

bool EntityLabels::isViewBtnShown() const {
    return m_viewBtn && m_viewBtn->isVisible() && m_viewBtn->getScaleX() > 0.3f;
}

void EntityLabels::queueDropText(const std::string& textKey, const Color3B& color) {
    m_dropDescLabels.emplace_back(addLabel(textKey, 37, color, 5, -1));
    m_dropDescLabels.back()->setVisible(false);
}

void EntityLabels::showBanner(SpecialDamageType type) {
    if (m_headTopNode->getChildByName(kBannerName)) return;
    auto* banner = dynamic_cast<Armature*>(showFlash(*m_headTopNode, "Fight_State", "", 0));
    if (!banner) return;
    banner->setName(kBannerName);
    banner->setPosition(0, -150);
    Bone* bone = banner->getBone("Layer1");
    if (Skin* picture = bone ? Skin::create(pictureOf(type)) : nullptr) {
        bone->addDisplay(picture, 0);
        bone->changeDisplayByIndex(0, true);
    }
    banner->setAllGlobalZOrder(m_entity.getRealEffectZOrder());
}

void EntityLabels::update() {
    _updateNoChangeDirInfoNode();
    _updateDropDescLabelVec();
    // A change of the map ends the action that would have hidden it.
    if (m_viewBtn && m_viewBtn->getNumberOfRunningActions() == 0) m_viewBtn->setVisible(false);
}

void EntityLabels::_updateNoChangeDirInfoNode() {
    const Vec2 bone = m_entity.getMainRender()->getMainBonePosition();
    for (Node* node : {m_noChangeDirInfoNode.get(), m_headTopNode.get(), m_footNode.get()})
        node->setScaleX(signOf(m_entity.getCurFaceDir()));
    m_noChangeDirInfoNode->setPosition(bone);
    m_headTopNode->setPosition(bone.x, m_entity.getCollisionHeight());
    m_footNode->setPositionX(bone.x);
}

void EntityLabels::_updateDropDescLabelVec() {
    using namespace actions;
    constexpr float kTurnSeconds = 0.7f;
    if (!m_isDropDescLabelsIdle || m_dropDescLabels.empty()) return;
    const RefPtr<Node> label = m_dropDescLabels.back();
    m_dropDescLabels.pop_back();
    m_isDropDescLabelsIdle = false;
    label->setVisible(true);
    label->runAction(sequence({moveBy(0.1f, {0, 50}), delay(0.6f), moveBy(0.3f, {0, 50}), removeSelf()}));
    label->runAction(sequence({delay(kTurnSeconds), fadeOut(0.3f)}));
    runAfter(*label, kTurnSeconds, [this] { m_isDropDescLabelsIdle = true; });
}

}  // namespace Orvanta
