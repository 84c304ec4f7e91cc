#pragma once

#include "journeys/pvp/LiveMatchJourney.h"
#include "modes/pvp/live/BluetoothMultiPlayerMatchImp.h"
#include "modes/pvp/live/MatchFrames.h"
#include "modes/pvp/live/Protocols.h"
#include "testing/phone/answerJava.h"

namespace Orvanta {

using Service = BluetoothMultiPlayerMatchImp;

inline const Protocols::PlayerInfo kPeer{.characterId = "MASTER_1",
                                         .level = 1,
                                         .equips = {{"Armor_1", 0, 0, 500, 0}, {"NoSuchPiece", 0, 0, 7, 0}},
                                         .spawnX = 200};

template <class Kind, class... Values>
Kind make(const Values&... values) {
    Kind message;
    Kind::fields(message, [&](auto&... field) { std::tie(field...) = std::tie(values...); });
    return message;
}

inline Protocols::Operation by(int index, float x, Protocols::Operation operation) {
    operation.playerIndex = index;
    operation.x = x;
    return operation;
}

// The test speaks for the other device, and for the match service.
class ScriptedPeer : public LiveMatchJourney {
public:
    void SetUp() override {
        LiveMatchJourney::SetUp();
        const JavaClass service = JavaClass::ofApp("BluetoothMatchService");
        answerJava(service, "hostMatch", "()V", [this](const JavaArguments&) { ++searches; });
        answerJava(service, "_stop", "()V", [this](const JavaArguments&) { hangUp(); });
        answerJava(service, "write", "([B)V", [this](const JavaArguments& given) {
            m_heard.push_back(std::move(MatchFrames().read(std::get<JavaBytes>(given[0])).messages.at(0)));
        });
        enterAs("veteran");
        waitForTown();
    }

    void connect(bool gameHosts) {
        isConnected = true;
        Service::nativeStartMatch(gameHosts);
        nextFrame();
    }

    void hangUp() {
        if (std::exchange(isConnected, false)) Service::nativeConnectionLost();
    }

    static void write(const JavaBytes& bytes) {
        Service::nativeReadMessage(bytes, static_cast<int>(bytes.size()));
    }

    void say(const Protocol& message) {
        write(MatchFrames::frameOf(message));
        nextFrame();
    }

    // Since the last question.
    template <class Kind>
    std::vector<Kind> heard() {
        std::vector<Kind> messages;
        std::erase_if(m_heard, [&](const auto& message) {
            if (const auto* one = dynamic_cast<const Kind*>(message.get())) messages.push_back(*one);
            return dynamic_cast<const Kind*>(message.get());
        });
        return messages;
    }

    void pair(bool gameHosts) {
        connect(gameHosts);
        introduce();
    }

    void introduce() {
        if (match().isHost()) {
            say(make<Protocols::SyncPlayerInfo>(kPeer));
        } else {
            say(Protocols::TheFirstMasterMessage());
            Protocols::PlayerInfo own = heard<Protocols::SyncPlayerInfo>().at(0).info;
            own.spawnX = 800;
            say(make<Protocols::SettingIndex>(1));
            say(make<Protocols::FinishSyncInfo>(std::vector{kPeer, own}));
        }
        waitForPreFight();
    }

    void beginLoading() {
        tap("readyBtn");
        match().isHost() ? say(make<Protocols::ReadyToStart>(1, true)) : say(Protocols::GotoPlayGame());
    }

    void startFight() {
        beginLoading();
        waitUntil([] { return match().getOtherSidePlayer(); });
        match().isHost() ? say(Protocols::FinishLoading()) : say(Protocols::StartGame());
        waitForFight();
    }

    void expectWorkingButton() {
        const int before = searches;
        wait(1);
        tap("liveMatchBtn");
        EXPECT_EQ(searches, before + 1);
    }

    int searches = 0;
    bool isConnected = false;

private:
    std::vector<std::unique_ptr<Protocol>> m_heard;
};

}  // namespace Orvanta
