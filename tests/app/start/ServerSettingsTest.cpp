#include "app/start/ServerSettings.h"

#include "engine/io/FileUtils.h"
#include "support/FilesTest.h"

using namespace Orvanta;
using engine::FileUtils;
using engine::ValueMap;

namespace {

class ServerSettingsTest : public FilesTest {
protected:
    void SetUp() override {
        FilesTest::SetUp();
        SERVER::readSettingsAgain();
    }
    void TearDown() override {
        SERVER::readSettingsAgain();
        FilesTest::TearDown();
    }
};

TEST_F(ServerSettingsTest, AddressesComeFromTheProfileInUse) {
    const std::string usualPayment = SERVER::GetPaymentServerPre();
    EXPECT_TRUE(usualPayment.starts_with("http") && usualPayment.ends_with('/'));

    FileUtils::instance().writeValueMap(
        "server_settings.xml",
        {{"current", "near"},
         {"near", ValueMap{{"account_server_pre", "http://127.0.0.1:5000/"}}},
         {"far", ValueMap{{"account_server_pre", "http://a/"}, {"payment_server_pre", "http://p/"}}}});
    SERVER::readSettingsAgain();
    EXPECT_EQ(SERVER::GetAccountServerPre(), "http://127.0.0.1:5000/");
    EXPECT_EQ(SERVER::GetPaymentServerPre(), usualPayment);

    // A run keeps its servers.
    FileUtils::instance().removeFile("server_settings.xml");
    EXPECT_EQ(SERVER::GetAccountServerPre(), "http://127.0.0.1:5000/");
}

TEST_F(ServerSettingsTest, TheVersionIsTheFilesLine) {
    for (const auto& [content, version] :
         std::vector<std::pair<std::string, std::string>>{{"1.4.2\r\n", "1.4.2"}, {"\r\n\n", "0.0.1"}}) {
        put("svn_info.txt", content);
        SERVER::readSettingsAgain();
        EXPECT_EQ(GetSvnVersion(), version);
    }
}

}  // namespace
