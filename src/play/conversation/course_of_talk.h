// The course of a talk, which the conversation screen only draws: with whom it is, which lines stand, and
// when it is over. A line acts when the talk reaches it, and at no other time: it changes the rapport, makes
// things known and runs its script, which may end this talk, or begin another.
#pragma once

#include "core/lifetime.h"
#include "play/conversation/talk_rules.h"

class CourseOfTalk : public Object {
public:
    using Talk = TalkRules::Talk;

    // It goes on where the last one with the same person was left.
    void build(const Text& personID);
    // On the topic's line, if it gets one; else on the line that a script has chosen, the one that stands, or
    // an opening line. False when there is none.
    bool begin(const Text& topicTalkID);
    // To small talk. What a script has chosen together with a topic is said only now.
    void reachSmallTalk();

    // What the person says; unset for nothing.
    const Text& lineID(Talk talk) const { return talk == Talk::small ? smallTalkID : topicTalkID; }
    // The player gives an answer, or brings something up.
    void answer(Talk talk, const TalkResponse& response);
    void ask(const TalkRules::Subject& about);

    // The person's parting script, and the story's hook.
    void sayGoodbye();
    // However it has ended.
    void close();

private:
    void moveTo(Talk talk, const Text& lineID, bool changesRapport = true);
    void finishSettingUpTopicTalks();

    Text personID, smallTalkID, topicTalkID;
    bool isSmallTalkDue = false; // its line stands, but has not been said
    bool hasEnded = false;

    static OfPlay<Ref<CourseOfTalk>> latest;
};
