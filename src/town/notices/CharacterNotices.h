#pragma once

namespace Orvanta {

class HandbookNotices;
class NoticeRegistry;

// The rules for the red dots of what makes characters grow.
namespace character_notices {

// These two show what the other rules have noted on each character.
void updateHeads(NoticeRegistry& dots, const HandbookNotices& handbook);
void updateListEntries(NoticeRegistry& dots);

void updateSkills(NoticeRegistry& dots);
void noteAdvances();
void updateLevelUp(NoticeRegistry& dots);
void updateDhammas(NoticeRegistry& dots);
void updateTalents(NoticeRegistry& dots);
void updatePolicy(NoticeRegistry& dots);

}  // namespace character_notices

}  // namespace Orvanta
