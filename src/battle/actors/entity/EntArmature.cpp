#include "battle/actors/entity/EntArmature.h"

#include "engine/armature/Skin.h"

namespace Orvanta {
namespace {

template <class Visit>
void forEachSkin(const Armature& armature, const std::vector<std::string>& boneNames, Visit visit) {
    for (const std::string& name : boneNames) {
        const Bone* bone = armature.getBone(name);
        for (int i = 0; bone && i < bone->getDisplayCount(); ++i)
            if (auto* skin = dynamic_cast<Skin*>(bone->getDisplay(i))) visit(*skin);
    }
}

}  // namespace

bool EntArmature::init(const std::string& name) {
    if (!Armature::init(name)) return false;
    m_mainBone = getBone("MAINBone");
    return true;
}

void EntArmature::playAct(const std::string& name, int durationTo, int loop) {
    playActWithSpeed(name, durationTo, loop, 1);
}

void EntArmature::playActWithSpeed(const std::string& name, int durationTo, int loop, float speed) {
    if (!m_isCanPlayAct) return;
    getAnimation()->setMovementHandler(nullptr);
    getAnimation()->setSpeedScale(speed);
    start(name, durationTo, loop);
}

void EntArmature::start(const std::string& name, int durationTo, int loop) {
    getAnimation()->play(name, durationTo, loop);
    if (m_takenTravel != 0 && isOnAct(name)) setPositionX(getPositionX() + std::exchange(m_takenTravel, 0));
}

void EntArmature::setMovementEventCallFunc(ArmatureAnimation::MovementHandler handler) {
    if (m_isCanPlayAct) getAnimation()->setMovementHandler(std::move(handler));
}

void EntArmature::gotoAndPlay(int frame) {
    if (!m_isCanPlayAct) return;
    getAnimation()->setMovementHandler(nullptr);
    getAnimation()->gotoAndPlay(frame);
}

void EntArmature::gotoAndPause(int frame) {
    if (!m_isCanPlayAct) return;
    getAnimation()->setMovementHandler(nullptr);
    getAnimation()->gotoAndPause(frame);
}

void EntArmature::stop() {
    getAnimation()->stop();
}

void EntArmature::playThen(const std::string& name, std::function<void()> atEnd) {
    if (!hasAct(name)) return atEnd();
    playAct(name, 0, 0);
    onActEnd(name, std::move(atEnd));
}

void EntArmature::onActEnd(const std::string& name, std::function<void()> atEnd) {
    setMovementEventCallFunc(
        [name, atEnd = std::move(atEnd)](Armature*, MovementEventType type, const std::string& movement) {
            if (type == MovementEventType::complete && movement == name) atEnd();
        });
}

Vec2 EntArmature::getMainBonePosition() const {
    return m_mainBone ? m_mainBone->getArmaturePosition() - Vec2(m_takenTravel, 0) : Vec2();
}

void EntArmature::takeBackTravel() {
    const float travel = getMainBonePosition().x;
    m_takenTravel += travel;
    setPositionX(getPositionX() - travel);
}

void EntArmature::setSkinColor(const Color3B& color) {
    if (color == m_skinColor) return;
    m_skinColor = color;
    for (const std::string& name : m_mainBones)
        if (Bone* bone = getBone(name)) bone->setColor(color);
}

void EntArmature::setAdditionColor(const Color4F& color) {
    forEachSkin(*this, m_mainBones, [&color](Skin& skin) {
        skin.setAdditiveColorEnabled(true);
        skin.setAdditiveColor(color);
    });
}

void EntArmature::enableAdditionColor(bool isOn) {
    forEachSkin(*this, m_mainBones, [isOn](Skin& skin) {
        skin.setAdditiveColorEnabled(isOn);
        skin.setAdditiveColor(Color4F(0, 0, 0, 0));
    });
}

void EntArmature::setMouseTalkParam(const std::vector<MouthTalkParam>& steps, const std::string& boneName) {
    m_mouthTalkParams = steps;
    m_mouthBoneName = boneName;
    m_mouthTalkIndex = 0;
}

void EntArmature::enableMouseTalkAnim(bool isOn) {
    m_isMouthTalking = isOn;
    m_mouthTalkIndex = 0;
    m_mouthTalkTime = 0;
    Bone* mouth = getBone(m_mouthBoneName);
    if (!mouth) return;
    if (!isOn)
        mouth->changeDisplayByIndex(0, false);
    else if (!m_mouthTalkParams.empty())
        mouth->changeDisplayByIndex(m_mouthTalkParams.front().idx, true);
}

void EntArmature::update(float dt) {
    const RefPtr<EntArmature> held(this);
    Armature::update(dt);
    if (m_isMouthTalking) moveMouth(dt);
}

void EntArmature::moveMouth(float dt) {
    Bone* mouth = getBone(m_mouthBoneName);
    if (!mouth || m_mouthTalkParams.empty()) return;
    const MouthTalkParam& step = m_mouthTalkParams[m_mouthTalkIndex];
    m_mouthTalkTime += dt;
    if (m_mouthTalkTime < step.time) return;
    m_mouthTalkTime -= step.time;
    mouth->changeDisplayByIndex(step.idx, true);
    m_mouthTalkIndex = (m_mouthTalkIndex + 1) % m_mouthTalkParams.size();
}

}  // namespace Orvanta
