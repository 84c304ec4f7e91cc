#include "app/title/AntiAddictionUI.h"

#include "config/ConfigDataManager.h"
#include "config/LocaleManager.h"
#include "core/labels/OrvantaRichLabel.h"
#include "core/widgets/ButtonWithLabel.h"
#include "engine/ui/Button.h"
#include "record/GameRecord.h"
#include "support/WindowTest.h"

namespace Orvanta {
namespace {

class AntiAddictionUITest : public WindowTest {
protected:
    void SetUp() override {
        WindowTest::SetUp();
        GameRecord::deleteInstance();
        setEnabled(true);
    }
    void TearDown() override {
        setEnabled(false);
        WindowTest::TearDown();
    }
    static void setEnabled(bool isEnabled) {
        ConfigDataManager::getInstance()->m_commonFormulaParam.addParamByKey("switch_antiAddction",
                                                                             isEnabled);
    }

    // The notice after this time of play; empty for none.
    std::string check(int seconds) {
        GameRecord::getInstance()->setTotalPlayTimeOneDay(seconds);
        checkAntiAddiction();
        if (ModuleUI::s_waitingStack.empty()) return "";
        return part<OrvantaRichLabel>("noticeLabel1")->getString();
    }
    void close() {
        run(kAnimation);
        tapOn(part<ButtonWithLabel>("okBtn")->getButton());
        run(kAnimation);
        EXPECT_TRUE(ModuleUI::s_waitingStack.empty());
    }
    template <class T>
    static T* part(const char* name) {
        return ChildBinder(*ModuleUI::s_waitingStack.back()->getChildren().begin()).g<T*>(name);
    }
};

TEST_F(AntiAddictionUITest, EachTimeOfPlayHasItsNoticeAndTheLastOneEndsTheGame) {
    for (const auto& [seconds, notice] :
         std::vector<std::pair<int, std::string>>{{300, "id_antiAddicion_alert1"},
                                                  {600, "id_antiAddicion_alert2"},
                                                  {900, "id_antiAddicion_alert3"}}) {
        GameRecord::getInstance()->setShouldCheckAddiction(true);
        EXPECT_EQ(check(seconds), localized(notice));
        EXPECT_FALSE(director().isEnding());
        close();
        EXPECT_EQ(check(seconds), "") << "once for each check";
    }
    EXPECT_TRUE(director().isEnding());
}

TEST_F(AntiAddictionUITest, TheCheckStaysDueUntilANoticeIsShown) {
    GameRecord& record = *GameRecord::getInstance();
    EXPECT_EQ(check(299), "");
    record.setIsOpenAntiAddiction(false);
    EXPECT_EQ(check(900), "");
    record.setIsOpenAntiAddiction(true);
    setEnabled(false);
    EXPECT_EQ(check(900), "");
    EXPECT_TRUE(record.getShouldCheckAddiction());
}

}  // namespace
}  // namespace Orvanta
