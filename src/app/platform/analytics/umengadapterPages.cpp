/*
 * Keeps a stack of open pages of which at most one, the newest, has a running view. Pushing a page
 * ends the view below it before the new one begins, and popping it resumes the page that comes
 * back on top. beginTop and endTop check the active flag, so calling them again neither begins nor
 * ends a view twice.
 */
#include "app/platform/analytics/umengadapter.h"

namespace Orvanta::umengadapter {
namespace {

struct PageState {
    std::string name;
    // Its view has begun and not ended.
    bool active = false;
};

// The newest page comes last.
std::vector<PageState> s_pages;

bool isTop(const std::string& page) {
    return !s_pages.empty() && s_pages.back().name == page;
}

void beginTop() {
    if (s_pages.empty() || s_pages.back().active) return;
    s_pages.back().active = true;
    beginLogPageView(s_pages.back().name);
}

void endTop() {
    if (s_pages.empty() || !s_pages.back().active) return;
    s_pages.back().active = false;
    endLogPageView(s_pages.back().name);
}

void removeTop() {
    endTop();
    s_pages.pop_back();
}

}  // namespace

void pushPage(const std::string& page) {
    // Pushing the page that is already the newest adds no second entry: after A and A again, the
    // stack holds one A and its view goes on.
    if (!isTop(page)) {
        endTop();
        s_pages.push_back({page});
    }
    beginTop();
}

void popPage(const std::string& page) {
    // What was left open above ends without a view's end of its own.
    while (!s_pages.empty() && !isTop(page)) s_pages.pop_back();
    if (s_pages.empty()) return;
    removeTop();
    beginTop();
}

void changePage(const std::string& page) {
    if (!isTop(page)) {
        if (!s_pages.empty()) removeTop();
        s_pages.push_back({page});
    }
    beginTop();
}

void restartPageStack(const std::string& page) {
    if (s_pages.size() != 1 || !isTop(page)) {
        clearPageStack();
        s_pages.push_back({page});
    }
    beginTop();
}

void clearPageStack() {
    while (!s_pages.empty()) removeTop();
}

}  // namespace Orvanta::umengadapter
