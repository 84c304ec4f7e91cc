/*
 * Runs a player's errands in the town through the controls on the screen: shopping, mail, events,
 * gifts, the tavern and the arena. The size of ModuleUI::s_waitingStack is the shared measure of
 * open windows: leaveWindowsAbove taps exits until it is down to a given depth, closeAll asks for
 * zero, and takeGifts returns to its starting depth after each gift. Errands that begin with a
 * button or door of the town need the player to stand there with nothing in front.
 */
#include "journeys/town/Resident.h"

#include "core/widgets/ButtonWithLabel.h"
#include "engine/text/Label.h"
#include "engine/ui/Button.h"
#include "features/activities/window/ActivityUI.h"
#include "server/transport/WebServerWaitUI.h"

namespace Orvanta {
namespace {

// A missing child counts as not shown, so isGift may ask a node for signs it does not have.
bool shows(Node& button, const char* sign) {
    const Node* child = button.getChildByName(sign);
    return child && child->isVisible();
}

bool saysSo(const ButtonWithLabel& button) {
    constexpr std::array kWords{"Take", "Claim", "Collect all", "Give all", "Activate", "Eat", "Free"};
    if (!button.getLabel() || !button.getButton()->isTouchEnabled()) return false;
    // The whole text has to match: "Take" counts, "Take 5" does not.
    return std::ranges::any_of(Screen::readingsOf(*button.getLabel()),
                               [&](const std::string& text) { return std::ranges::count(kWords, text) > 0; });
}

// By its words, by a sign on it or beside it, or because it is a chest that shines.
bool isGift(Node& node) {
    // A labelled button is judged by its words alone; the signs below are not tried for it.
    if (const auto* button = dynamic_cast<ButtonWithLabel*>(&node)) return saysSo(*button);
    if (node.getName() == "getBtn" &&
        (shows(*node.getParent(), "get-arm") || shows(*node.getParent(), "readyPlate")))
        return true;
    // The rest of the name selects the sign beside it: rwBtn3 looks for boxArm3 in the parent.
    if (node.getName().starts_with("rwBtn"))
        return shows(*node.getParent(), ("boxArm" + node.getName().substr(5)).c_str());
    return shows(node, "get") || shows(node, "armGet") || (shows(node, "bg") && shows(node, "arm"));
}

}  // namespace

void Resident::waitForTown() {
    waitFor("actBtn", 30);
    wait(1);
}

void Resident::buy(const std::string& product) {
    tap("chongzhiBtn");
    buyInShop(product);
    closeAll();
}

void Resident::buyInShop(const std::string& product) {
    // Of a pay screen that stays silent.
    constexpr float kPatience = 20;
    // Counted before the tap, so that a checkPay of an earlier purchase does not end the wait
    // below.
    const int orders = countCalls("checkPay");
    waitFor("contentListView");
    wait(0.5f);
    scrollTo("contentListView/" + product);
    tap("contentListView/" + product);
    waitUntil([&] { return countCalls("checkPay") > orders; }, kPatience);
    wait(1.5f);
}

void Resident::closeAll() {
    leaveWindowsAbove(0);
}

void Resident::leaveWindowsAbove(std::size_t depth) {
    constexpr int kMostTaps = 30;
    // The stack is read again after each tap, since one tap may close several windows or none.
    // Thirty taps are allowed, and the depth is checked once more after the last.
    for (int taps = 0; ModuleUI::s_waitingStack.size() > depth; ++taps) {
        if (taps == kMostTaps) giveUp("No way leads out", Place::current());
        leaveTopWindow();
    }
}

void Resident::leaveTopWindow() {
    // The order is a preference: closing buttons come first, and Cancel comes before OK and
    // Confirm, so a question that offers both is declined. Without a usable name, a tap near the
    // left edge serves windows that close from outside.
    if (!tapOneOf({"closeBtn", "close-btn", "closeButton", "btnClose", "close-bwl", "Button_1", "ReturnBtn",
                   "returnBtn", "Cancel", "OK", "Confirm"}))
        tapAt({20, 320});
}

bool Resident::tapOneOf(std::initializer_list<const char*> names) {
    for (const char* name : names) {
        Node* node = Screen::find(name);
        // A button that lies under the top window is passed over, or the tap would land on the
        // window instead.
        if (!node || !Screen::isInSight(*node) || (topWindow() && !Screen::liesIn(node, topWindow())))
            continue;
        tapAt(Screen::middleOf(*node));
        return true;
    }
    return false;
}

void Resident::sleepFor(int days) {
    closeAll();
    // The days pass before the login, so that the login already belongs to the new day.
    skipDays(days);
    logInAgain();
    waitForTown();
}

std::string Resident::claimMails() {
    tap("mailBtn");
    wait(0.5f);
    look("mails");
    std::string titles;
    // The titles are gathered before getAllBtn is tapped, because afterwards the unclaimed mails
    // could no longer be told apart. The result is empty if none was waiting.
    Value own = onServer();
    for (auto [id, mail] : own["mailDataMap"].asMap())
        if (!mail["hasGetReward"].asBool()) titles += mail["title"].asString() + "\n";
    tap("getAllBtn");
    wait(1);
    closeAll();
    return titles;
}

void Resident::chooseEvent(const std::string& id) {
    if (!topWindow<ActivityUI>()) {
        tap("actBtn");
        waitUntil([] { return topWindow<ActivityUI>(); });
        wait(0.5f);
    }
    scrollTo("leftList/" + id);
    tap("leftList/" + id);
}

int Resident::takeGifts() {
    constexpr int kMostGifts = 40;
    constexpr float kLongestAnswer = 30;
    const Target gift("a gift", isGift, Place::current());
    // The reference keeps the window's memory in use, so a new window cannot get the same address
    // and pass for this one.
    const RefPtr window(topWindow());
    const std::size_t depth = ModuleUI::s_waitingStack.size();
    for (int taken = 0; taken < kMostGifts; ++taken) {
        // The last one may close it, or a server that fails never open it.
        if (!window || topWindow() != window) return taken;
        // Searched anew in each round, as nodes found earlier may have moved or gone.
        const std::vector<Node*> waiting = Screen::findIn(*window, gift);
        if (waiting.empty()) return taken;
        Node* next = waiting.front();
        if (!Screen::isInSight(*next)) scrollTo(next);
        tap(next);
        // The answer may rearrange the list.
        waitUntil([] { return WebServerWaitUI::getUI()->getRequestCount() == 0; }, kLongestAnswer);
        leaveWindowsAbove(depth);
    }
    // No value is returned here, so the method relies on giveUp not coming back.
    giveUp("There is no end of gifts", Place::current());
}

void Resident::drawInTavern(const std::string& button) {
    tapInWorld("gachaDoor");
    waitFor("Btn1");
    wait(1);
    tap(button);
    wait(5);
    tap("AgainBtn");
    // This empties the window stack; the tavern itself is left by its own btnClose.
    closeAll();
    tap("btnClose");
    waitForTown();
}

void Resident::visitArena() {
    tapInWorld("pvpDoor");
    waitFor("Text_Rank");
    wait(1);
    tap("closeBtn");
    waitForTown();
}

}  // namespace Orvanta
