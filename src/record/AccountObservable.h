#pragma once

#include "core/base/Observable.h"
#include "core/base/Singleton.h"
#include "record/IAccountObserver.h"

namespace Orvanta {

class AccountObservable : public Singleton<AccountObservable>, public Observable<IAccountObserver> {
public:
    void notifyRecordLoaded() const { notify(&IAccountObserver::OBS_OnRecoardLoaded); }
};

}  // namespace Orvanta
