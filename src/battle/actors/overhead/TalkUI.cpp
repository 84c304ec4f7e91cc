#include "battle/actors/overhead/TalkUI.h"

#include "engine/armature/Armature.h"
#include "engine/layout/LayoutLoader.h"
#include "engine/ui/ImageView.h"

namespace Orvanta {
namespace {

TalkUI* createWithIcon(const std::string& layoutFile, const std::string& image) {
    TalkUI* bubble = createObject<TalkUI>(layoutFile);
    if (bubble) bubble->setIcon(image);
    return bubble;
}

}  // namespace

TalkUI* TalkUI::createTalkUI(const std::string& image) {
    return createWithIcon("UI/FightUI/talk.csb", image);
}

TalkUI* TalkUI::createThinkUI(const std::string& image) {
    return createWithIcon("UI/FightUI/think.csb", image);
}

TalkUI* TalkUI::createThinkAnimUI(const std::string& animName) {
    TalkUI* bubble = createObject<TalkUI>("UI/FightUI/thinkAnim.csb");
    if (bubble) bubble->playAnim(animName);
    return bubble;
}

bool TalkUI::init(const std::string& layoutFile) {
    m_rootNode = layout_loader::load(layoutFile);
    if (!m_rootNode) return false;
    m_rootNode->setScale(1.25f);
    addChild(m_rootNode);
    m_icon = m_rootNode->getChild<ImageView>("icon");
    m_bgArmature = m_rootNode->getChild<Armature>("bg");
    m_innerArmature = m_rootNode->getChild<Armature>("arm");
    if (m_bgArmature)
        m_bgArmature->getAnimation()->setFrameHandler([this](Armature*, const std::string& event) {
            if (event == "__play") showAnim();
        });
    return true;
}

void TalkUI::setIcon(const std::string& image) {
    if (m_icon) m_icon->loadTexture(image);
}

void TalkUI::playAnim(const std::string& animName) {
    m_animName = animName;
    if (m_bgArmature) m_bgArmature->getAnimation()->play("Tink_Pao");
    if (m_innerArmature) m_innerArmature->setVisible(false);
}

void TalkUI::showAnim() {
    if (!m_innerArmature) return;
    m_innerArmature->setVisible(true);
    m_innerArmature->getAnimation()->play(m_animName);
}

void TalkUI::setFlipped(bool isFlipped) {
    const float sign = isFlipped ? -1 : 1;
    setScaleX(std::fabs(getScaleX()) * sign);
    if (m_icon) m_icon->setScaleX(std::fabs(m_icon->getScaleX()) * sign);
}

}  // namespace Orvanta
