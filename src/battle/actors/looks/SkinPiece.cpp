/*
 * Puts one entry of a skin's parallel lists onto an armature bone. The constructor picks the entry
 * and reads from its placement whether the bone, the display or both get its numbers.
 * _changeSkinOnRender then places the bone and fills its display slots from createDisplay, and
 * redirectExpressions can afterwards point the further slots at another folder. A piece holds only
 * a reference to the skin, which must outlive it.
 */
#include "battle/actors/looks/SkinPiece.h"

#include "battle/actors/looks/BonePlaces.h"
#include "battle/world/render/BattleArmatures.h"
#include "config/tables/AppearanceTables.h"
#include "engine/armature/Armature.h"
#include "engine/armature/Bone.h"
#include "engine/armature/Skin.h"
#include "engine/base/StepTimer.h"

namespace Orvanta {

std::size_t SkinPiece::countOf(const SkinInfo& skin) {
    // An entry counts only if every list has it: with 3 sources but 2 z-orders the result is 2.
    // The constructor doesn't check its index, so callers must stay below this count.
    return std::min({skin.Src.size(), skin.AnchorPointX.size(), skin.AnchorPointY.size(),
                     skin.SkinPositionX.size(), skin.SkinPositionY.size(), skin.SkinScaleX.size(),
                     skin.SkinScaleY.size(), skin.SkinRotation.size(), skin.BonePositionX.size(),
                     skin.BonePositionY.size(), skin.BoneRotation.size(), skin.ZOrder.size(),
                     skin.placement.size(), skin.skinSrcType.size(), skin.visualEffect.size()});
}

void SkinPiece::hide(Bone& bone) {
    bone.addDisplay(Skin::create(""), 0);
    bone.changeDisplayByIndex(-1, true);
}

SkinPiece::SkinPiece(const SkinInfo& skin, std::size_t index) : m_skin(skin), m_index(index) {
    // Hair places both whatever its placement says. A placement that matches none of the three
    // words places neither.
    const bool placesBoth = skin.IsChangeHair || skin.placement[index] == "both";
    m_placesBone = placesBoth || skin.placement[index] == "onlyBone";
    m_placesSkin = placesBoth || skin.placement[index] == "onlySkin";
}

void SkinPiece::_changeSkinOnRender(Bone& bone, int displayCount) const {
    const StepTimer timer("===_changeSkinOnRender=====");
    bone.setVisible(true);
    if (m_placesBone)
        setBoneCustomParam(bone, m_skin.BoneRotation[m_index],
                           {m_skin.BonePositionX[m_index], m_skin.BonePositionY[m_index]},
                           m_skin.ZOrder[m_index]);
    // A piece that places only the bone keeps the displays that the bone already has.
    if (m_placesBone && !m_placesSkin) return;

    const bool isBare = m_skin.Src[m_index].empty();
    for (int index = 0; index < displayCount; ++index) {
        Node* display = isBare ? Skin::create("") : createDisplay();
        // A missing picture or armature ends the loop, but the bone stays visible and keeps the
        // place it was just given.
        if (!display) return;
        bone.addDisplay(display, index);
        bone.changeDisplayByIndex(isBare ? -1 : index, isBare);
    }
}

Node* SkinPiece::createDisplay() const {
    const std::string& source = m_skin.Src[m_index];
    const float rotation = m_skin.SkinRotation[m_index];
    if (m_skin.skinSrcType[m_index] != 0) {
        Armature* armature = createBattleArmature("texture/equip/" + source + ".csb", source);
        if (!armature) return nullptr;
        armature->getAnimation()->playWithIndex(0, -1, 1);
        if (m_placesSkin) setSkinRotationAndScale(*armature, rotation, getScale(), getPosition());
        return armature;
    }
    Skin* skin = Skin::create(source + ".png");
    if (!skin) return nullptr;
    skin->setAnchorPoint({m_skin.AnchorPointX[m_index], m_skin.AnchorPointY[m_index]});
    if (m_placesSkin) setSkinRotationAndScale(*skin, rotation, getScale(), getPosition());
    return skin;
}

void SkinPiece::redirectExpressions(Bone& bone, const std::string& folder) const {
    for (int index = 1; index < bone.getDisplayCount(); ++index) {
        auto* skin = dynamic_cast<Skin*>(bone.getDisplay(index));
        if (!skin) continue;
        const std::string name = skin->getPictureName();
        // Only the file name survives: "a/b/smile.png" with folder "c" gives "c/smile.png".
        // Without a slash, npos + 1 wraps to 0 and the whole name is kept.
        skin->setPictureName(folder + "/" + name.substr(name.rfind('/') + 1));
        setSkinRotationAndScale(*skin, m_skin.SkinRotation[m_index], getScale(), getPosition());
    }
}

Vec2 SkinPiece::getScale() const {
    return {m_skin.SkinScaleX[m_index], m_skin.SkinScaleY[m_index]};
}

Vec2 SkinPiece::getPosition() const {
    return {m_skin.SkinPositionX[m_index], m_skin.SkinPositionY[m_index]};
}

}  // namespace Orvanta
