/*
 * Checks the row that a price tag builds from caption, coin, old price and price. The tests set
 * texts, then compare the bounding boxes of the parts, found by name, in the tag's own
 * coordinates. The row has to stay centred on x = 0 and free of overlaps, and it is scaled down
 * when it exceeds the maximum width.
 */
#include "core/widgets/PriceTag.h"

#include "engine/text/Label.h"
#include "support/EngineTest.h"

namespace Orvanta {
namespace {

using PriceTagTest = EngineTest;

TEST_F(PriceTagTest, CoinOldPriceAndPriceStandSideBySideInTheMiddle) {
    PriceTag* tag = PriceTag::create("UI/Common/UI_Money1.png", 24);
    // One tag serves all cases, so the last "5" also proves that the former old price no longer
    // takes up room.
    for (const auto& [price, oldPrice] : std::vector<std::pair<const char*, const char*>>{
             {"5", ""}, {"1234567", ""}, {"70", "10000"}, {"5", ""}}) {
        tag->setPrice(price, oldPrice);
        std::vector<Rect> boxes{tag->getChildByName("coin")->getBoundingBox()};
        if (*oldPrice) boxes.push_back(tag->getChildByName("oldPrice")->getBoundingBox());
        boxes.push_back(tag->getLabel()->getBoundingBox());
        for (std::size_t i = 1; i < boxes.size(); ++i) EXPECT_GT(boxes[i].getMinX(), boxes[i - 1].getMaxX());
        EXPECT_NEAR(boxes.front().getMinX(), -boxes.back().getMaxX(), 0.01f) << price;
    }
}

TEST_F(PriceTagTest, TheCaptionStandsBeforeTheCoin) {
    PriceTag* tag = PriceTag::create("UI/Common/UI_Money1.png", 24);
    tag->setCaption("Cost:");
    tag->setPrice("5");
    const Node& coin = *tag->getChildByName("coin");
    EXPECT_LE(tag->getChildByName("caption")->getBoundingBox().getMaxX(), coin.getBoundingBox().getMinX());
}

TEST_F(PriceTagTest, AWidePriceShrinks) {
    PriceTag* tag = PriceTag::create("UI/Common/UI_Money1.png", 24);
    tag->setMaxWidth(100);
    tag->setPrice("5");
    EXPECT_EQ(tag->getScale(), 1);
    tag->setPrice("123456789", "987654321");
    // The label's box is unscaled, hence the factor; a row 100 wide around 0 ends at 50.
    EXPECT_NEAR(tag->getLabel()->getBoundingBox().getMaxX() * tag->getScale(), 50, 0.01f);
}

}  // namespace
}  // namespace Orvanta
