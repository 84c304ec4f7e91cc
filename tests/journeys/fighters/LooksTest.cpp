#include "battle/actors/looks/EntityLook.h"
#include "battle/actors/visuals/ArmatureCache.h"
#include "battle/actors/visuals/VisualEffectManager.h"
#include "battle/world/render/GameWorldRender.h"
#include "config/ConfigDataManager.h"
#include "engine/armature/ArmatureDataManager.h"
#include "engine/text/Label.h"
#include "journeys/fighters/Sparring.h"

namespace Orvanta {

class Looks : public Sparring {
protected:
    static ConfigDataManager& config() { return *ConfigDataManager::getInstance(); }
    static VisualEffectManager& effects() { return *VisualEffectManager::getInstance(); }
    static Bone* bone(const std::string& name) { return hero().getMainRender()->getBone(name); }
    static VisualEffectPosDesc& place(const std::string& id) {
        return config().m_visualEffectPosDescMap.at(id);
    }
};

TEST_F(Looks, EquipmentBringsItsSkinAndItsGlowAndTakesThemAlong) {
    hero().look().changeEquipByInfoId("Dagger_1");
    hero().look().changeEquipByInfoId("Helmet_1");
    nextFrame();
    EXPECT_EQ(bone("offhand")->getDisplayPictureName(0), "Role/Skins/dagger.png");
    EXPECT_EQ(bone("HATBone")->getDisplayPictureName(0), "Role/Skins/band.png");
    ASSERT_TRUE(bone("blade_glow"));
    EXPECT_EQ(bone("blade_glow")->getParentBone(), bone("weapon"));
    look("dressed");

    hero().changePartSkin("Assa_Weapon", "master_weapon", false);
    nextFrame();
    EXPECT_FALSE(bone("blade_glow"));
    EXPECT_EQ(bone("weapon")->getDisplayPictureName(0), "Role/Skins/staff.png");
    EXPECT_EQ(bone("offhand")->getDisplayPictureName(0), "Role/Skins/dagger.png")
        << "the skin has no piece for it";
}

TEST_F(Looks, SkinsHideReplaceAndMoveBones) {
    SkinInfo& hat = config().m_skinInfoMap.at("headband_1");
    hat.IsHideHair = true;
    hero().changePartSkin("Assa_Hat", "headband_1", false);
    hero().playAnimation("Move", true);
    EXPECT_EQ(bone("HAIRBone")->getShownDisplay(), nullptr);
    hat.IsChangeHair = true;
    hat.BonePositionY = {50};
    hero().changePartSkin("Assa_Hat", "headband_1", false);
    EXPECT_EQ(bone("HATBone")->getShownDisplay(), nullptr);
    EXPECT_TRUE(bone("HAIRBone")->getShownDisplay());
    EXPECT_EQ(bone("HAIRBone")->getBoneData().y, 50);

    SkinInfo& coat = config().m_skinInfoMap.at("leather_1");
    coat.Src = {""};
    coat.placement = {"onlyBone"};
    hero().changePartSkin("Assa_Body", "leather_1", false);
    EXPECT_TRUE(bone("body")->getShownDisplay());
    coat.placement = {"onlyPic"};
    hero().changePartSkin("Assa_Body", "leather_1", false);
    EXPECT_EQ(bone("body")->getShownDisplay(), nullptr);
}

TEST_F(Looks, AFaceChangesAndComesBack) {
    hero().changeEmotion("face/eye_happy.png", "face/eye_happy.png", "face/mouth_open.png");
    EXPECT_EQ(bone("MOUTHBone")->getDisplayPictureName(0), "face/mouth_open.png");
    hero().restoreEmotion(false, true, true);
    EXPECT_EQ(bone("LEYEBone")->getDisplayPictureName(0), "");
    EXPECT_EQ(bone("REYEBone")->getDisplayPictureName(0), "face/eye.png");
}

TEST_F(Looks, AnEffectWaitsShowsAndEndsAndStandsStillInAPause) {
    place("stab").DelayTime = 0.5f;
    place("stab").ExistTime = 1;
    hero().look().createVisualEffectById("stab");
    wait(0.4f);
    EXPECT_FALSE(bone("stab"));
    wait(0.2f);
    effects().pause();
    wait(3);
    effects().resume();
    wait(0.7f);
    EXPECT_TRUE(bone("stab"));
    wait(0.4f);
    EXPECT_FALSE(bone("stab"));
    EXPECT_EQ(effects().getEffectCount(), 0u);
}

TEST_F(Looks, OnlyTheEffectThatIsGivenABoneLeavesItsOwn) {
    const std::string own = place("stab").ParentBoneName;
    for (const std::string given : {"body", ""}) {
        hero().look().createVisualEffectById("stab", nullptr, true, nullptr, given);
        wait(0.1f);
        ASSERT_TRUE(bone("stab"));
        EXPECT_EQ(bone("stab")->getParentBone(), bone(given.empty() ? own : given));
    }
}

TEST_F(Looks, AShotsEffectFliesAlongOrStaysWhereItWasCast) {
    EntityObject& archer = spawn("ARCHER_1", 1300);
    archer.setFaceDir(LogicDir::Left);
    const auto& road = world().getRender()->getLayer(kRoadLayer)->getChildren();
    for (const auto& [position, flies] : {std::pair("World_bySkill", true), {"World_byOnceSkill", false}}) {
        place("arrow").PositionType = position;
        const std::vector<RefPtr<Node>> others(road.begin(), road.end());
        const auto findArrow = [&] {
            return std::ranges::find_if(road,
                                        [&](const auto& node) { return !std::ranges::count(others, node); });
        };
        archer.tryAttackBehavior("Archer_Shot", &hero());
        waitUntil([&] { return findArrow() != road.end(); });
        const RefPtr<Node> arrow = *findArrow();
        const float x = arrow->getPositionX();
        wait(0.2f);
        EXPECT_EQ(arrow->getPositionX() < x, flies) << position;
        waitUntil([&] { return !arrow->getParent(); });
    }
}

TEST_F(Looks, EffectsEndWithTheirFighterAndThoseThatNobodyTakesAreFreed) {
    place("stab").ExistTime = -1;
    EntityObject& bandit = spawn("BANDIT_1", 1000);
    for (const char* id : {"stab", "mark"}) bandit.look().createVisualEffectById(id);
    wait(3);
    EXPECT_EQ(effects().getEffectCount(), 2u);
    bandit.disappearFromWorld(EntityDisappearType::Fade, 0.1f);
    nextFrame();
    EXPECT_EQ(effects().getEffectCount(), 0u);

    place("claw").ParentBoneName = "none";
    for (const char* id : {"", "unknown", "claw", "arrow"})
        EXPECT_EQ(hero().look().createVisualEffectById(id), nullptr) << id;
    place("aura").PositionType = "World_byEntity";
    const RefPtr loose = hero().look().createVisualEffectById("aura");
    nextFrame();
    EXPECT_EQ(loose->getReferenceCount(), 1u);
}

TEST_F(Looks, AnEffectPlaysItsOutActionBeforeItGoes) {
    place("fire").PositionType = "Entity";
    const std::size_t children = hero().getChildrenCount();
    hero().look().createVisualEffectById("fire");
    wait(0.5f);
    effects().clearEffectByIDAndParent("fire", hero().getMainRender());
    wait(0.1f);
    EXPECT_EQ(hero().getChildrenCount(), children + 1);
    wait(0.3f);
    EXPECT_EQ(hero().getChildrenCount(), children);
}

TEST_F(Looks, TheCacheCountsUsersAndFindsWhatSummonsNeed) {
    ArmatureCache& cache = *ArmatureCache::getInstance();
    const std::string file = "Role/Thief.csb";
    cache.addArmatureInfo(file);
    cache.addArmatureInfo(file);
    cache.removeArmatureInfo(file);
    EXPECT_TRUE(ArmatureDataManager::instance().isLoaded(file));
    cache.removeArmatureInfo(file);
    EXPECT_FALSE(ArmatureDataManager::instance().isLoaded(file));

    config().getNPCEntInfoById("WOLF_1")->SkillList = {"Shaman_Call", "Chief_Call", "unknown"};
    std::set<std::string> pictures, files;
    std::map<std::string, std::string> names;
    cache.addSkillName({"Chief_Call"});
    cache.parseArmaturePathBySkill(pictures, files, names);
    EXPECT_EQ(files, (std::set<std::string>{"Role/Bat.csb", "Role/Wolf.csb"}));
    EXPECT_EQ(names["Role/Bat.csb"], "Bat");
}

TEST_F(Looks, ANumberGoesBackToItsPoolOnceAndComesOutOpaque) {
    LabelPool pool("UI/FightUI/npc.fnt");
    Label* label = pool.get();
    hero().addChild(label);
    label->setOpacity(0);
    pool.putBack(label);
    pool.putBack(label);
    EXPECT_EQ(label->getParent(), nullptr);
    EXPECT_EQ(pool.getFreeCount(), 1u);
    EXPECT_EQ(pool.get()->getOpacity(), 255);
    pool.fill();
    pool.reset();
    pool.fill();
    EXPECT_EQ(pool.getFreeCount(), 221u);
}

}  // namespace Orvanta
