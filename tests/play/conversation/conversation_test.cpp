#include "tests/play/conversation/talking.h"

#include <gtest/gtest.h>

TEST(Conversation, Gallery) {
    for (bool isPhone : {false, true}) {
        Talking play({.width = isPhone ? 900 : 1280, .height = isPhone ? 500 : 800, .isPhone = isPhone});
        const std::string size = isPhone ? "-phone" : "";
        play.run("Effects.makePersonKnown(People.Ada_Quill)");
        play.click("talkButton");
        play.settle();
        play.savePicture("conversation" + size);
        play.answer("Who has");
        play.click("topicButton");
        play.click("Tom Reed");
        play.run("for _, name in ipairs{'topic', 'rapport', 'back', 'close', 'talk', 'responses'} do "
                 "Effects.addConversationArrow(name) end");
        play.savePicture("conversation-topics" + size);
        play.click("closeButton");
        play.run(
            "Effects.makePersonKnown(People.Tom_Reed) Effects.movePerson(People.Tom_Reed, Location.Chapel)");
        play.click("talkButton");
        play.settle();
        play.click("person_" + play.id("Tom Reed", "person"));
        play.savePicture("people" + size);
    }
}
