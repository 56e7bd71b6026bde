/*
 * The tests check how the server's sounds become entries of the media library, and when the
 * library asks for them again. The fixture provides a global case with an ID.
 * `InitAudioController` takes two callbacks, one for a library that is ready and one for a lost
 * answer, and `Start` logs which of them ran. Entries are then looked up by script name or by ID.
 */
#include "case/state/media_library_file.h"

#include "case/model/current_case.h"
#include "tests/support/client_call.h"
#include "tests/support/game.h"
#include "ui/services/audio_controller.h"

#include <gtest/gtest.h>

namespace {

struct MediaLibrary : testing::Test {
    MediaLibrary() {
        Global::caseInPlay = make<CurrentCase>();
        Global::caseInPlay->CaseClass = make<Case>();
        Global::caseInPlay->CaseClass->ID = "1";
    }
    // The case is reachable through a global, so it is taken away before the next test.
    ~MediaLibrary() override { Global::caseInPlay = nullptr; }
};

class Start : public Object {
public:
    void goOn() { log += "library "; }
    void offerAnotherTry() { log += "lost "; }
    Text log = "";
};

} // namespace

TEST_F(MediaLibrary, TheServersAnswerFillsTheLibrary) {
    expectExchange("SvrMediaInit", make<SvrMediaInit>());
    auto media = MediaLibraryFile::getSoundByScriptName("Rain");
    ASSERT_TRUE(media);
    // Both lookups lead to the same object, not to two copies.
    EXPECT_EQ(media, MediaLibraryFile::getMediaByID("12"));
    EXPECT_EQ(media->soundFilePath, "/assets/audio/rain.mp3");
    EXPECT_EQ(media->graphicFileID, "40");
    EXPECT_TRUE(media->checkMultiType(AudioController::SOUND_MUSIC));
}

TEST_F(MediaLibrary, IsRequestedAgainOnlyIfTheAnswerWasLost) {
    Game game;
    auto start = make<Start>();
    auto init = [&] {
        AudioController::InitAudioController({start, &Start::goOn}, {start, &Start::offerAnotherTry});
        // Lets the answer arrive and the callback run before the next attempt.
        game.pass(0);
    };
    game.server.fail("getSounds");
    init();
    game.expectError("can't be handled");
    // This answer arrives, but its array is cut off after "[{" and can't be parsed. It counts as
    // lost, just like the failed request before it.
    game.server.answerWith("getSounds", {{"result", "1"}, {"soundArray", "[{"}});
    init();
    // The kind may come as a string, "69", or as a number, 68. The third row has none at all.
    game.server.answerWith("getSounds", {{"result", "1"}, {"soundArray", R"([
        {"soundFileID": "12", "soundFilePath": "/a.mp3", "soundMultiType": "69", "scriptName": "A", "mediaID": "40"},
        {"soundFileID": "12", "soundFilePath": "/b.mp3", "soundMultiType": 68, "scriptName": "B", "mediaID": "41"},
        {"soundFileID": "13", "soundFilePath": "/assets/system/none.png", "scriptName": "C", "mediaID": "42"}])"}});
    init();
    // The library is filled by now, so this call reports success without a request: four calls,
    // three requests.
    init();
    EXPECT_EQ(start->log, "lost lost library library ");
    EXPECT_EQ(game.server.received(), std::vector<std::string>(3, "getSounds"));

    // The first row with an id describes the media file. Later rows with the same id only add a kind, such as
    // music.
    auto media = MediaLibraryFile::getMediaByID("12");
    EXPECT_EQ(media->soundFilePath, "/a.mp3");
    EXPECT_EQ(media->soundMultiType, (std::vector<int>{69, 68}));
    // The second row has only added its kind 68 to file 12. Its path, its script name and its
    // picture are dropped.
    EXPECT_FALSE(MediaLibraryFile::getSoundByScriptName("B"));
    EXPECT_FALSE(MediaLibraryFile::getSoundByScriptName("C")) << "it has no file";
    // A row without a kind gets the single kind 0.
    EXPECT_EQ(MediaLibraryFile::getMediaByID("13")->soundMultiType, std::vector<int>{0});
}
