#include "town/oldmenu/OldMenuCharacters.h"

#include "battle/actors/EntityCreateHelper.h"
#include "battle/actors/entity/EntityObject.h"
#include "config/ConfigDataManager.h"
#include "config/LocaleManager.h"
#include "core/base/RandomIndex.h"
#include "core/labels/OrvantaRichLabel.h"
#include "core/labels/TTFLabelHelper.h"
#include "engine/actions/Actions.h"
#include "engine/render/Sprite.h"
#include "record/GameRecord.h"

namespace Orvanta {
namespace {

constexpr std::size_t kMostFigures = 2;

const std::string& getNextLine(std::size_t speakers) {
    ConfigDataManager& config = *ConfigDataManager::getInstance();
    return speakers == 1 ? config.getMainSceneTalk1() : config.getMainSceneTalk2();
}

// `side` is -1 for a speaker who is drawn mirrored.
Node* createBubble(const std::string& line, float side) {
    constexpr float kMargin = 20;
    Sprite* picture = Sprite::create("UI/Common/talkBg.png");
    if (!picture) return nullptr;
    picture->setScaleX(side);
    OrvantaRichLabel* label =
        TTFLabelHelper::createRichLabel("", 25, picture->getContentSize().width - kMargin);
    label->setDefaultFontColor({45, 11, 7});
    label->setString(localized(line));
    label->setPositionY(5);
    Node* bubble = Node::create();
    bubble->addChild(picture);
    bubble->addChild(label);
    return bubble;
}

}  // namespace

void OldMenuCharacters::refresh() {
    m_figures.clear();
    for (const auto& [instanceId, character] : GameRecord::getInstance()->m_characterDataMap) {
        Node* place = m_figures.size() < kMostFigures
                          ? m_ground.getChildByName("char" + std::to_string(m_figures.size() + 1) + "Node")
                          : nullptr;
        if (!place) return;
        place->removeAllChildren();
        EntityObject* figure = EntityCreateHelper::createPlayerByRoleData(&character, "", true);
        if (!figure) continue;
        place->addChild(figure);
        if (!m_figures.empty()) figure->setFaceDir(LogicDir::Left);
        figure->playAnimation("Idle7", true);
        m_figures.push_back(figure);
    }
}

void OldMenuCharacters::update(float dt) {
    if (m_figures.empty() || (m_silence += dt) <= m_longestSilence) return;
    m_silence = 0;
    m_longestSilence = 4 + 3 * static_cast<float>(Random::unit());
    talk(*m_figures[randomIndex(m_figures.size())]);
}

void OldMenuCharacters::talk(EntityObject& speaker) const {
    using namespace actions;
    constexpr float kTiny = 0.01f;
    const float side = speaker.getCurFaceDir() == LogicDir::Left ? -1 : 1;
    Node* bubble = createBubble(getNextLine(m_figures.size()), side);
    if (!bubble) return;
    const Size body = speaker.getHitBox().size;
    bubble->setPosition(body.width + 40, body.height + 20);
    bubble->setScale(side * kTiny, kTiny);
    speaker.addChild(bubble);
    bubble->setAllGlobalZOrder(speaker.getGlobalZOrder());
    speaker.getMainRender()->enableMouseTalkAnim(true);
    const auto fallSilent = [&speaker] { speaker.getMainRender()->enableMouseTalkAnim(false); };
    bubble->runAction(sequence({scaleTo(0.2f, side, 1), delay(2.5f), scaleTo(0.1f, side * kTiny, 0.1f),
                                call(fallSilent), removeSelf()}));
}

}  // namespace Orvanta
