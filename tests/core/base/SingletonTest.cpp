/*
 * Tests a singleton made on first use and one that exists as long as an object its owner creates.
 * Inner counts its constructions, and Outer asks for Inner while being made itself.
 */
#include "core/base/Singleton.h"

#include <thread>

#include "core/base/SingletonExplicitCreate.h"

using namespace Orvanta;

namespace {

struct Inner : Singleton<Inner> {
    Inner() { ++s_made; }
    static inline int s_made = 0;
};

struct Outer : Singleton<Outer> {
    // Making one singleton must allow another to be made inside it. The yield invites other
    // threads in at that moment.
    Outer() : inner(Inner::getInstance()) { std::this_thread::yield(); }
    Inner* inner;
};

struct Session : SingletonExplicitCreate<Session> {
    // The base constructor runs first, so the pointer is already set here.
    Session() : foundItself(ms_singleton == this) {}
    bool foundItself;
};

}  // namespace

TEST(Singleton, IsMadeOnceByAllThreads) {
    std::vector<std::thread> threads;
    for (int i = 0; i < 8; ++i) {
        threads.emplace_back([i] {
            if (i % 2) Outer::getInstance();
            Inner::getInstance();
        });
    }
    for (std::thread& thread : threads) thread.join();
    EXPECT_EQ(Inner::s_made, 1);
    EXPECT_EQ(Outer::getInstance()->inner, Inner::getInstance());
}

TEST(Singleton, IsMadeAnewAfterItsDeletion) {
    Inner::getInstance();
    // Compared with the count so far, as earlier tests may have made one.
    const int made = Inner::s_made;
    Inner::deleteInstance();
    EXPECT_NE(Inner::getInstance(), nullptr);
    EXPECT_EQ(Inner::s_made, made + 1);
}

TEST(SingletonExplicitCreate, FollowsItsOwner) {
    EXPECT_EQ(Session::getInstance(), nullptr);
    {
        const Session session;
        EXPECT_TRUE(session.foundItself);
        EXPECT_EQ(Session::getInstance(), &session);
    }
    EXPECT_EQ(Session::getInstance(), nullptr);
}
