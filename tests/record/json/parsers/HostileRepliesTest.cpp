/*
 * Sends wrong texts to the parsers of replyParsers() and checks that they cope. One test sends
 * texts that are not JSON and compares snapshots from savedRecord() taken before and after.
 * Another puts odd values in place of the members of a valid sample, and the last damages samples
 * at random. A text that is still JSON may change the record, so for such texts it is enough that
 * the parser returns.
 */
#include <random>

#include "config/ConfigDataManager.h"
#include "core/files/OctetsStream.h"
#include "modes/pve/boss/PubBossMgr.h"
#include "record/json/JsonTexts.h"
#include "record/json/parsers/ReplyParsers.h"
#include "record/json/parsers/ReplyTest.h"
#include "server/WebServers.h"

namespace Orvanta {
namespace {

class HostileRepliesTest : public ReplyTest {
protected:
    // The online configuration changed them.
    ~HostileRepliesTest() override { ConfigDataManager::deleteInstance(); }

    // What parsers write, to be compared: the record's collections as they are saved, and every number, flag
    // and length in it and in the managers, whichever members they get in the future.
    static std::string savedRecord() {
        // Status 1 is the one that the table's entry for parsePubBossStatusResult writes to. It is
        // fetched first and its own bytes are added at the end of the snapshot.
        const PubBossStatusData& boss = PubBossMgr::getInstance()->getStatusCache(1);
        OctetsStream stream;
        GameRecord::getInstance()->saveToRecord(stream);
        return std::string(stream.octets().bytes()) + bytesOf(*GameRecord::getInstance()) +
               bytesOf(*StageRecordManager::getInstance()) + bytesOf(*ActivityRecord::getInstance()) +
               bytesOf(*GuildMgr::getInstance()) + bytesOf(*WebServers::getInstance()) +
               bytesOf(*PubBossMgr::getInstance()) + bytesOf(boss);
    }

private:
    template <class T>
    static std::string bytesOf(const T& object) {
        // These are the raw bytes of the object itself, so data behind a pointer counts only
        // through its address and length. A container that was filled anew may differ even with
        // equal contents, which is strict enough for "nothing was touched".
        return {reinterpret_cast<const char*>(&object), sizeof object};
    }
};

// The own guild is forgotten before its reply is read, whatever that is.
void forgetWhatAnyReplyTakes(const ReplyParser& parser) {
    // The empty text is no JSON, yet it makes this one parser drop the guild. Doing that before
    // the snapshot keeps the expected loss out of the comparison.
    if (parser.name == std::string("parseGetGuildInfoResult")) parser.parse("");
}

bool isJson(const std::string& text) {
    JsonDocument document;
    return parseJson(text, document);
}

// The brackets balance, so 200 levels of "[" and "]" are well formed and can be refused only for
// their depth.
std::string nested(const std::string& open, const std::string& close, int levels) {
    std::string text;
    for (int i = 0; i < levels; ++i) text += open;
    for (int i = 0; i < levels; ++i) text += close;
    return text;
}

// No parser may find anything in these.
std::vector<std::string> brokenTexts(const std::string& sample) {
    // The length of 11 keeps the zero byte and the brace after it in the text, where a plain
    // literal would end at the zero. The cut samples rely on each sample being an object or a
    // list, since half of a bare number could still be JSON.
    return {"",
            "{",
            "gold",
            "{\"gold\":}",
            "<html>502 Bad Gateway</html>",
            std::string("{\"gold\":1\0}", 11),
            nested("[", "]", 200),
            nested("{\"result\":", "}", 10000),
            sample.substr(0, sample.size() / 2),
            sample.substr(0, sample.size() - 1),
            sample + "}"};
}

// Each member of the reply, one after the other and at any depth, has this value instead.
void replaceEach(JsonValue& value, const JsonValue& replacement, JsonAllocator& allocator,
                 const std::function<void()>& isReplaced) {
    const auto visit = [&](JsonValue& member) {
        // A fresh copy is needed for each member, because the swap moves the copy into the reply.
        JsonValue kept(replacement, allocator);
        kept.Swap(member);
        isReplaced();
        // The original goes back before the recursion, so its own children are visited and the
        // reply differs from the sample in one place at a time. For {"a":{"b":1}} first a is
        // replaced, then b within the restored a.
        kept.Swap(member);
        replaceEach(member, replacement, allocator, isReplaced);
    };
    if (value.IsObject()) {
        for (auto& member : value.GetObject()) visit(member.value);
    } else if (value.IsArray()) {
        for (JsonValue& element : value.GetArray()) visit(element);
    }
}

TEST_F(HostileRepliesTest, whatIsNoReplyChangesNothing) {
    for (const ReplyParser& parser : replyParsers()) {
        // The sample fills the record first, so that a broken text which clears something is
        // noticed too.
        parser.parse(parser.sample);
        forgetWhatAnyReplyTakes(parser);
        const std::string before = savedRecord();
        for (const std::string& text : brokenTexts(parser.sample)) {
            // Guards the test itself: if the text were JSON, the parser would be free to change
            // the record.
            ASSERT_FALSE(isJson(text)) << text.substr(0, 100);
            parser.parse(text);
            ASSERT_TRUE(savedRecord() == before) << parser.name << " took " << text.substr(0, 100);
        }
    }
}

TEST_F(HostileRepliesTest, valuesOfAnyKindAndSizeAreSurvived) {
    JsonDocument values = parsed(
        R"([null,true,"-99999999999999999999",[[]],{"a":{}},2147483647,-2147483648,18446744073709551615,1e300])");
    for (const ReplyParser& parser : replyParsers()) {
        JsonDocument reply = parsed(parser.sample);
        for (const JsonValue& value : values.GetArray()) {
            // replaceEach leaves the root alone, so the bare value is sent as a whole reply here.
            parser.parse(JsonCreator::getStringFromJson(value));
            replaceEach(reply, value, reply.GetAllocator(),
                        [&] { parser.parse(JsonCreator::getStringFromJson(reply)); });
        }
    }
}

TEST_F(HostileRepliesTest, damagedRepliesAreSurvived) {
    constexpr int kReplies = 10000;
    constexpr char kBytes[] = "{}[]\":,0189.-eE\\nulltrue\x01\xff";
    // The fixed seed lets a failing run be repeated with the same damages.
    std::mt19937 random(20240229);
    // The end must not be zero, as it is the divisor; that is why an emptied reply becomes "{"
    // below.
    const auto below = [&](std::size_t end) { return random() % end; };
    for (int i = 0; i < kReplies; ++i) {
        const ReplyParser& parser = replyParsers()[below(replyParsers().size())];
        std::string reply = parser.sample;
        for (std::size_t damages = 1 + below(3); damages > 0; --damages) {
            const std::size_t place = below(reply.size());
            switch (below(4)) {
                case 0:
                    // The size less one leaves out the zero that ends the literal.
                    reply[place] = kBytes[below(sizeof(kBytes) - 1)];
                    break;
                case 1:
                    reply.erase(place, 1 + below(5));
                    break;
                case 2:
                    // Copies 0 to 19 characters of the reply into itself, fewer if its end comes
                    // first.
                    reply.insert(place, reply, below(reply.size()), below(20));
                    break;
                case 3:
                    std::swap(reply[place], reply[below(reply.size())]);
                    break;
            }
            if (reply.empty()) reply = "{";
        }
        SCOPED_TRACE(parser.name);
        const bool isReply = isJson(reply);
        // Damage can leave valid JSON, for example when a digit changes, so the snapshot is made
        // and compared only for texts that do not parse.
        if (!isReply) forgetWhatAnyReplyTakes(parser);
        const std::string before = isReply ? std::string() : savedRecord();
        parser.parse(reply);
        if (!isReply) {
            ASSERT_TRUE(savedRecord() == before) << reply;
        }
    }
}

}  // namespace
}  // namespace Orvanta
