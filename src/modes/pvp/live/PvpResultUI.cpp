#include "modes/pvp/live/PvpResultUI.h"

#include "config/LocaleManager.h"
#include "core/base/CallLater.h"
#include "core/labels/OrvantaRichLabel.h"
#include "core/labels/TTFLabelHelper.h"
#include "core/layout/ArmatureHelpers.h"
#include "core/layout/NodeHelpers.h"
#include "core/widgets/ButtonBinding.h"
#include "engine/actions/Actions.h"
#include "engine/armature/Armature.h"

namespace Orvanta {

namespace {

void conceal(Node& node) {
    setAllCOE(&node);
    node.setVisible(false);
    node.setOpacity(0);
}

// Once: a defeat asks for it again in each round.
void reveal(Node& node) {
    constexpr float kFadeTime = 0.45f;
    if (node.isVisible()) return;
    node.setVisible(true);
    node.runAction(actions::fadeIn(kFadeTime));
}

}  // namespace

bool PvpResultUI::init(const InitParam& param) {
    using Color = ButtonWithLabel::ColorType;
    Node* tallyPlace = nullptr;
    if (!initWithLayout(
            "UI/PvpLayer/PvpResultNode.csb",
            {bind("exitBtn", m_exitBtn), bind("againBtn", m_againBtn), bind("resultNode", tallyPlace),
             bind("winNode", m_winNode), bind("revolvingBg", m_revolvingBg),
             labelledButton("exitBtn", "LC_EXIT", Color::blue, param.onExit),
             labelledButton("againBtn", "LC_PVP_TRY_AGAIN", Color::gold, param.onAgain)}))
        return false;

    addTally(*tallyPlace, param);
    for (Node* node : std::initializer_list<Node*>{m_tallyLabel, m_exitBtn, m_againBtn}) conceal(*node);
    param.isWin ? initWin() : initLose();

    return true;
}

void PvpResultUI::addTally(Node& place, const InitParam& param) {
    OrvantaRichLabel* label = TTFLabelHelper::createRichLabel(
        localized("LC_PVP_RESULT_STAT", param.winCount, param.loseCount), 24, 0);
    label->setDefaultOutLineSize(3);
    label->refresh();
    place.addChild(label);
    m_tallyLabel = label;
}

void PvpResultUI::initWin() {
    m_winNode->setVisible(true);
    runAfter(*this, 0.4f, [this] { _showButtons(); });
}

void PvpResultUI::initLose() {
    m_revolvingBg->setVisible(true);
    m_revolvingBg->runAction(actions::repeatForever(actions::rotateBy(2, 180)));

    Armature* title = loadArmature("UI/PvpLayer/Shibai.ExportJson", "Edp_Shibai");
    if (!title) return _showButtons();
    title->setPosition(m_revolvingBg->getPosition());
    m_revolvingBg->getParent()->addChild(title);
    title->setVisible(false);
    runAfter(*title, 0.3f, [this, title] {
        title->setVisible(true);
        playToEnd(*title, 0, [this, title] {
            title->getAnimation()->play("Edp_Shibai_Continue", -1, 1);
            _showButtons();
        });
    });
}

void PvpResultUI::_showButtons() {
    stopAllActions();
    runAfter(*this, 0.2f, [this] { reveal(*m_tallyLabel); });
    runAfter(*this, 0.6f, [this] {
        reveal(*m_exitBtn);
        reveal(*m_againBtn);
    });
}

}  // namespace Orvanta
