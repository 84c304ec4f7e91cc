#include "battle/world/scene/BattleScreen.h"

#include "battle/actors/entity/EntityObject.h"
#include "battle/world/render/BattleArmatures.h"
#include "battle/world/scene/GameFrame.h"
#include "config/LocaleManager.h"
#include "core/labels/OrvantaRichLabel.h"
#include "core/labels/TTFLabelHelper.h"
#include "core/layout/ScreenHelpers.h"
#include "engine/armature/Armature.h"

namespace Orvanta {

Vec2 screenCentre() {
    return {phoneSize.width * 0.5f, phoneSize.height * 0.5f};
}

void addAt(Node& parent, Node* node, const Vec2& position, float globalZOrder) {
    if (!node) return;
    node->setPosition(position);
    parent.addChild(node);
    node->setAllGlobalZOrder(globalZOrder);
}

void playOnceAt(Node& parent, Armature* armature, int movementIndex, const Vec2& position, float globalZOrder,
                const std::function<void()>& done) {
    if (!armature) return done ? done() : void();
    armature->getAnimation()->playWithIndex(movementIndex, -1, 0);
    addAt(parent, armature, position, globalZOrder);
    onMovementEnd(*armature, [armature, done] {
        armature->removeFromParent();
        if (done) done();
    });
}

Armature* createFightArmature(const std::string& name) {
    return createBattleArmature("UI/FightUI/Animation/" + name + ".csb", name);
}

OrvantaRichLabel* createOutlinedLabel(const std::string& text, float fontSize, float maxWidth, const Color3B& color) {
    OrvantaRichLabel* label = TTFLabelHelper::createRichLabel(text, fontSize, maxWidth);
    label->setDefaultFontColor(color);
    label->setDefaultOutLineColor({0, 0, 0});
    label->setDefaultOutLineSize(2);
    label->refresh();
    return label;
}

std::string localizedLine(std::string line) {
    const EntityObject* player = GameFrame::currentPlayer();
    if (const std::size_t place = line.find("%s"); place != line.npos)
        line.replace(place, 2, player ? localized(player->getNickName()) : "");
    return localized(line);
}

}  // namespace Orvanta
