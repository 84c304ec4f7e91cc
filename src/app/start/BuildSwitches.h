#pragma once

namespace Orvanta {

// What differs between the builds of the game.

// The experience that one experience scroll gives.
constexpr int getExpScrollExp() {
    return 1;
}

// Tells the servers which messages this build understands.
constexpr int getGameInnerVersion() {
    return 3;
}

// Whether players accept the publisher's agreement before they enter a server.
constexpr bool IsUseZULKUserAgreement() {
    return false;
}

// Whether the game looks for a newer package of itself.
constexpr bool IsUseApkCheckUpdate() {
    return false;
}

constexpr bool isUseSplashScreen() {
    return true;
}

// Whether windows that tell where to get something lead to the forge.
constexpr bool showEquipForgeReverseLink() {
    return false;
}

// Whether the town stays built while the player is elsewhere; decided once, by the device's memory.
bool isCacheMainTownScene();

}  // namespace Orvanta
