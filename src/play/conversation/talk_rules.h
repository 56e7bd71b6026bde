// The rules of conversations: with which lines a person can begin, which responses the player can give to a
// line, and which line follows. Small talk and talk about a topic have records of their own, and the
// parameter `talk` chooses between them. Functions that look for a line's id return an unset id if there is
// no such line.
#pragma once

#include "case/talk/talk_line.h"
#include "case/talk/talk_response.h"

namespace TalkRules {

enum class Talk { small, topic };

// Returns the line with this id. Empty if there is none.
Ref<TalkLine> lineOf(Talk talk, const Text& lineID);
// Returns the id if there is such a line, else an unset text.
Text existingLineID(Talk talk, const Text& lineID);

// Return the id of a random line with which the person can begin a conversation, or begin to talk about a
// topic. Each such line has the same chance. Unset if there is none.
Text randomOpener(const Text& personID);
Text randomTopicOpener(const Text& personID, int kind, const Text& entityID);

// Returns the responses that the player can give to a line, sorted by their number. The numbers are compared
// as texts: 1, 10, 2.
std::vector<Ref<TalkResponse>> responsesTo(Talk talk, const Text& lineID, const Text& personID);
// Returns the id of the line that follows a response. Another line can follow if the response's requirement
// isn't met. Of several requirements, only the last one decides.
Text lineAfter(Talk talk, const TalkResponse& response, const Text& personID);

// An entity that a line makes known, or that the player can ask about.
struct Subject {
    int kind = 0;
    Text id;
    auto operator<=>(const Subject&) const = default;
};
std::vector<Subject> unlocksOf(Talk talk, const Text& lineID);
// Returns what the player can ask a person about: all entities that the player knows, and for which the
// person has at least one opening line.
std::vector<Subject> topicsOf(const Text& personID);
// Returns the name of a topic. For a relation, this is a text such as "Ann's relationship with Bob".
Text labelOf(const Subject& topic);

} // namespace TalkRules
