#pragma once

#include <gtest/gtest.h>

#include <string>

// Gives each test a folder of its own for the package and for written files.
class FilesTest : public testing::Test {
protected:
    FilesTest();
    ~FilesTest() override;

    void put(const std::string& name, const std::string& content);

private:
    std::string m_folder;
    std::string m_packagePath;
    std::string m_writablePath;
};
