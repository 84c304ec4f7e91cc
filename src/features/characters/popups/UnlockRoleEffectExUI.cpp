/*
 * Fills a result window from the info data of a given item type and id, then brings its parts in
 * by stages. The success armature plays at once, the head and description appear after 1.5
 * seconds, and the light and the buttons wait for the armature's end.
 */
#include "features/characters/popups/UnlockRoleEffectExUI.h"

#include "config/LocaleManager.h"
#include "core/base/CallLater.h"
#include "core/labels/OrvantaRichLabel.h"
#include "core/layout/ArmatureHelpers.h"
#include "core/layout/NodeHelpers.h"
#include "core/widgets/ButtonWithLabel.h"
#include "engine/armature/Armature.h"
#include "player/items/ItemBoxWithText.h"
#include "player/notices/RecordViews.h"

namespace Orvanta {
namespace {

const FollowsRecord<UnlockRoleEffectExUI> kStays([](UnlockRoleEffectExUI&) {});

}  // namespace

bool UnlockRoleEffectExUI::init() {
    if (!initWithResultLayout("UI/Common/CharResultLayerEx.csb",
                              {bind("successArm", m_successArm), bind("lightArm", m_light),
                               bind("head-ib", m_head), bind("desc-richlabel", m_description)}))
        return false;
    return true;
}

void UnlockRoleEffectExUI::playWith(ItemType type, const std::string& infoId) {
    // No instance id is set here: the view comes from the type and the info id alone.
    const EntBagInfoViewData view = EntBagData{.m_type = type, .m_infoId = infoId}.getInfoViewData();
    view.updateToIcon(m_head);
    m_head->setItemName(localized(view.m_title));
    m_description->setString(localized(view.m_desc));
    playToEnd(*m_successArm, "Vipup", [this] {
        m_light->setVisible(true);
        revealButtons();
    });
    _startFadeActions();
}

void UnlockRoleEffectExUI::_startFadeActions() {
    setAllCOE(m_rootNode);
    m_light->setVisible(false);
    // Made transparent here, so that the timer below and the armature's end can bring them in.
    for (Node* node : std::vector<Node*>{m_head, m_description, m_returnBtn, m_shareBtn}) node->setOpacity(0);
    runAfter(*this, 1.5f, [this] {
        reveal(*m_head);
        reveal(*m_description);
    });
}

}  // namespace Orvanta
