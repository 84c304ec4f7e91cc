#pragma once

namespace Orvanta {

// Shows the news that came with the server list, once in a run; not over an open window. True when it does.
bool checkAndShowPreloginTextBulletinUI();

}  // namespace Orvanta
