/*
 * Changes the gold on the game's side alone and expects the next purchase to fail the journey, as
 * the two records differ.
 */
#include <gtest/gtest-spi.h>

#include "journeys/support/Journey.h"

namespace Orvanta {
namespace {

using ComparedRecords = Veteran;

TEST_F(ComparedRecords, FailAJourneyWhenADeedGoesOutOnAnotherOne) {
    tap("addBtn3");
    wait(1);
    tap("buy-bwl");
    GameRecord::getInstance()->m_saveGold += 7;
    EXPECT_NONFATAL_FAILURE(tap("buy-bwl"), "buyEnergy goes out while game and server are of two minds");
    tap("buy-bwl");
}

}  // namespace
}  // namespace Orvanta
