#include "app/start/registReaders.h"

#include "core/layout/CustomNodeT.h"
#include "core/layout/OVUIProtocol.h"
#include "core/layout/loadWidget.h"
#include "support/FilesTest.h"

namespace Orvanta {
namespace {

class Gauge : public Node, public OVUIProtocol {
public:
    static Gauge* create() { return createObject<Gauge>(); }
    void initAfterCSBLoaded() override { needle = getChildByName("needle"); }

    Node* needle = nullptr;
};

using registReadersTest = FilesTest;

TEST_F(registReadersTest, EveryClassIsKnownAsLayoutsSpellIt) {
    registReaders();
    const LayoutReaderRegistry& registry = LayoutReaderRegistry::instance();
    EXPECT_TRUE(registry.has("ItemScorllViewReader"));
    EXPECT_FALSE(registry.has("ItemScrollViewReader"));
    EXPECT_TRUE(registry.has("WorldMatchSmallResultNodeReader"));
    EXPECT_TRUE(registry.has("ExchangeGoodsItemNodeReader"));
    EXPECT_EQ(registry.make("$OV_LabelReader"), registry.make("$OV_LabelReader"));
}

TEST_F(registReadersTest, AWidgetIsFinishedWhenItsChildrenAreThere) {
    CustomNodeT<Gauge>::_register("Gauge");
    put("gauge.csb",
        R"(<layout><node class="Gauge" name="fuel" pos="3,4"><node name="needle"/></node></layout>)");
    put("other.csb", "<layout><node/></layout>");
    const Gauge* gauge = loadWidget<Gauge>("gauge.csb");
    ASSERT_TRUE(gauge);
    EXPECT_TRUE(gauge->needle);
    EXPECT_EQ(gauge->getName(), "fuel");
    EXPECT_EQ(gauge->getPosition(), Vec2(3, 4));
    EXPECT_EQ(loadWidget<Gauge>("other.csb"), nullptr);
    EXPECT_EQ(loadWidget<Gauge>("missing.csb"), nullptr);
}

}  // namespace
}  // namespace Orvanta
