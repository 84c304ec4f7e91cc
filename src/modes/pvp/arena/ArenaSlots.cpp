#include "modes/pvp/arena/ArenaSlots.h"

#include "battle/actors/EntityCreateHelper.h"
#include "battle/actors/entity/EntityObject.h"
#include "config/ConfigDataManager.h"
#include "config/LocaleManager.h"
#include "core/base/FindRecord.h"
#include "core/labels/OrvantaRichLabel.h"
#include "core/widgets/ButtonBinding.h"
#include "modes/pvp/PvpRolePicker.h"
#include "record/GameRecord.h"
#include "server/functions/WebServersArena.h"
#include "server/functions/WebServersGrowth.h"
#include "stages/prefight/StageRoleChooseListView.h"

namespace Orvanta {

namespace {

constexpr int kNobody = -1;

std::map<int, CharacterData>& lineup() {
    return GameRecord::getInstance()->m_pvpCharMap;
}

int idIn(int slot) {
    const CharacterData* character = findRecord(lineup(), slot);
    return character ? character->m_saveInstanceId : kNobody;
}

void showFigure(Node& place, const CharacterData& character) {
    constexpr float kScale = 0.75f;
    place.removeAllChildren();
    EntityObject* figure = EntityCreateHelper::createPlayerByRoleData(&character, "pvpEnt", true);
    if (!figure) return;
    figure->setScale(kScale);
    place.addChild(figure);
}

void showCharacter(Node& node, const CharacterData& character) {
    const CharacterEntInfo* info =
        ConfigDataManager::getInstance()->getCharacterEntInfoById(character.m_infoId);
    Node* place = nullptr;
    OrvantaRichLabel* power = nullptr;
    bindChildren(&node, {bind("pvpCharNode", place), bind("Text_Power", power),
                         showText("Text_CharId", info ? localized(info->visual.Title) : "")});
    showFigure(*place, character);
    power->setDefaultFontColor({0, 255, 0});
    power->setString(localized("Charfight") + std::to_string(character.getVisualBattlePoint()), true);
}

}  // namespace

ArenaSlots::ArenaSlots(Node& root) : m_root(root) {
    for (int slot = 1; slot <= kSlots; ++slot) {
        const std::string filled = "fightCharNode_" + std::to_string(slot);
        const std::string empty = "unlockCharNode_" + std::to_string(slot);
        const auto pick = [this, slot] { _showRoleList(slot, Listed::all); };
        bindChildren(
            &root,
            {Orvanta::bind(filled, m_slots[slot - 1].filled), Orvanta::bind(empty, m_slots[slot - 1].empty),
             labelledButton(filled + "/replaceBtn", "Replace", ButtonWithLabel::ColorType::gold, pick),
             onTap(empty + "/pvpPaiBtn", pick)});
        show(slot, findRecord(lineup(), slot));
    }
}

void ArenaSlots::_showRoleList(int slot, Listed listed) {
    // A recruiting may be answered after the scene has gone.
    const auto choose = [this, slot, root = RefPtr(&m_root)](int id) {
        if (root->isRunning()) chooseRoleId(slot, id);
    };
    const PvpRolePicker picker{.stage = StageType::LivePvp,
                               .host = UITypeName::Pvp,
                               .currentId = idIn(1),
                               .onPicked = choose,
                               .getMarkedId = [] { return idIn(1); },
                               .onRecruited = [choose](const std::string&, int id) { choose(id); }};
    StageRoleChooseListView* window = picker.open();
    if (window && listed == Listed::locked) window->getList()->initLockedList();
}

void ArenaSlots::chooseRoleId(int slot, int charInstanceId) {
    const int replaced = idIn(slot);
    if (replaced == charInstanceId) return;
    for (int former = 1; former <= kSlots; ++former) {
        if (idIn(former) != charInstanceId) continue;
        if (replaced != kNobody) {
            setFightNode(former, replaced);
        } else {
            lineup().erase(former);
            show(former, nullptr);
        }
    }
    setFightNode(slot, charInstanceId);
    WebServersArena::uploadPvpCharMap(nullptr);
    WebServersGrowth::keepMainTeam();
}

void ArenaSlots::setFightNode(int slot, int charInstanceId) {
    GameRecord& record = *GameRecord::getInstance();
    const CharacterData* character = findRecord(record.m_characterDataMap, charInstanceId);
    if (!character) return;
    lineup()[slot] = *character;
    record.setCurRoleId(charInstanceId, StageType::Normal, slot - 1);
    show(slot, character);
}

void ArenaSlots::show(int slot, const CharacterData* character) {
    const auto& [filled, empty] = m_slots[slot - 1];
    if (!filled || !empty) return;
    filled->setVisible(character);
    empty->setVisible(!character);
    if (character) showCharacter(*filled, *character);
}

}  // namespace Orvanta
