/*
 * Builds a tester's window whose check boxes write straight into the driver and its tape, while
 * the two start numbers stay in text fields until a start button is pressed. Both start buttons
 * take the same path: copy the numbers, close the window, then hand the driver a name to resume
 * from. That order matters, as StageTape::start builds its entries from these options.
 */
#include "testing/autoplay/FakeSettingUI.h"

#include "engine/ui/CheckBox.h"
#include "engine/ui/TextField.h"
#include "record/storage/OnlineLocalStorage.h"
#include "testing/autoplay/FakeFighter.h"
#include "testing/autoplay/StageTape.h"

namespace Orvanta {
namespace {

// The listener holds a reference to the option, so the option must outlive the check box.
ChildBinding bindOption(const std::string& name, bool& option) {
    return [name, &option](const ChildBinder& children) {
        auto* box = children.g<CheckBox*>(name);
        box->setSelected(option);
        box->addEventListener(
            [&option](Ref*, CheckBox::EventType type) { option = type == CheckBox::EventType::selected; });
    };
}

}  // namespace

bool FakeSettingUI::init() {
    FakeFighter& driver = *FakeFighter::getInstance();
    StageTape& tape = driver.tape();
    const bool isBuilt = initWithLayout(
        "UI/FakeMainLayer.csb",
        {
            bindOption("advance-power", driver.m_advancePower),
            bindOption("normal", tape.m_normalOn),
            bindOption("hard", tape.m_hardOn),
            bindOption("lilian", tape.m_listOn),
            bindOption("tower", tape.m_towerOn),
            bind("normal-start-textfield", m_normalStartField),
            bind("hard-start-textfield", m_hardStartField),
            showText("last-stage", FakeFighter::GetLastSaveFakingStage()),
            onClick("start-btn", [this] { start(""); }),
            onClick("last-start-btn", [this] { start(FakeFighter::GetLastSaveFakingStage()); }),
            onClick("close-btn", [this] { close(); }),
        });
    if (!isBuilt) return false;
    m_normalStartField->setString(std::to_string(tape.m_normalStart));
    m_hardStartField->setString(std::to_string(tape.m_hardStart));
    return true;
}

void FakeSettingUI::start(const std::string& resumeName) {
    if (!isOnTop()) return;
    FakeFighter& driver = *FakeFighter::getInstance();
    // Empty or unreadable text becomes 0, which the tape later raises to 1.
    driver.tape().m_normalStart = std::atoi(m_normalStartField->getString().c_str());
    driver.tape().m_hardStart = std::atoi(m_hardStartField->getString().c_str());
    closeWindowAtOnce();
    // Uses only the singleton and the caller's string, nothing of the closed window.
    driver.StartFaking(resumeName);
}

void FakeSettingUI::close() {
    if (!isOnTop()) return;
    OnlineLocalStorage::getInstance()->Flush();
    closeWindow();
}

}  // namespace Orvanta
