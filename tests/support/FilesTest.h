#pragma once

#include <string>

#include "support/EngineTest.h"

// Starts without any file: the package is the test's own folder, and the test puts into it what it needs.
class FilesTest : public EngineTest {
protected:
    void SetUp() override;

    void put(const std::string& name, const std::string& content);
};
