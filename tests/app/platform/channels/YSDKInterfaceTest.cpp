#include "app/platform/channels/YSDKInterface.h"

#include "config/ConfigDataManager.h"
#include "support/FilesTest.h"

using Orvanta::YSDKInterface;

namespace {

class YSDKInterfaceTest : public FilesTest {};

TEST_F(YSDKInterfaceTest, RestorablePaymentsAreFiles) {
    const YSDKInterface channel;
    const engine::ValueMap payment = {{"order", "7"}};
    EXPECT_TRUE(channel.getRestorePayResult("me").empty());
    channel.saveRestorePayResult(payment, "me");
    EXPECT_EQ(channel.getRestorePayResult("me"), payment);
    EXPECT_TRUE(channel.getRestorePayResult("you").empty());
    channel.removeRestorePayResult("me");
    EXPECT_TRUE(channel.getRestorePayResult("me").empty());
}

TEST_F(YSDKInterfaceTest, TheTablesSayWhatAPaymentBringsAndWhichServerTakesIt) {
    YSDKInterface channel;
    channel.repareCommonFactors();
    EXPECT_EQ(channel.getChargeRatio(), 10);
    EXPECT_EQ(channel.getPayServerId(), 0);
    auto& parameters = Orvanta::ConfigDataManager::getInstance()->m_commonFormulaParam;
    parameters.addParamByKey("ysdkChargeRatio", 20);
    parameters.addParamByKey("ysdk_dy_serverId", 3.7f);
    channel.repareCommonFactors();
    EXPECT_EQ(channel.getChargeRatio(), 20);
    EXPECT_EQ(channel.getPayServerId(), 3);
    Orvanta::ConfigDataManager::deleteInstance();
}

TEST_F(YSDKInterfaceTest, LinesOfTheLogAreCutToTheirBuffer) {
    YSDKInterface channel;
    channel.text_log("nobody listens");
    std::string heard;
    channel.setLogHandler([&heard](const std::string& line) { heard = line; });
    channel.text_log("%d%s", 7, std::string(20000, 'x').c_str());
    EXPECT_EQ(heard, "7" + std::string(10238, 'x'));
}

}  // namespace
