/*
 * Points the package at the writable folder after the base set-up, so that what `put` writes is
 * found as a package file.
 */
#include "support/FilesTest.h"

#include <filesystem>

#include "engine/io/FileUtils.h"

using engine::FileUtils;

void FilesTest::SetUp() {
    EngineTest::SetUp();
    FileUtils::instance().setPackagePath(writablePath());
}

void FilesTest::put(const std::string& name, const std::string& content) {
    FileUtils::instance().createDirectory(std::filesystem::path(name).parent_path());
    ASSERT_TRUE(FileUtils::instance().writeFile(name, content));
}
