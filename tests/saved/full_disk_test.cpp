/*
 * Takes away the disk's free space while a play runs or a server starts, and checks what is told
 * and what is kept. The space is gone for as long as a FullDisk object lives, so the inner blocks
 * decide which saves are refused. Restarting the play afterwards shows what was really stored. The
 * last test has a file that can't be written for another reason, and expects another message.
 */
#include "case/state/clue_instance.h"
#include "case/state/saved_locally.h"
#include "core/current_play.h"
#include "core/settings.h"
#include "platform/storage.h"
#include "play/pop_ups/media_display.h"
#include "server/database.h"
#include "tests/script/scripts.h"
#include "tests/support/full_disk.h"
#include "tests/support/play.h"
#include "tests/support/project.h"

#include <sys/fsuid.h>

TEST(FullDisk, ThePlayerIsToldOnceThatNothingIsSaved) {
    Play play;
    play.expectError("can't be handled"); // the log reports the refused saves
    const auto find = [&](const char* clue) {
        run(Text(" Effects.makeClueKnown(Clue.") + clue + ")");
        play.settle();
    };
    {
        const FullDisk full;
        find("Cut_Rope");
        find("Barrow_Tracks");
    }
    play.savePicture("full-disk");
    // Two clues were refused, but the list may hold only one title.
    EXPECT_EQ(closeBoxes(play), std::vector<std::string>{"Your game isn’t being saved"});
    find("Bell_in_the_Crate");
    play.mustComeBackTheSame = false;
    play.restart();
    auto isKnown = [&](const char* clue) {
        return run(Text(" return Effects.isClueKnown(Clue.") + clue + ")");
    };
    EXPECT_EQ(isKnown("Bell_in_the_Crate"), "1");
    // A refused clue isn't saved along with the next one: it stays lost, although the clue found
    // after it is there.
    EXPECT_EQ(isKnown("Cut_Rope"), "0");
}

TEST(FullDisk, WhatThePlayerStillHasToSeeIsSavedWhenThereIsSpaceAgain) {
    Play play;
    play.expectError("can't be handled"); // the log reports a refused save
    {
        const FullDisk full;
        run(" Effects.showMedia(Media.Ledger)");
        // Gives the event loop a turn, so that the save is tried and refused while the disk is
        // still full.
        play.pass(0);
    }
    const auto saved = [] {
        return Storage("owed").text(Settings::text("server") + " " + Global::currentCaseInstance).str();
    };
    EXPECT_EQ(saved().find("boxes"), std::string::npos);
    LocalPlayData::saveNow(); // the program does this at its end
    EXPECT_NE(saved().find("boxes"), std::string::npos);
    play.restart();
    EXPECT_EQ(all<MediaDisplay>(play.stage).size(), 1u);
}

TEST(FullDisk, TheServerDoesntStartAndSaysWhy) {
    Folder folder;
    const FullDisk full;
    try {
        server::StoryServer({.dataFolder = folder.path + "server", .storiesFolder = inProject("/stories")});
        ADD_FAILURE() << "The server has started.";
    } catch (const std::exception& failure) {
        EXPECT_NE(std::string(failure.what()).find("can't be written"), std::string::npos) << failure.what();
    }
}

// For example after a backup was restored from a disc.
TEST(FullDisk, AWriteProtectedFileIsNotCalledAFullDisk) {
    const Folder folder;
    const std::string file = folder.path + "server.db";
    server::Database{file};
    EXPECT_FALSE(std::filesystem::exists(file + "-journal"))
        << "a backup would contain it, and a write-protected copy of it would stop the next save";
    std::filesystem::permissions(folder.path, std::filesystem::perms(0755));
    std::filesystem::permissions(file, std::filesystem::perms(0444));
    // Changes the user only for this thread's access to files. Without root's rights the call has
    // no effect, but then the file's own mode already forbids writing.
    const int user = setfsuid(65534); // if root runs the test, act as another user: root can write every file
    try {
        server::Database{file};
        ADD_FAILURE() << "The database has opened.";
    } catch (const server::NotSaved& failure) {
        EXPECT_NE(std::string(failure.what()).find("write-protected"), std::string::npos) << failure.what();
    }
    setfsuid(uid_t(user));
}
