// docs/windows.md shows this window.
#include "engine/text/Label.h"
#include "journeys/support/Journey.h"

namespace Orvanta {
namespace {

class SellDialog : public ModuleUI {
public:
    static SellDialog* create() { return createObject<SellDialog>(); }
    bool init() override;

    static inline int s_sold = 0;

private:
    void setCount(int count) {
        m_selected = count;
        m_count->setString(std::to_string(count));
    }
    void sell() {
        if (!isOnTop()) return;
        s_sold += m_selected;
        closeWindow();
    }

    Label* m_count = nullptr;
    int m_selected = 1;
};

bool SellDialog::init() {
    return initWithLayout(
        "UI/Demo/sell.csb",
        {bind("numLabel", m_count), onTap("addBtn", [this] { setCount(m_selected + 1); }),
         onTap("sellBtn", [this] { sell(); }), onTap("frame/closeBtn", [this] { closeIfOnTop(); })});
}

TEST_F(Veteran, OpensAWindowMadeAsTheDocsSay) {
    showWindow(SellDialog::create());
    tap("frame/closeBtn");
    wait(1);
    EXPECT_FALSE(topWindow());
    showWindow(SellDialog::create());
    tap("addBtn");
    EXPECT_EQ(numberOf("numLabel"), 2);
    look("sell");
    tap("sellBtn");
    wait(1);
    EXPECT_FALSE(topWindow());
    EXPECT_EQ(SellDialog::s_sold, 2);
}

}  // namespace
}  // namespace Orvanta
