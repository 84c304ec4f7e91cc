/*
 * Compares the movements that a fighter's record and skills name with those in its armature. Each
 * findFighterFaults first fills a Needs with names, then lets check load the armature and append
 * one line per fault. Needs keeps two sets: the names that must exist, and those among them that
 * must not loop. Being sets, they hold a name once however many skills use it, and so it is told
 * once per armature.
 */
#include "testing/package/FighterFaults.h"

#include "battle/actors/entity/EntityObject.h"
#include "config/SkillInfoReader.h"
#include "config/records/EntityRecords.h"
#include "core/base/FindRecord.h"
#include "engine/armature/ArmatureData.h"
#include "engine/armature/ArmatureDataManager.h"

namespace Orvanta {
namespace {

using Names = std::vector<std::string>;

// The movements that one fighter needs.
class Needs {
public:
    void add(const Names& names) { m_all.insert(names.begin(), names.end()); }

    // Adds to both sets, as check walks m_all and merely looks names up in m_ending; a name in
    // m_ending alone would go unchecked.
    void addEnding(const Names& names) {
        add(names);
        m_ending.insert(names.begin(), names.end());
    }

    void addSkills(const Names& skillIds) {
        // An id without a record is passed over, so fields that may be blank can be handed in as
        // they are.
        for (const std::string& id : skillIds)
            if (const SkillCompositeInfo* skill = findSkill(id))
                for (const SkillObjInfo& object : skill->skillObjs) addSkillObject(object);
    }

    void addFighting(const EntityActionInfo& act) {
        add({act.idle, act.run, act.walk, act.jumpUp, act.jumpDown, act.backing, act.backFronting,
             act.breakFloatStart, "Onground"});
        addEnding({act.beBreak, act.death, act.jumpStart, "Jump_End", act.standUp, act.backStart, act.backEnd,
                   act.backFrontStart, act.backFrontEnd});
    }

    void check(const std::string& id, const std::string& file, const std::string& name, Names& faults) const {
        ArmatureDataManager::instance().addFile(file);
        const auto armature = ArmatureDataManager::instance().getData(name);
        // Without an armature there is nothing to compare, so one line stands for all its
        // movements.
        if (!armature) return faults.push_back(id + ": no armature " + name);
        const auto fault = [&](const std::string& text) { faults.push_back(id + ": " + name + " " + text); };
        if (std::ranges::count(armature->bones, "MAINBone", &engine::BoneInfo::name) == 0)
            fault("lacks the bone MAINBone");
        for (const std::string& needed : m_all) {
            const auto movement = std::ranges::find(armature->movements, needed, &MovementData::name);
            if (movement == armature->movements.end()) {
                // A record may leave a movement blank. The blank name gets into m_all with the
                // others and is dropped here.
                if (!needed.empty()) fault("lacks the movement " + needed);
            } else if (movement->loop && m_ending.contains(needed)) {
                fault("loops " + needed + ", whose end the game waits for");
            }
        }
    }

private:
    void addSkillObject(const SkillObjInfo& object) {
        // Skill objects can name each other in a circle. Marking an object before following its
        // names ends the recursion: if A names B and B names A, the second visit to A returns at
        // once. The mark is the object's address, so objects must be passed by reference, not
        // copied.
        if (!m_objects.insert(&object).second) return;
        add({object.startAction.name});
        Names shared = object.skillLists;
        for (const ChildObjDesc& child : object.children) shared.push_back(child.objName);
        for (const std::string& name : shared)
            if (const SkillObjInfo* other =
                    findRecord(SkillInfoReader::getInstance()->m_childSkillObjInfoMap, name))
                addSkillObject(*other);
    }

    std::set<std::string> m_all;
    std::set<std::string> m_ending;
    std::set<const SkillObjInfo*> m_objects;
};

}  // namespace

std::vector<std::string> findFighterFaults(const CharacterEntInfo& character) {
    const EntityActionInfo& act = character.visual.actions;
    Needs needs;
    needs.addFighting(act);
    // These may loop: a looping "Win_Loop" is fine, while a looping "Win_Start" below is a fault.
    needs.add({act.dashLoop, "FightIdle", "Win_Loop", "Fuhuo", character.burst.prepareActName});
    needs.add(character.swapEquipSkillList);
    needs.addEnding({act.dashStart, act.dashEnd, act.dashBack, act.dashBack + "_Air", "PrepareFight",
                     "ExitFightIdle", "Win_Start"});
    needs.addSkills(character.SkillList);
    needs.addSkills({character.burst.SkillId, act.rebornCastSkillId, act.useItemCastSkillId});
    Names faults;
    needs.check(character.Id, character.ArmaturePath, character.visual.SourceFile, faults);

    // The small armature has needs of its own, so it gets a second Needs; its faults join the same
    // list.
    Needs ofHeadIcon;
    ofHeadIcon.add({"Idle1", "Idle9"});
    const std::string small = "Small_" + character.visual.SourceFile;
    if (!character.isNpcControl)
        ofHeadIcon.check(character.Id, "Object/Character/SmallAnimation/" + small + ".csb", small, faults);
    return faults;
}

std::vector<std::string> findFighterFaults(const NPCEntInfo& npc) {
    Needs needs;
    // A trap needs its opening and closing in place of the fighting movements; the skills further
    // down count for both kinds.
    if (npc.hasTrap) {
        needs.add({npc.visual.actions.idle, npc.trap.openIdle, npc.trap.closeIdle});
        needs.addEnding({npc.trap.openAct, npc.trap.closeAct});
        needs.addSkills({npc.trap.skillId, npc.trap.diedSkillId});
    } else {
        needs.addFighting(npc.visual.actions);
    }
    needs.add({npc.actName});
    needs.addSkills(npc.SkillList);
    Names faults;
    needs.check(npc.Id, npc.ArmaturePath, npc.visual.SourceFile, faults);
    // The mount is a second armature that must have the same movements as its rider.
    if (!npc.MountSourceFile.empty()) needs.check(npc.Id, npc.MountArmaturePath, npc.MountSourceFile, faults);
    return faults;
}

}  // namespace Orvanta
