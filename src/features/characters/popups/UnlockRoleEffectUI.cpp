/*
 * Fills the result window for one character with a moving figure, a light armature and the
 * localized name. All of it happens in init, and each of the three parts is skipped if the layout
 * lacks its node.
 */
#include "features/characters/popups/UnlockRoleEffectUI.h"

#include "battle/actors/EntityCreateHelper.h"
#include "battle/actors/entity/EntityObject.h"
#include "config/LocaleManager.h"
#include "core/layout/ArmatureHelpers.h"
#include "engine/armature/Armature.h"
#include "engine/text/Label.h"
#include "player/notices/RecordViews.h"
#include "record/types/CharacterData.h"

namespace Orvanta {

namespace {

const FollowsRecord<UnlockRoleEffectUI> kStays([](UnlockRoleEffectUI&) {});

void showFigure(Node& place, const CharacterData& character) {
    EntityObject* figure = EntityCreateHelper::createPlayerByRoleData(
        &character, "UnlockRoleEffectUI" + character.m_infoId, true);
    if (!figure) return;
    place.addChild(figure);
    // Lowered by half the height of its hit box: a figure 200 high goes to y -100.
    figure->setPosition(0, -figure->getHitBox().size.height / 2);
    figure->playAnimation("Move", true);
}

}  // namespace

bool UnlockRoleEffectUI::init(const CharacterData* character) {
    Node* place = nullptr;
    Armature* light = nullptr;
    Label* name = nullptr;
    // The null test comes first, so init fails before a layout is loaded when there is no
    // character.
    if (!character ||
        !initWithResultLayout("UI/Common/CharResultLayer.csb",
                              {bindOptional("charAniNode", place), bindOptional("lightArm", light),
                               bindOptional("nameLabel", name)}))
        return false;
    if (place) showFigure(*place, *character);
    if (light) playThen(*light, "XinjueseOpen", "XinjueseIdel");
    if (name) name->setString(localized(character->m_saveTitle));
    return true;
}

}  // namespace Orvanta
