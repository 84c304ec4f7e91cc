#include "support/FilesTest.h"

#include <cstdlib>
#include <filesystem>

#include "engine/io/FileUtils.h"

using engine::FileUtils;
namespace fs = std::filesystem;

FilesTest::FilesTest()
    : m_packagePath(FileUtils::instance().packagePath()),
      m_writablePath(FileUtils::instance().writablePath()) {
    std::string folder = (fs::temp_directory_path() / "orvanta-test-XXXXXX").string();
    m_folder = mkdtemp(folder.data());
    FileUtils::instance().setPackagePath(m_folder);
    FileUtils::instance().setWritablePath(m_folder);
}

FilesTest::~FilesTest() {
    FileUtils::instance().setPackagePath(m_packagePath);
    FileUtils::instance().setWritablePath(m_writablePath);
    fs::remove_all(m_folder);
}

void FilesTest::put(const std::string& name, const std::string& content) {
    fs::create_directories(fs::path(m_folder + "/" + name).parent_path());
    ASSERT_TRUE(FileUtils::instance().writeFile(name, content));
}
