#pragma once

#include <string>

#include "core/base/Observer.h"

namespace Orvanta {

// Hears of pictures from the net.
class IImageDownloaderObserver : public Observer<IImageDownloaderObserver> {
public:
    // The download has ended, with or without a picture.
    virtual void OBS_OnImageDownloaded(const std::string& /*key*/) {}
};

}  // namespace Orvanta
