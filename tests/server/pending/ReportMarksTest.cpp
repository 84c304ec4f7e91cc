#include "server/pending/ReportMarks.h"

#include <gtest/gtest.h>

#include <array>
#include <utility>

#include "record/GameRecord.h"
#include "record/json/bodies/RequestBody.h"
#include "record/json/parsers/Reply.h"

namespace Orvanta {
namespace {

using Steps = ReportMarks::Steps;

// Ways to keep the tutorial.

void merge(Steps& kept, const Steps& told, bool) {
    for (const auto& [step, isDone] : told) kept[step] = isDone;
}
void takeReportForTheWhole(Steps& kept, const Steps& told, bool isReport) {
    if (isReport) kept.clear();
    merge(kept, told, isReport);
}
void takeEachForTheWhole(Steps& kept, const Steps& told, bool) {
    kept = told;
}
void takeNoStepBack(Steps& kept, const Steps& told, bool) {
    for (const auto& [step, isDone] : told) kept[step] |= isDone;
}
void hearOnlyUploads(Steps& kept, const Steps& told, bool isReport) {
    if (!isReport) merge(kept, told, isReport);
}
void dropUnknownSteps(Steps&, const Steps&, bool) {}

using Server = decltype(&merge);

struct Phone {
    ReportMarks marks;
    // Of a report without an answer.
    int mark = 0;
    bool isInDoubt = false;
    bool hasArrived = false;
};

struct World {
    Steps record{{"guide_1", true}};
    std::array<Phone, 2> phones;
};

enum class Battle { none, answered, unanswered, lost };

class ReportMarksTest : public testing::Test {
protected:
    // All courses of so many logins. After each an upload of the tutorial may come, and a battle.
    void playOn(Server take, const World& former, int logins) {
        for (int choice = 0; choice < 16 && logins > 0; ++choice) {
            World world = former;
            Phone& phone = world.phones[choice % 2];
            logIn(world.record, phone);
            if (choice & 2) take(world.record, phone.marks.addTo({{"guide_1", true}}), false);
            fight(take, world.record, phone, static_cast<Battle>(choice / 4));
            playOn(take, world, logins - 1);
        }
    }

    int right = 0, wrong = 0;

private:
    static std::string write(const Steps& steps) { return RequestBody().add("guideStatusMap", steps).text(); }

    void logIn(const Steps& record, Phone& phone) {
        ReportMarks kept;
        kept.m_phone = phone.marks.m_phone;
        kept.m_last = phone.marks.m_last;
        phone.marks = kept;
        const Reply reply(write(record));
        const auto verdict = phone.marks.isIn(reply, phone.mark);
        if (std::exchange(phone.isInDoubt, false) && verdict)
            ++(*verdict == phone.hasArrived ? right : wrong);
        GameRecord::getInstance()->m_guideStatusMap = record;
        phone.marks.take(reply);
    }

    static void fight(Server take, Steps& record, Phone& phone, Battle battle) {
        if (battle == Battle::none) return;
        phone.mark = phone.marks.next();
        const Steps report = phone.marks.describe(phone.mark);
        phone.hasArrived = battle != Battle::lost;
        if (phone.hasArrived) take(record, report, true);
        phone.isInDoubt = battle != Battle::answered;
        if (!phone.isInDoubt) phone.marks.take(Reply(write(report)));
    }
};

TEST_F(ReportMarksTest, NeverMisleadWhateverAServerMakesOfThem) {
    for (const auto& [take, keepsMarks] : {std::pair(&merge, true),
                                           {&takeReportForTheWhole, true},
                                           {&takeEachForTheWhole, true},
                                           {&takeNoStepBack, true},
                                           {&hearOnlyUploads, false},
                                           {&dropUnknownSteps, false}}) {
        right = wrong = 0;
        playOn(take, {}, 3);
        EXPECT_EQ(wrong, 0);
        EXPECT_EQ(right > 0, keepsMarks);
    }
}

}  // namespace
}  // namespace Orvanta
