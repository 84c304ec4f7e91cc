#include "modes/pve/ModeResultLayer.h"

#include "config/LocaleManager.h"
#include "core/labels/OutlinedLabels.h"
#include "core/layout/ArmatureHelpers.h"
#include "core/layout/NodeHelpers.h"
#include "engine/armature/Armature.h"

namespace Orvanta {

void ModeResultLayer::playVictory(Armature& title, std::function<void()> then) {
    playToEnd(title, "Edp_Shengli", [animation = title.getAnimation(), then = std::move(then)] {
        animation->play("Edp_Shengli_Continue", -1, 1);
        if (then) then();
    });
}

void ModeResultLayer::playCaption(Armature& caption, const std::string& movement,
                                  std::function<void()> then) {
    caption.setVisible(true);
    playToEnd(caption, movement, std::move(then));
}

bool ModeResultLayer::initResult(const std::string& file, const std::vector<ChildBinding>& children) {
    if (!initWithLayout(file, children)) return false;
    swallowAllTouchEvent([this] {
        if (std::exchange(m_awaitsTap, false)) onAwaitedTap();
    });
    return true;
}

Label* ModeResultLayer::awaitTap(float hintX, float fontSize) {
    m_awaitsTap = true;
    Label* hint = createOutlinedLabel(localized("id_touch_anywhere"), fontSize);
    hint->setPosition(hintX, 30);
    m_rootNode->addChild(hint);
    pulse(*hint, 0.5f);
    return hint;
}

}  // namespace Orvanta
