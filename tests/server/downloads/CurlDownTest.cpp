/*
 * Lets CurlDown fetch a small file over real HTTP from a LoopbackServer, with part of it, all of
 * it or something else already on the disk. The download asks for the length with HEAD and then
 * fetches what is missing with a Range. The fixture is the download's delegate and also counts the
 * fetches, so a test can compare the resulting file, the reported end and the number of requests.
 */
#include "server/downloads/CurlDown.h"

#include <curl/curl.h>

#include "engine/io/FileUtils.h"
#include "server/downloads/CurlDownDelegate.h"
#include "support/FilesTest.h"
#include "testing/server/LoopbackServer.h"

namespace Orvanta {
namespace {

// Ten bytes long. The lengths in the replies and the division by 10 in onProgress() depend on
// that.
constexpr const char* kFile = "0123456789";
const std::string kNoSuchRange = "HTTP/1.1 416 No Such Range\r\nContent-Length: 0\r\n\r\n";
constexpr const char* kErrorPage = "HTTP/1.1 503 Busy\r\nContent-Length: 4\r\n\r\nbusy";

// A server with one file, for clients who may have its beginning.
std::string serveFile(const std::string& request) {
    const std::string file = kFile;
    const std::size_t range = request.find("Range: bytes=");
    // 13 is the length of "Range: bytes=". std::stoul stops at the dash, so "bytes=4-" gives 4.
    const std::size_t start = range == std::string::npos ? 0 : std::stoul(request.substr(range + 13));
    if (start >= file.size()) return kNoSuchRange;
    if (start == 0) return LoopbackServer::ok(request.starts_with("HEAD") ? "" : file);
    // For a start at 4 this says "bytes 4-9/10", with a length of 6 and the body "456789".
    return "HTTP/1.1 206 Partial Content\r\nContent-Range: bytes " + std::to_string(start) + "-9/10\r\n" +
           "Content-Length: " + std::to_string(10 - start) + "\r\n\r\n" + file.substr(start);
}

std::string headOfFile() {
    return "HTTP/1.1 200 OK\r\nContent-Length: 10\r\n\r\n";
}

class CurlDownTest : public FilesTest, public CurlDownDelegate {
protected:
    void onError(int code) override { end = code; }
    void onProgress(double percent, const CurlDown& download, const std::string&) override {
        if (firstPercent < 0) firstPercent = percent;
        // With ten bytes in all, each one is 10 percent: 40 percent means 4 bytes. The bytes that
        // were there before count too.
        EXPECT_EQ(download.getDownloadedLength(), percent / 10);
    }
    void onSuccess(const std::string& path) override {
        end = CURLE_OK;
        EXPECT_EQ(path, writablePath() + "game.apk");
    }

    // Answers the file that the device has afterwards.
    std::string run(const LoopbackServer::Answer& answer) {
        const LoopbackServer server([&](const std::string& request) {
            // HEAD gets the length even if the test's answer is an error page, so that the
            // download goes on to the fetch under test. It isn't counted.
            if (request.starts_with("HEAD")) return answer(request).empty() ? "" : headOfFile();
            ++fetches;
            return answer(request);
        });
        CurlDown download(server.url("/files/game.apk"), writablePath());
        download.setDelegate(this);
        download.downloadControler();
        return FileUtils::instance().readFile("game.apk");
    }

    int end = -1;
    // Atomic because the server counts while the test's own thread is busy in downloadControler().
    std::atomic<int> fetches = 0;
    double firstPercent = -1;
};

}  // namespace

TEST_F(CurlDownTest, GoesOnWhereItWasCutOff) {
    struct Case {
        const char* before;
        int fetches;
    };
    // A beginning is completed by one fetch and a whole file needs none. The longer file asks for
    // a range from byte 20, gets 416, and is fetched again from the start, hence 2.
    for (const Case& expected :
         {Case{"", 1}, Case{"0123", 1}, Case{kFile, 0}, Case{"another, longer file", 2}}) {
        put("game.apk", expected.before);
        fetches = 0;
        firstPercent = -1;
        EXPECT_EQ(run(serveFile), kFile) << expected.before;
        EXPECT_EQ(end, CURLE_OK);
        EXPECT_EQ(fetches, expected.fetches) << expected.before;
        // Progress is measured against the whole file. For "0123" the six new bytes therefore
        // report 100 and not 60.
        EXPECT_EQ(firstPercent, 100) << expected.before;
    }
}

TEST_F(CurlDownTest, AServerThatCantGoOnStartsAnew) {
    const auto sendWhole = [](const std::string&) { return LoopbackServer::ok(kFile); };
    const auto refuseRange = [](const std::string& request) {
        const bool isRange = request.find("Range: bytes=") != std::string::npos;
        return isRange ? kNoSuchRange : LoopbackServer::ok(kFile);
    };
    // One server ignores the range and sends everything, the other refuses it. Appending the full
    // reply to the "01" on the disk would give "010123456789".
    for (const LoopbackServer::Answer& answer : {LoopbackServer::Answer(sendWhole), {refuseRange}}) {
        put("game.apk", "01");
        EXPECT_EQ(run(answer), kFile);
        EXPECT_EQ(end, CURLE_OK);
    }
}

// What the server sends in place of the file must not be taken for it.
TEST_F(CurlDownTest, ErrorPagesAreNoFiles) {
    put("game.apk", "01");
    // The file must keep its "01" and not become "01busy", so that a later attempt can still go on
    // from there.
    EXPECT_EQ(run([](const std::string&) { return kErrorPage; }), "01");
    EXPECT_EQ(end, CURLE_HTTP_RETURNED_ERROR);
    // The download tries five times before it reports the error.
    EXPECT_EQ(fetches, 5);
}

TEST_F(CurlDownTest, WithoutALengthNothingIsFetched) {
    // Uses its own server, since run() would answer HEAD with a length. Here HEAD fails as well,
    // and no file may be created.
    const LoopbackServer server([](const std::string&) { return kErrorPage; });
    CurlDown download(server.url("/game.apk"), writablePath());
    download.setDelegate(this);
    download.downloadControler();
    EXPECT_EQ(end, CURLE_OPERATION_TIMEDOUT);
    EXPECT_FALSE(FileUtils::instance().fileExists("game.apk"));
}

}  // namespace Orvanta
