// The course of a conversation: with whom the player talks, which line the person says, and when the
// conversation is over. The conversation screen (ConversationDynamic) only draws it.
//
// A line takes effect when the talk moves to it, and only then, so redrawing repeats nothing. It changes the
// rapport, makes things known and runs its script, which may end this talk or begin another one. The line
// with which small talk begins doesn't change the rapport.
#pragma once

#include "core/lifetime.h"
#include "play/conversation/talk_rules.h"

class CourseOfTalk : public Object {
public:
    using Talk = TalkRules::Talk;

    // Prepares a talk with a person. If the latest talk was with the same person, this one continues where it
    // stopped.
    void build(const Text& personID);
    // Begins the talk. If `topicTalkID` is set, it shows this line about a topic, without running the line's
    // script. Otherwise the talk begins with the line of small talk that a script has chosen, or where the
    // latest talk stopped, or with a random opening line. Returns false if there is no line to begin with.
    bool begin(const Text& topicTalkID);
    // Call this when the talk turns to small talk. If its line hasn't been said yet, it takes effect now. For
    // example, a script may have opened the conversation with both a topic and a line of small talk.
    void reachSmallTalk();

    // Returns the id of the line that the person says now, in small talk or about the topic. Unset if there
    // is none.
    const Text& lineID(Talk talk) const { return talk == Talk::small ? smallTalkID : topicTalkID; }
    // Call these when the player gives an answer, or asks about something.
    void answer(Talk talk, const TalkResponse& response);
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
