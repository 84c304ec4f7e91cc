#pragma once

namespace Orvanta {

class NoticeRegistry;

// The rules for the red dots of features that need nothing but the record and their managers.
namespace feature_notices {

// These two share the dot of the town's button.
void updateDayMissions(NoticeRegistry& dots);
void updateAchievements(NoticeRegistry& dots);

void updateMail(NoticeRegistry& dots);
void updateFreeGacha(NoticeRegistry& dots, int normalWait, int rareWait);
void updateTravel(NoticeRegistry& dots);
void updateGuild(NoticeRegistry& dots);
void updatePet(NoticeRegistry& dots);
void updateFriends(NoticeRegistry& dots);
void updateFirstCash(NoticeRegistry& dots);
void updateTitles(NoticeRegistry& dots);

}  // namespace feature_notices

}  // namespace Orvanta
