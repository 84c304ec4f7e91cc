#pragma once

#include "config/records/EntityRecords.h"
#include "engine/armature/Armature.h"
#include "engine/armature/Bone.h"

namespace Orvanta {

// The body of a fighter: an armature that can refuse movements, take a colour and move its mouth.
class EntArmature : public Armature {
public:
    // Null for an unknown name.
    static EntArmature* create(const std::string& name) { return createObject<EntArmature>(name); }

    // loop: -1 as authored, 0 once, 1 endless. Playing and jumping clear the movement handler.
    virtual void playAct(const std::string& name, int durationTo = 0, int loop = -1);
    virtual void playActWithSpeed(const std::string& name, int durationTo, int loop, float speed);
    virtual void setMovementEventCallFunc(ArmatureAnimation::MovementHandler handler);
    virtual void gotoAndPlay(int frame);
    virtual void gotoAndPause(int frame);
    virtual void stop();
    // Plays the movement once and goes on at its end, unless another one is played before. Without that
    // movement it goes on at once.
    void playThen(const std::string& name, std::function<void()> atEnd);
    void onActEnd(const std::string& name, std::function<void()> atEnd);
    bool hasAct(const std::string& name) const { return getAnimation()->hasMovement(name); }
    // Also after its end.
    bool isOnAct(const std::string& name) const { return getAnimation()->getCurrentMovementName() == name; }

    // While false only `stop` is obeyed.
    bool getIsCanPlayAct() const { return m_isCanPlayAct; }
    void setIsCanPlayAct(bool value) { m_isCanPlayAct = value; }

    // The bone that carries the figure over the ground; null when it has none.
    Bone* getMainBone() const { return m_mainBone; }
    // In the space of the fighter.
    Vec2 getMainBonePosition() const;
    // The fighter has followed the bone: until the next movement the figure steps back by that way.
    void takeBackTravel();
    // The height of the main bone at rest.
    float getMainBoneDiffY() const { return m_mainBoneDiffY; }
    void setMainBoneDiffY(float value) { m_mainBoneDiffY = value; }

    // The bones that take colours.
    const std::vector<std::string>& getMainBones() const { return m_mainBones; }
    void setMainBones(const std::vector<std::string>& names) { m_mainBones = names; }
    void setSkinColor(const Color3B& color);
    const Color3B& getSkinColor() const { return m_skinColor; }
    void setAdditionColor(const Color4F& color);
    void enableAdditionColor(bool isOn);

    void setMouseTalkParam(const std::vector<MouthTalkParam>& steps, const std::string& boneName);
    void enableMouseTalkAnim(bool isOn);

    bool init(const std::string& name) override;
    void update(float dt) override;

protected:
    virtual void start(const std::string& name, int durationTo, int loop);

private:
    void moveMouth(float dt);

    bool m_isCanPlayAct = true;
    float m_mainBoneDiffY = 0;
    RefPtr<Bone> m_mainBone;
    float m_takenTravel = 0;
    std::vector<std::string> m_mainBones;
    Color3B m_skinColor;

    std::vector<MouthTalkParam> m_mouthTalkParams;
    std::string m_mouthBoneName;
    bool m_isMouthTalking = false;
    std::size_t m_mouthTalkIndex = 0;
    float m_mouthTalkTime = 0;
};

}  // namespace Orvanta
