/*
 * Loads a layout once, wires its two buttons to the given actions, and fills in pictures and words
 * for whichever stage is shown. init fails when the layout doesn't load, and show relies on the
 * nodes that init has bound.
 */
#include "stages/prefight/NpcStageFace.h"

#include "battle/world/files/StageInfo.h"
#include "config/LocaleManager.h"
#include "core/layout/ChildBinder.h"
#include "engine/layout/LayoutLoader.h"
#include "engine/render/Sprite.h"
#include "engine/text/Label.h"

namespace Orvanta {

bool NpcStageFace::init(const Action& fight, const Action& close) {
    Node* layout = layout_loader::load("UI/StageChoose/UseNpcStageInfoLayer.csb");
    if (!layout) return false;
    addChild(layout);
    bindChildren(layout,
                 {bind("title-sprite", m_title), bind("img-sprite", m_image), bind("move-node", m_words),
                  bind("move-node/desc-label", m_description), bind("move-node/name-label", m_speaker),
                  onTap("fight-btn", fight), onTap("close-btn", close)});
    // show adds each stage's offset to this saved place and not to the current one, so offsets
    // don't add up: 10 and then 5 leaves the words 5 from home.
    m_wordsHome = m_words->getPosition();
    return true;
}

void NpcStageFace::show(const SimpleInfo& stage) {
    m_title->setPicture(stage.useNpcTitle);
    m_image->setPicture(stage.useNpcTitleImg);
    m_description->setString(localized(stage.useNpcDesc));
    m_speaker->setString("---" + localized(stage.useNpcName));
    m_words->setPosition(m_wordsHome + stage.useNpcMoveNodeOffset);
}

}  // namespace Orvanta
