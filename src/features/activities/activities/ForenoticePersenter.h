#pragma once

namespace Orvanta {

// Shows the announcements of features that will open.
class ForenoticePersenter {
public:
    static void checkAndPersentSeqInMainScene();
};

}  // namespace Orvanta
