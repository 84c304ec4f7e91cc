#include "app/start/PreloadBackgroundThread.h"

#include "config/ConfigDataManager.h"
#include "support/EngineTest.h"

namespace Orvanta {
namespace {

class PreloadBackgroundThreadTest : public EngineTest {};

TEST_F(PreloadBackgroundThreadTest, TablesAreThereAfterTheWait) {
    PreloadBackgroundThread* preload = PreloadBackgroundThread::getInstance();
    float progress = 0;
    const auto addProgress = [&](float more) { progress += more; };
    preload->join(addProgress);
    EXPECT_EQ(progress, 0) << "without a start there is nothing to wait for";

    preload->start();
    preload->start();
    preload->join(addProgress);
    EXPECT_FALSE(preload->isLoading());
    EXPECT_FALSE(ConfigDataManager::getInstance()->m_itemInfoMap.empty());
    EXPECT_LE(progress, 28);
}

}  // namespace
}  // namespace Orvanta
