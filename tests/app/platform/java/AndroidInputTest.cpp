#include "app/platform/java/AndroidInput.h"

using namespace Orvanta;

TEST(AndroidInput, HasTheGamesKeysAndPhases) {
    for (const auto& [code, key] : std::vector<std::pair<int, KeyCode>>{{4, KeyCode::escape},
                                                                        {16, KeyCode::digit9},
                                                                        {22, KeyCode::right},
                                                                        {34, KeyCode::f},
                                                                        {54, KeyCode::z},
                                                                        {67, KeyCode::backspace},
                                                                        {142, KeyCode::f12}})
        EXPECT_EQ(keyOfAndroid(code), key) << code;
    EXPECT_EQ(phaseOfAction(5), TouchPhase::began);
    EXPECT_EQ(phaseOfAction(1), TouchPhase::ended);
    EXPECT_EQ(phaseOfAction(2), TouchPhase::moved);
    for (const int unknown : {-1, 4, 7}) EXPECT_EQ(phaseOfAction(unknown), std::nullopt) << unknown;
}
