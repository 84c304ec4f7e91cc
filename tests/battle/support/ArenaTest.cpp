/*
 * Builds a small battle out of files and records written here, and makes the skills, blows and
 * enemies the tests need. SetUp writes the map, stage and armature, loads the tables, adds the
 * dummies to them and enters the stage, then waits until the hero is active. The builders return
 * plain records, which addSkill() stores for attacks by name and strike() applies at once.
 * TearDown takes the battle down before the singletons it reads from, so nothing registered in one
 * test reaches the next.
 */
#include "battle/support/ArenaTest.h"

#include <filesystem>

#include "app/start/ModeFlags.h"
#include "app/start/registReaders.h"
#include "battle/actors/skills/SkillObject.h"
#include "battle/actors/visuals/ArmatureCache.h"
#include "battle/actors/visuals/VisualEffectManager.h"
#include "battle/world/drama/DramaManager.h"
#include "config/ConfigDataManager.h"
#include "config/LocaleManager.h"
#include "config/SkillInfoReader.h"
#include "config/StageInfoConfigManager.h"
#include "core/windows/ModuleUI.h"
#include "engine/io/FileUtils.h"
#include "record/GameRecord.h"
#include "record/StageRecordManager.h"
#include "stages/session/StageGlobalInfoManager.h"

namespace Orvanta {
namespace {

// The folder is made first, so that a nested name such as data/map/arena.xml has a place to go.
void put(const std::string& name, const std::string& content) {
    FileUtils::instance().createDirectory(std::filesystem::path(name).parent_path());
    FileUtils::instance().writeFile(name, content);
}

// Composes the dummy's skeleton as XML. A movement of 12 frames lasts 0.2 s at 60 frames a second;
// those in the first list loop, those in the second play once.
std::string dummyArmature() {
    // The track moves the main bone by 100 in the first 20 frames, and the bone stays there for
    // the last 10.
    std::string moves = R"(<move name="Lunge" frames="30">
        <track bone="MAINBone"><key at="0"/><key at="20" x="100"/></track></move>)";
    for (const std::string name : {"Idle1", "Move", "Walk", "FightIdle", "Jump_Up", "Jump_Down", "Dash_Loop",
                                   "Back_Loop", "BreakFront_Loop"})
        moves += "<move frames='12' loop='1' name='" + name + "'/>";
    for (const std::string name : {"Break",          "Death",        "Jump_Start",    "Jump_End",
                                   "StandUp",        "Back_Start",   "Back_End",      "BreakFront_Start",
                                   "BreakFront_End", "Dash_Start",   "Dash_End",      "DashBack",
                                   "DashBack_Air",   "PrepareFight", "ExitFightIdle", "Overkill_Start",
                                   "Onground",       "Fuhuo",        "Appear",        "Swing"})
        moves += "<move frames='12' name='" + name + "'/>";
    return R"(<armatures><armature name="Dummy"><bone name="MAINBone"/>
        <bone name="body" parent="MAINBone" y="50"><skin src="UI/Common/ring.png"/></bone>)" +
           moves + "</armature></armatures>";
}

// Fills what characters and NPCs have in common, so hero and enemies behave alike. The tables must
// be loaded, because the actions start as a copy of an existing character's; the lines after that
// change only the copy.
void describeDummy(BaseEntityInfo& info, const std::string& id) {
    info.Id = id;
    info.Hp = 1000;
    info.MoveSpeed = 400;
    info.JumpHeight = 200;
    info.SeekRange = 2000;
    info.width = info.height = 100;
    info.ArmaturePath = "Role/Dummy.csb";
    info.visual.SourceFile = "Dummy";
    info.visual.perHpOne = 1000;
    info.visual.actions = ConfigDataManager::getInstance()->getCharacterEntInfoById("ASSA_1")->visual.actions;
    info.visual.actions.dashType = "Normal";
    info.visual.actions.dashVelocityX = 1800;
    info.visual.actions.dashDis = 450;
    info.visual.actions.disappearType = 1;
    info.visual.actions.breakFrameIdx = 2;
}

}  // namespace

void ArenaTest::SetUp() {
    EngineTest::SetUp();
    // A fixed seed makes the battle's drand48 family of random numbers repeat from run to run.
    srand48(1);
    isDebugMode = false;
    registReaders();
    // The files must exist before the stage is entered, since the stage names the map and the map
    // its road.
    writeFiles();
    LocaleManager::getInstance()->load();
    ConfigDataManager::getInstance()->init(nullptr);
    // Comes after init(), because the records go into its tables and borrow from one that is
    // already there.
    addRecords();

    runScene();
    StageGlobalInfoManager::renew()->enterStage("arena");
    // The player is checked first: hero() goes through the current frame, which does not exist
    // until the stage has been loaded.
    ASSERT_TRUE(runUntil([] { return GameFrame::currentPlayer() && hero().getIsFirstActivate(); }, 20));
    // Puts the hero at a known place, wherever the entry left it; many expected positions in the
    // tests count from 500.
    hero().setPosition(500, kLand);
    hero().setMapAiParam({});
    run(0.5f);
}

// The stage's map id 1 leads through its mapping to the files arena and arena_logic. The length
// 3000 stands in the layer, the road and the mapping and matches kLength, and the road's height of
// 150 matches kLand, so these have to change together.
void ArenaTest::writeFiles() {
    put("Role/Dummy.csb", dummyArmature());
    put("data/map/arena.xml", R"(<map><simpleInfo mapScale="1" roleScale="1" baseSkillScale="1"/>
        <layer><info layerTag="30" speedRatio="1" length="3000"/></layer>
        <road><info posX="0" posY="150"/><info posX="3000" posY="150"/></road></map>)");
    put("data/map/arena_logic.xml", "<logic/>");
    put("data/stage/arena.xml", R"(<stage><simpleInfo name="arena" enterMapId="1" enterPos="500"/>
        <mapMapping><info id="1" mapFile="arena" logicFile="arena_logic" mapLength="3000"/></mapMapping></stage>)");
}

// Adds one record for the hero and one for the enemies, then a saved character that points to the
// hero's record.
void ArenaTest::addRecords() {
    CharacterEntInfo character;
    describeDummy(character, kHero);
    character.burst.SkillId = "DummyBurst";
    ConfigDataManager::getInstance()->addCharacterEntInfo(kHero, character);
    NPCEntInfo npc;
    describeDummy(npc, kDummy);
    ConfigDataManager::getInstance()->addNPCEntInfo(kDummy, npc);

    CharacterData own;
    own.m_infoId = kHero;
    own.m_saveInstanceId = 1;
    own.m_totalHp = 1000;
    own.m_totalAtk = own.m_totalDef = own.m_totalSkill = 0;
    GameRecord& record = *GameRecord::getInstance();
    // The key 1 is also the character's instance id and the current and first role, and these must
    // agree for the battle to find its player.
    record.m_characterDataMap[1] = own;
    record.setCurRoleId(1, StageType::Normal, 0);
    record.setFirstRoleId(1);
    record.setPlayerName("Tester");
}

// Lets go of the added enemies first, then replaces the battle's scene and plays two frames so
// that the change takes effect.
void ArenaTest::leave() {
    m_added.clear();
    runScene();
    step(2);
}

// The battle goes first, while the tables and caches its entities use still exist. Deleting the
// singletons makes the next test load them anew, without this one's skills and changed records.
void ArenaTest::TearDown() {
    DramaManager::getGlobalDramaManager()->clear();
    leave();
    StageGlobalInfoManager::end();
    VisualEffectManager::getInstance()->clearAllEffect();
    GameRecord::clearAll();
    isDebugMode = true;
    EngineTest::TearDown();
    ModuleUI::destroy();
    ArmatureCache::deleteInstance();
    StageRecordManager::deleteInstance();
    StageInfoConfigManager::deleteInstance();
    SkillInfoReader::deleteInstance();
    ConfigDataManager::deleteInstance();
    LocaleManager::deleteInstance();
}

NPCEntInfo& ArenaTest::dummyRecord() {
    return *ConfigDataManager::getInstance()->getNPCEntInfoById(kDummy);
}

// The name counts the enemies added so far, such as enemy0 and enemy1. Two params made before
// either is added would therefore share a name.
AddEntityParam ArenaTest::enemyAt(float x, const std::string& id) {
    return {.id = id,
            .name = "enemy" + std::to_string(m_added.size()),
            .posX = x,
            .posY = kLand,
            .level = 1,
            .campType = static_cast<int>(CampType::Enemy),
            .faceDir = static_cast<int>(LogicDir::Left)};
}

EntityObject& ArenaTest::add(const AddEntityParam& param) {
    EntityObject* entity = world().createEntityByParam(param);
    // An id without a record fails the test with its name instead of going on with a null pointer.
    if (!entity) throw std::runtime_error("no NPC " + param.id);
    // Held here so that the reference given out stays valid after the fighter has died and left
    // the world.
    m_added.pushBack(entity);
    world().addNpc(entity, 0);
    step();
    return *entity;
}

// The hit box is 150 wide and centred 75 ahead, so it reaches from the caster's own position to
// 150 in front.
SkillObjInfo ArenaTest::swing(std::vector<Respond> responds) {
    return {.endType = "actionEnd",
            .startAction = {.name = "Swing", .totalTime = 0.5f, .castTriggerTime = 0.1f},
            .check = {.type = "near",
                      .damageType = "once",
                      .collision = {.posType = "self_pos",
                                    .target = "enemy",
                                    .anchorX = 0.5f,
                                    .width = 150,
                                    .height = 400,
                                    .posX = 75}},
            .responds = std::move(responds)};
}

// Takes the swing's timing and turns its check into a flight: 600 a second for 1 s reach 600
// ahead.
SkillObjInfo ArenaTest::shot(std::vector<Respond> responds) {
    SkillObjInfo object = swing(std::move(responds));
    object.endType = "durationEnd";
    object.check.type = "remote";
    object.check.pathType = "line";
    object.check.speedX = 600;
    object.check.flyTime = 1;
    // Replaces the whole box, so nothing of the swing's offset of 75 remains. The height of 50 is
    // half of the dummy's 100.
    object.check.collision = {.posType = "self_pos",
                              .target = "enemy",
                              .anchorX = 0.5f,
                              .anchorY = 0.5f,
                              .width = 20,
                              .height = 20,
                              .posY = 50};
    return object;
}

Respond ArenaTest::damage(int value) {
    return {.type = "decreaseHP", .value = value, .criFactor = 1.5f};
}

Respond ArenaTest::breaks(HitEffectType type) {
    // The wanted effect gets the probability 1 and the others 0, so luck plays no part: KnockBack
    // gives 0, 1, 0.
    const auto chance = [type](HitEffectType of) { return type == of ? 1.0f : 0.0f; };
    return {.type = "break",
            .breakProbability = chance(HitEffectType::Break),
            .knockBackProbability = chance(HitEffectType::KnockBack),
            .knockFlyProbability = chance(HitEffectType::KnockFly),
            .knockBackDis = 200,
            .knockFlyHeight = 300,
            .knockFlyVelocityX = 100,
            .inBreakTime = 0.4f,
            .actionPriorityVal = 4};
}

// A skill of the same name is replaced. The returned reference is the stored record, so a caller
// can still set fields such as autoCombo or cdTime on it.
SkillCompositeInfo& ArenaTest::addSkill(const std::string& name, std::vector<SkillObjInfo> segments) {
    for (SkillObjInfo& segment : segments) segment.ownerSkillName = name;
    return SkillInfoReader::getInstance()->m_skillCompositeInfoMap[name] = {.SkillName = name,
                                                                            .skillObjs = std::move(segments)};
}

void ArenaTest::addSharedObject(const SkillObjInfo& object) {
    SkillInfoReader::getInstance()->m_childSkillObjInfoMap[object.name] = object;
}

// Calls the response directly instead of playing the swing, so distance, hit box and timing do not
// matter.
void ArenaTest::strike(EntityObject& source, EntityObject& victim, std::vector<Respond> responds) {
    const SkillObjInfo info = swing(std::move(responds));
    SkillObject::createSkillObject(&source, &info, nullptr)
        ->respondOnEntity(&victim, victim.getCenter(), {1, 0});
}

bool ArenaTest::runUntil(const std::function<bool()>& isSo, float limit) {
    // The condition is asked before each frame, so one that already holds costs no time, and once
    // more at the end, so the last frame counts. It is asked repeatedly and must change nothing.
    for (float time = 0; time < limit && !isSo(); time += kFrame) step();
    return isSo();
}

const std::string& ArenaTest::movementOf(const EntityObject& entity) {
    return entity.getMainRender()->getAnimation()->getCurrentMovementName();
}

}  // namespace Orvanta
