/*
 * Keeps two games in step and gives a test the moves to play them against each other. Before a
 * frame runs, nextFrame() swaps a Beat with the other process and waits for the match bytes that
 * the other one reports as written. meet() rests on this: it raises a count and runs frames until
 * the other's count has caught up. Both processes must therefore call meet() equally often and in
 * matching places, also inside the helpers that use it.
 */
#pragma once

#include "config/ConfigDataManager.h"
#include "engine/armature/Bone.h"
#include "journeys/pvp/TwoProcesses.h"
#include "support/findFreePort.h"
#include "testing/phone/BluetoothMatchService.h"

namespace Orvanta {

// They are joined by the stand-in for the match service. The line between the processes keeps their frames in
// step, and lets them compare what they see.
class TwoGames : public TwoProcesses {
public:
    using Link = BluetoothMatchService::State;

    void SetUp() override {
        // Must come before the base SetUp(), which forks: so both processes inherit the same port.
        service().port = findFreePort();
        TwoProcesses::SetUp();
        service().install();
        enterAs("veteran");
        waitForTown();
        // From here on a frame waits for the other game's beat. The way to the town comes before,
        // where the two needn't run equally many frames.
        m_isInStep = true;
    }

    static BluetoothMatchService& service() { return BluetoothMatchService::instance(); }

    // Plays on until the other game has come here, too; answers what it has brought.
    float meet(float value = 0, Place place = Place::current()) {
        m_own.value = value;
        ++m_own.meetings;
        // Runs at least one frame, since that is what sends the new count. If one game waits with
        // 3 and the other arrives from 2, both read 3 in the same swap and leave together.
        do nextFrame();
        while (m_isInStep && m_other.meetings < m_own.meetings);
        if (!m_isInStep) giveUp("The other game has ended", place);
        return m_other.value;
    }

    void pair(bool asHost) {
        if (asHost) {
            tap("liveMatchBtn");
            awaitReally([] { return service().getState() == Link::listening; });
        }
        // The host already listens when the guest gets past this and taps. The two games must pass
        // opposite values of asHost.
        meet();
        if (!asHost) tap("liveMatchBtn");
        waitUntilConnected();
        waitForPreFight();
        EXPECT_EQ(match().isHost(), asHost);
        meet();
    }

    void startFight() {
        tap("readyBtn");
        waitForFight();
        meet();
    }

    // Both screens have the two fighters in the same places, with the same hit points.
    void expectAgreement() {
        wait(1.5f);
        meet();
        // Each game sends its own hero's place and compares the answer with the rival it shows: a
        // hero at 200 there may stand from 170 to 230 here.
        EXPECT_NEAR(meet(hero().getPositionX()), rival().getPositionX(), 30);
        EXPECT_EQ(meet(hero().getCurHp()), rival().getCurHp());
    }

    // The one uses a control, and both must see what comes of it.
    void act(bool isActor, const std::function<void()>& use,
             const std::function<bool(EntityObject&)>& shows) {
        // Looks after each frame and remembers, because a jump or a blow is over before
        // expectAgreement() has waited.
        m_watch = [&] { m_hasSeen = m_hasSeen || shows(isActor ? hero() : rival()); };
        m_hasSeen = false;
        if (isActor) use();
        meet();
        expectAgreement();
        // The watch refers to this call's parameters, so it mustn't outlive the call.
        m_watch = nullptr;
        EXPECT_TRUE(m_hasSeen);
    }

    // Gives up silently after 60 steps, so the caller has to check the outcome. From 200 to a
    // rival at 800 it walks 600 - 120 = 480 units and is then near enough to strike. If only the
    // direction is wrong, the minimum of 20 units turns the hero.
    void strikeUntil(const std::function<bool()>& isSo) {
        for (int blows = 0; blows < 60 && !isSo(); ++blows) {
            const float way = rival().getPositionX() - hero().getPositionX();
            if (std::abs(way) > 130 || hero().getCurFaceDir() != dirOf(way))
                hold(way < 0 ? "leftArrow" : "rightArrow",
                     std::max(std::abs(way) - 120, 20.0f) / hero().getMoveSpd());
            else
                tap("AttackBtn");
            wait(0.6f);
        }
    }

    static void expectOldWensEquipment(EntityObject& fighter) {
        constexpr int kHpOfPieces = 40 + 60 + 80;
        const CharacterEntInfo& info = *ConfigDataManager::getInstance()->getCharacterEntInfoById("MASTER_1");
        EXPECT_EQ(fighter.getCurHp(), info.Hp + info.HpAdd + kHpOfPieces);
        EXPECT_EQ(fighter.getMainRender()->getBone("body")->getDisplayPictureName(0), "Role/Skins/robe.png");
    }

    void waitUntilLost() {
        awaitReally([] { return service().getState() == Link::idle; });
    }

    void nextFrame() override {
        if (m_isInStep) keepInStep();
        TwoProcesses::nextFrame();
        if (m_watch) m_watch();
    }

    void chooseFightersAndGetReady() {
        if (!isFirst()) {
            tap("l_headIcon");
            tap("Old Wen");
            tap("returnBtn");
        } else {
            tap("readyBtn");
        }
        meet();
        wait(1);
        // Each screen shows its own player on the left, so the second game expects the mirror
        // image of the first.
        EXPECT_TRUE(showsHead(isFirst() ? "l" : "r", "ASSA_1") &&
                    showsHead(isFirst() ? "r" : "l", "MASTER_1"));
        EXPECT_EQ(showsReady("l"), isFirst());
        EXPECT_EQ(showsReady("r"), !isFirst());
        look("one is ready");
        meet();
        if (!isFirst()) tap("readyBtn");
        waitForFight();
    }

    void showEachOtherEveryMove() {
        for (const bool isActor : {isFirst(), !isFirst()}) {
            const auto dash = [this] {
                tapHastily("rightArrow");
                wait(0.1f);
                tapHastily("rightArrow");
            };
            act(
                isActor, [this] { hold("rightArrow", 0.4f); }, &EntityObject::isInMoveState);
            act(isActor, dash, &EntityObject::getShouldUpdateDashPhysical);
            act(
                isActor, [this] { tap("JumpBtn"); }, &EntityObject::isInAir);
            act(
                isActor, [this] { tap("SkillBtn_1/btn"); }, &EntityObject::isInAttackState);
            waitUntil([] { return hero().isInStandByState() && rival().isInStandByState(); });
        }
    }

    void refuseAndThenAcceptAnotherFight() {
        for (const bool isAccepted : {false, true}) {
            meet();
            // In the first pass the second game asks and the first refuses; in the next the first
            // asks and the second accepts.
            tap(isFirst() == isAccepted ? "againBtn" : isAccepted ? "Accept" : "Refuse");
            meet();
            wait(0.5f);
            EXPECT_EQ(match().getState(), isAccepted ? State::PreFight : State::Finished);
        }
        EXPECT_FALSE(showsReady("l") || showsReady("r"));
    }

private:
    // Sent as raw bytes, so it must stay free of pointers and owning members.
    struct Beat {
        int meetings = 0;
        float value = 0;
        bool isConnected = false;
        std::size_t bytesWritten = 0;
    };

    // The game's clock stands meanwhile.
    static void awaitReally(const std::function<bool()>& isSo) {
        // Gives up after 30 seconds or somewhat more, without a word. No frames run here, hence no
        // beats are swapped either.
        for (int tries = 0; tries < 300000 && !isSo(); ++tries)
            std::this_thread::sleep_for(std::chrono::microseconds(100));
    }

    void waitUntilConnected() {
        // The guest must have tapped before the host stops its frames to wait, or the guest's next
        // frame would stand still for want of a beat.
        meet();
        awaitReally([] { return service().getState() == Link::connected; });
    }

    // What the other game has written in its frame is there for the next one here.
    void keepInStep() {
        m_own.isConnected = service().getState() == Link::connected;
        m_own.bytesWritten = service().getBytesWritten();
        m_isInStep = swapBeats(m_own, m_other);
        if (m_isInStep && m_other.isConnected)
            awaitReally([this] {
                // With 120 bytes reported and 80 handed on, this waits for the other 40. A link
                // lost here ends the wait, as they may never come.
                return service().getState() != Link::connected ||
                       service().getBytesHandedOn() >= m_other.bytesWritten;
            });
    }

    Beat m_own;
    Beat m_other;
    std::function<void()> m_watch;
    bool m_hasSeen = false;
};

}  // namespace Orvanta
