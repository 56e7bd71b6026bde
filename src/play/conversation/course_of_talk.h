// The course of a conversation: with whom the player talks, which line the person says, and when the
// conversation is over. The conversation screen (ConversationDynamic) draws it.
//
// When the talk moves to a line, the line usually takes effect: it changes the rapport, makes things known
// and runs its script, which may end this talk or begin another one. The first line of small talk doesn't
// change the rapport.
#pragma once

#include "core/lifetime.h"
#include "play/conversation/talk_rules.h"

class CourseOfTalk : public Object {
public:
    using Talk = TalkRules::Talk;

    // Prepares a talk with a person. If the latest talk was with the same person, the new talk usually
    // continues where the latest one stopped.
    void build(const Text& personID);
    // Begins the talk. If `topicTalkID` is set, the talk begins with this line about a topic, but the line
    // neither changes the rapport nor runs its script. Otherwise the talk begins with a line of small talk:
    //     - the line that a script has chosen
    //     - or the line where the latest talk stopped, if it was with this person and the player had an
    //       answer left
    //     - or a random line
    // Returns false if there is no such line of small talk.
    bool begin(const Text& topicTalkID);
    // Call this when the talk changes to small talk. If the person hasn't said the current line of small talk
    // yet, the person says it now, and the line's script runs.
    void reachSmallTalk();

    // Returns the id of the line that the person says now, in small talk or about the topic. Unset if there
    // is none.
    const Text& lineID(Talk talk) const { return talk == Talk::small ? smallTalkID : topicTalkID; }
    // Runs the script of the player's answer, and then moves the talk to the line that follows.
    void answer(Talk talk, const TalkResponse& response);
    // Lets the player ask about an entity: runs the person's script for topics, and then the person replies.
    void ask(const TalkRules::Subject& about);

    // Runs the person's script and the story's hook for the end of a conversation.
    void sayGoodbye();
    // Call this when the conversation closes, for whatever reason. Scripts that are still running can't
    // continue the talk afterwards.
    void close();

private:
    void moveTo(Talk talk, const Text& lineID, bool changesRapport = true);
    void finishSettingUpTopicTalks();

    Text personID, smallTalkID, topicTalkID;
    bool isSmallTalkDue = false; // the person hasn't said the line `smallTalkID` yet
    bool hasEnded = false;

    static OfPlay<Ref<CourseOfTalk>> latest;
};
