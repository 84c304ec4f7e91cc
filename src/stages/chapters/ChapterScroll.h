#pragma once

namespace engine {
class Armature;
}

namespace Orvanta {

// The armature that unrolls a chapter's title.
enum class ChapterScrollStatus : int { Other = 0, Closed = 1, Open = 2, Closing = 3, Opening = 4 };

ChapterScrollStatus getChapArmStatus(const Armature& scroll);
void changeChapArmToDisable(Armature& scroll, bool isDisabled);
// These two take the armature's movement handler.
void unrollChapArm(Armature& scroll, const std::function<void()>& opened = nullptr);
void rollUpChapArm(Armature& scroll);

}  // namespace Orvanta
