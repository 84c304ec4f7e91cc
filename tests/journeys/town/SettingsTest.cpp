/*
 * Checks what the settings window changes and what has to outlast it or end with it: the sound
 * choice across a new start, a gift code's single payment, the logout request to the phone, and
 * the state left behind when the account changes. Expected values come from the screen, from the
 * game's managers and from counts of server calls taken before the step under test.
 */
#include "app/title/LoadingCoverScene.h"
#include "core/audio/AudioManager.h"
#include "engine/platform/JavaBridge.h"
#include "engine/ui/CheckBox.h"
#include "engine/ui/TextField.h"
#include "journeys/support/Town.h"
#include "testing/phone/PublisherSdk.h"
#include "town/navigation/MainTownSceneRestoreUIStack.h"
#include "town/navigation/RedeemCodeUI.h"
#include "town/navigation/SettingUI.h"
#include "town/notices/MainSceneNoticeManager.h"
#include "town/notices/NoticeManager.h"

namespace Orvanta {
namespace {

using Settings = Journey;

TEST_F(Settings, TheMusicStaysOffAfterANewStart) {
    inEarlierRun([this] {
        enterAs("veteran");
        tap("setBtn");
        tap("sound-checkbox");
        EXPECT_FALSE(AudioManager::getInstance()->getBgSoundIsPlaying());
        tap("close-btn");
    });
    enterAs("veteran");
    EXPECT_FALSE(AudioManager::getInstance()->getBgSoundIsPlaying());
    tap("setBtn");
    // The box tapped in the earlier run comes back cleared while the other is still selected, so
    // the two choices are kept apart.
    EXPECT_FALSE(find<CheckBox>("sound-checkbox").isSelected());
    EXPECT_TRUE(find<CheckBox>("music-checkbox").isSelected());
}

TEST_F(Settings, AGiftCodePaysOnceAndAWrongOneNever) {
    enterAs("veteran");
    const int gold = numberOf("LabelNode2");
    const auto redeem = [&](const char* code) {
        // A paid code closes the prompt and a refused one leaves it open, so it is opened only
        // when it is not in front.
        if (!topWindow<RedeemCodeUI>()) tap("redeem-bwl");
        typeInto("code-textfield", code);
        tap("okBtn");
        wait(2.5f);
    };
    tap("setBtn");
    tap("redeem-bwl");
    // An empty field is turned down before any request is sent, hence the count of zero.
    tap("okBtn");
    EXPECT_TRUE(sees("too short"));
    EXPECT_EQ(countCalls("redeemCodeReward"), 0);

    redeem("WRONG");
    EXPECT_EQ(find<TextField>("code-textfield").getString(), "");
    redeem("WELCOME");
    EXPECT_TRUE(topWindow<SettingUI>());
    redeem("WELCOME");
    // The second WELCOME leaves the prompt open and adds nothing: the gold stays at 100 above the
    // start, not 200, also after a new login.
    EXPECT_TRUE(topWindow<RedeemCodeUI>());
    EXPECT_EQ(numberOf("LabelNode2"), gold + 100);
    logInAgain();
    EXPECT_EQ(numberOf("LabelNode2"), gold + 100);
}

TEST_F(Settings, LoggingOutAsksThePhoneForARestart) {
    enterAs("veteran");
    tap("setBtn");
    tap("logout-bwl");
    tap("confirmBtn");
    EXPECT_TRUE(std::ranges::any_of(JavaBridge::instance().recentCalls(), [](const JavaBridge::Call& call) {
        // The method is compared first, because other calls in the list may carry no string as
        // their first argument, or no argument.
        return call.method == "restartAppWithCommand" && std::get<std::string>(call.arguments[0]) == "logout";
    }));
    waitUntil([] { return LoadingCoverScene::getCurrent(); });
}

TEST_F(Settings, AChannelWithoutLogoutOffersOnlyTheGiftCode) {
    // Set before the settings window is built, which decides then what to offer.
    PublisherSdk::instance().functions["logout"] = false;
    enterAs("veteran");
    tap("setBtn");
    EXPECT_FALSE(isShown("logout-bwl"));
    EXPECT_TRUE(isShown("redeem-bwl"));
}

TEST_F(Settings, AnotherAccountFindsItsOwnTown) {
    Value other = onServer("veteran");
    setBack(other, 2, 3);
    other["recordName"] = "Ash";
    other["gold"] = 7;
    other["mailDataMap"] = ValueMap();
    changeOnServer(
        [&](Value& player) {
            // Copies the prepared record over the other account but leaves its record_id, so that
            // it remains an account of its own.
            for (const auto& [key, value] : other.asMap())
                if (key != "record_id") player[key] = value;
        },
        "other");
    enterAs("veteran");
    // These three managers are singletons and outlive a login. Each gets a trace of the first
    // player, which must be gone once the other account is in.
    NoticeManager::getInstance()->showNotice("pet_ui");
    MainSceneNoticeManager::getInstance()->addNotice("ForceFightbtn3");
    MainTownSceneRestoreUIStack::getInstance()->storeUI("DhammaUI");
    const int uploads = countCalls("uploadFuncUnlockStatus");

    changeAccount("other");
    wait(2);
    EXPECT_TRUE(sees("Ash"));
    EXPECT_FALSE(sees("Rowan"));
    EXPECT_EQ(numberOf("LabelNode2"), 7);
    EXPECT_TRUE(isShown("policyTitle/lockSpr"));
    EXPECT_FALSE(hasDot("mailBtn"));
    EXPECT_FALSE(hasNotice("pet_ui"));
    EXPECT_FALSE(MainSceneNoticeManager::getInstance()->getHasNotice("ForceFightbtn3"));
    EXPECT_EQ(topWindow(), nullptr);
    EXPECT_EQ(countCalls("uploadFuncUnlockStatus"), uploads);
}

}  // namespace
}  // namespace Orvanta
