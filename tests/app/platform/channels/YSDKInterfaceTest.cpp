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

TEST_F(YSDKInterfaceTest, TheChargeRatioIsTenUnlessTheTablesSayMore) {
    YSDKInterface channel;
    channel.repareCommonFactors();
    EXPECT_EQ(channel.getChargeRatio(), 10);
    Orvanta::ConfigDataManager::getInstance()->m_commonFormulaParam.addParamByKey("ysdkChargeRatio", 20);
    channel.repareCommonFactors();
    EXPECT_EQ(channel.getChargeRatio(), 20);
    Orvanta::ConfigDataManager::deleteInstance();
}

}  // namespace
