#pragma once

#include <functional>
#include <set>

#include "journeys/weeks/GiftBook.h"
#include "record/types/ActivityType.h"

namespace Orvanta {

// Judges whether a player has got all that the package's tables promise him, once. It knows from his gift
// book what each deed has brought him, and from the server's record what he has reached.
class PromiseJudge {
public:
    // Entries of the book: a payment for this product, and the end of a day on which he took all that he
    // found.
    static constexpr char kPayment[] = "pays ";
    static constexpr char kDayDone[] = "has done all";

    // By the server's record of someone who has just taken all that he found.
    static void expectNothingWaits(Value own);

    PromiseJudge(const GiftBook& book, const Value& own) : m_gifts(book.read()), m_own(own) {}
    void expectKept();

private:
    const std::vector<Gift>& giftsOf(const std::string& deed) const;
    int countOf(const std::string& deed) const { return static_cast<int>(giftsOf(deed).size()); }
    void expectOnce(const std::string& deed, const Goods& goods) const;
    // One each day, and on each day on which he did all, while `isOffered`.
    void expectDaily(const std::string& deed, const std::function<bool(double time)>& isOffered) const;

    void expectProducts() const;
    void expectFirstCharges() const;
    void expectWelfareCards() const;
    void expectCalendar() const;
    void expectSevenGifts() const;
    void expectFirstWeek();
    void expectVip();
    void expectActivities();
    void expectStep(const std::string& id, Value& activity, int index) const;
    Goods expectTasksOfCarnival();
    void expectLeftBehind();
    void expectMails();
    void expectChests() const;
    int countMails(const std::string& title) const;

    const std::map<std::string, std::vector<Gift>> m_gifts;
    Value m_own;
};

}  // namespace Orvanta
