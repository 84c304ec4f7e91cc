#pragma once

#include <functional>
#include <typeinfo>

#include "core/windows/ModuleUI.h"

namespace Orvanta {

// How windows and scenes of one class follow a new record. An object in the class's source file says it:
//     const FollowsRecord<SignInLayerV3> kFollows;                          `create()` makes it anew
//     const FollowsRecord<RankUI> kFollows(&RankUI::getType, &RankUI::initRankView);
//                                                                           and opens what was open there
//     const FollowsRecord<BagLayer> kFollows(&BagLayer::onReShow);          it draws itself anew
template <class View>
class FollowsRecord;

// In its place, without the animations of coming and going. Once `fill` has run, its lists stand where the
// player has scrolled them to.
void replaceWindow(ModuleUI& former, ModuleUI* anew, const std::function<void()>& fill = nullptr);
void setRecordFollower(const std::type_info& view, std::function<void(Node&)> follow);

template <class View>
class FollowsRecord {
public:
    FollowsRecord() : FollowsRecord([](View& former) { replaceWindow(former, View::create()); }) {}
    template <class Function>
    explicit FollowsRecord(Function redraw) {
        setRecordFollower(typeid(View),
                          [redraw](Node& view) { std::invoke(redraw, static_cast<View&>(view)); });
    }
    template <class GetPlace, class GoTo>
    FollowsRecord(GetPlace getPlace, GoTo goTo)
        : FollowsRecord([=](View& former) {
              const auto place = std::invoke(getPlace, former);
              View* anew = View::create();
              replaceWindow(former, anew, [&] { std::invoke(goTo, *anew, place); });
          }) {}
};

// What a manager has asked for and no record has. With a new record that may be old, too: an object in the
// manager's source file asks again.
//     const AsksWithRecord kAsks([] { ... });
class AsksWithRecord {
public:
    explicit AsksWithRecord(std::function<void()> ask);
};

// For a part of a view that has its own way; false without one.
bool followRecord(Node& part);
// Tells the observers of the record and the managers that keep more. Windows may stay as they are.
void announceNewRecord();
// Nothing in sight may be older than the record: a window that doesn't follow it closes.
void showNewRecord();

}  // namespace Orvanta
