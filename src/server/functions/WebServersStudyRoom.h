#pragma once

#include "server/transport/Done.h"

namespace Orvanta {

// The study room.
class WebServersStudyRoom {
public:
    static void unlockNewStudyRoom(int roomIdx, const Done<>& done);
    static void startStudy(int roomIdx, int charInstanceId, const Done<>& done);
    // The experience in items, and that for pets.
    static void getStudyResult(int roomIdx, const Done<int, int>& done);
};

}  // namespace Orvanta
