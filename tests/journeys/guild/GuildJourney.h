#pragma once

#include "engine/text/Label.h"
#include "engine/ui/ListView.h"
#include "features/guild/GuildMgr.h"
#include "features/guild/GuildScene.h"
#include "features/guild/tabs/GuildMainUI.h"
#include "journeys/support/Town.h"

namespace Orvanta {

// The veteran among other players.
class GuildJourney : public Journey {
public:
    static GuildMgr& guild() { return *GuildMgr::getInstance(); }

    void SetUp() override {
        Journey::SetUp();
        bringHazel();
    }

    // The veteran's; Juno, Pike and Fern have asked to join.
    void foundOtters(const std::vector<std::string>& members = {}) {
        ASSERT_EQ(callAs(kVeteran, "createGuild", {{"id", "Otters"}, {"icon", "4"}}), "done");
        for (const std::string& account : members) {
            callAs(account, "requestJoinGuild", {{"id", "Otters"}});
            ASSERT_EQ(callAs(kVeteran, "addGuildMember", {{"id", account}}), "done");
        }
    }

    void enterTown(const Preparation& prepare = nullptr) {
        enterAs("veteran", prepare);
        waitForTown();
    }

    void becomeInTown(const std::string& account) {
        changeAccount(account);
        waitForTown();
    }

    void waitForYard() {
        waitUntil([this] { return isShown("zawuBtnDoor") && director().events().areTouchesEnabled(); }, 30);
    }

    void enterYard() {
        tapInWorld("gangDoor");
        waitForYard();
    }

    void openTabBy(const std::string& object) {
        tap(object);
        waitForWindow<GuildMainUI>();
    }

    void donate(const char* button) {
        const int before = guild().getDonateCount();
        tap(button);
        waitUntil([&] { return guild().getDonateCount() > before; });
    }

    void closeTop(const std::string& button = "close-btn") {
        tap(ChildBinder(topWindow()->getChildren().front()).g<Node*>(button));
        wait(0.3f);
    }

    static Target textIn(const std::string& outer, const std::string& text, Place place = Place::current()) {
        const auto matches = [outer, wanted = Target(text, place)](Node& node) {
            if (!wanted.matches(node)) return false;
            for (Node* parent = node.getParent(); parent; parent = parent->getParent())
                if (parent->getName() == outer) return true;
            return false;
        };
        return {text + " in " + outer, matches, place};
    }

    // Within a moment.
    void expectText(const std::string& words, Place place = Place::current()) {
        waitUntil([&] { return static_cast<bool>(sees(words)); }, kPatience, place);
    }

    // The first text of each row.
    std::vector<std::string> readRows(const Target& list, const std::string& label = "name-label") {
        std::vector<std::string> texts;
        for (Widget* row : find<ListView>(list).getItems())
            texts.push_back(ChildBinder(row->getChildren().front()).g<Label*>(label)->getString());
        return texts;
    }
};

}  // namespace Orvanta
