#pragma once

namespace Orvanta {

// Shows the pictures of activities after the start.
class PictureActivityNoticePersenter {
public:
    static void checkAndPersentStartupSeq();
};

}  // namespace Orvanta
