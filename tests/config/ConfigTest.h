#pragma once

#include <gmock/gmock.h>

#include "config/ConfigDataManager.h"
#include "support/FilesTest.h"

// Tables of a test's own: a fresh manager over the files that the test puts there.
class ConfigTest : public FilesTest {
protected:
    ~ConfigTest() override { Orvanta::ConfigDataManager::deleteInstance(); }

    Orvanta::ConfigDataManager& config = fresh();

private:
    static Orvanta::ConfigDataManager& fresh() {
        Orvanta::ConfigDataManager::deleteInstance();
        return *Orvanta::ConfigDataManager::getInstance();
    }
};
