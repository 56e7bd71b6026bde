// What can be said in a conversation, and where it leads. Small talk and topic talk go the same way, through
// records of their own. A line's id is unset where there is no line.
#pragma once

#include "case/talk/talk_line.h"
#include "case/talk/talk_response.h"

namespace TalkRules {

enum class Talk { small, topic };

// Empty when the id names none.
Ref<TalkLine> lineOf(Talk talk, const Text& lineID);
// The id, if it names a line.
Text existing(Talk talk, const Text& lineID);

// One of the lines that a person may begin with, or begin a topic with, each with the same chance.
Text randomOpener(const Text& personID);
Text randomTopicOpener(const Text& personID, int kind, const Text& entityID);

// What the player is offered under a line. Orders count as texts: 1, 10, 2.
std::vector<Ref<TalkResponse>> responsesTo(Talk talk, const Text& lineID, const Text& personID);
// The line that follows a response. Of several requirements the last one decides.
Text lineAfter(Talk talk, const TalkResponse& response, const Text& personID);

// An entity that a line makes known, or that the player can bring up.
struct Subject {
    int kind = 0;
    Text id;
    auto operator<=>(const Subject&) const = default;
};
std::vector<Subject> unlocksOf(Talk talk, const Text& lineID);
// All that the player knows and the person has an opening line about.
std::vector<Subject> topicsOf(const Text& personID);
// What the list of topics calls it.
Text labelOf(const Subject& topic);

} // namespace TalkRules
