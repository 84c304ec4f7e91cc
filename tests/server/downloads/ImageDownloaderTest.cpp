/*
 * Tests ImageDownloader with replies that come only when a test hands them over. The HTTP handler
 * stores each answer callback in answers, download() asks for the picture and reply() completes
 * the latest request. heard collects two signals in their order: the "done" of the caller's
 * callback and the "end of" that an observer gets. This makes it possible to ask again or forget a
 * picture while it is on its way.
 */
#include "server/downloads/ImageDownloader.h"

#include "engine/io/FileUtils.h"
#include "engine/render/Texture.h"
#include "support/EngineTest.h"

namespace Orvanta {
namespace {

using State = ImageDownloader::ImageDownloadInfo::State;

class ImageDownloaderTest : public EngineTest, public IImageDownloaderObserver {
protected:
    void SetUp() override {
        EngineTest::SetUp();
        // Starts without pictures from earlier tests. The observer has to be added afterwards, or
        // it would be registered with the deleted instance.
        ImageDownloader::deleteInstance();
        images().AddObserver(this);
        picture = FileUtils::instance().readFile("frontPage.png");
        answerHttp([this](const HttpRequest& request, HttpClient::Answer answer) {
            EXPECT_EQ(request.url, "http://pictures/1");
            answers.push_back(std::move(answer));
        });
    }
    void TearDown() override {
        // The fixture is the observer and is about to go, so it signs off while the instance still
        // exists.
        images().RemoveObserver(this);
        ImageDownloader::deleteInstance();
        EngineTest::TearDown();
    }
    void OBS_OnImageDownloaded(const std::string& key) override { heard += "end of " + key + ", "; }

    static ImageDownloader& images() { return *ImageDownloader::getInstance(); }
    bool download() {
        return images().downloadImage("notice", "http://pictures/1", [this] { heard += "done, "; });
    }
    void reply(long status, const std::string& data) {
        answers.back()(status, "", data);
        // Handing over the data isn't the end of it; the downloader needs some time to run before
        // the picture and the signals are there.
        run(0.7f);
    }
    bool hasPicture() const {
        const auto* info = images().getImage("notice");
        // An entry can exist without a usable texture, for instance after a failed download, so
        // all three are asked.
        return info && info->texture && info->texture->getContentSize().width > 0;
    }

    std::string picture;
    std::vector<HttpClient::Answer> answers;
    std::string heard;
};

}  // namespace

TEST_F(ImageDownloaderTest, APictureIsFetchedOnce) {
    EXPECT_TRUE(download());
    // The second call makes no request, yet its callback isn't lost: two calls give two "done",
    // the first of them before the reply.
    EXPECT_FALSE(download());
    step(2);
    EXPECT_EQ(heard, "done, ");
    reply(200, picture);
    EXPECT_EQ(heard, "done, done, end of notice, ");
    EXPECT_EQ(answers.size(), 1u);
    EXPECT_TRUE(hasPicture());
}

TEST_F(ImageDownloaderTest, AFailureKeepsTheFormerPicture) {
    // The second round fetches a good picture first; the failures after it must leave that one in
    // place.
    for (const bool hadPicture : {false, true}) {
        if (hadPicture) {
            download();
            reply(200, picture);
        }
        // No connection, an error page, and a success whose data is no picture.
        for (const auto& [status, data] : {std::pair{0L, "lost"}, {404L, "page"}, {200L, "no picture"}}) {
            heard.clear();
            // A request that has ended, well or not, doesn't block the next one.
            EXPECT_TRUE(download());
            reply(status, data);
            EXPECT_EQ(heard, "done, end of notice, ");
            EXPECT_EQ(images().getImage("notice")->state, State::finished);
            EXPECT_EQ(hasPicture(), hadPicture);
        }
    }
}

TEST_F(ImageDownloaderTest, ForgottenPicturesGoWithTheirReply) {
    EXPECT_FALSE(images().removeImage("notice"));
    download();
    // Removed while its reply is on the way: the reply must not bring the picture back, but
    // whoever waits still hears of the end.
    EXPECT_TRUE(images().removeImage("notice"));
    reply(200, picture);
    EXPECT_EQ(images().getImage("notice"), nullptr);
    EXPECT_EQ(heard, "done, end of notice, ");

    download();
    images().removeImage("notice");
    // The picture is wanted again before the old reply has come. That request serves for it, so
    // answers grows only from 1 to 2.
    EXPECT_FALSE(download());
    reply(200, picture);
    EXPECT_EQ(answers.size(), 2u);
    EXPECT_TRUE(hasPicture());
    // With no request open the entry goes at once.
    EXPECT_TRUE(images().removeImage("notice"));
    EXPECT_EQ(images().getImage("notice"), nullptr);
}

}  // namespace Orvanta
