// Turns the course of a story into rows for the game: introductions, chapters, the questions of quizzes,
// endings with their rewards, and chases.
#include "server/stories/thing_types/thing_types.h"

#include <algorithm>

namespace server {

namespace {

// Returns the position of a thing among all things of its type, counted from 1. Also returns the next thing
// of this type, or null after the last one.
std::pair<int, const Thing*> numberAndNext(const Manuscript& story, const Thing& thing) {
    const auto all = story.all(thing.type->word);
    const size_t number = size_t(std::find(all.begin(), all.end(), &thing) - all.begin()) + 1;
    return {int(number), number < all.size() ? all[number] : nullptr};
}

void readIntroduction(Manuscript& story, const Thing& introduction) {
    const Links links = {"Introductions.introductiontTextEntityArray",
                         {{"caseIntroductionID", introduction.id}}};
    const bool isNamed = introduction["name"] || introduction.name != "Default";
    const auto ofStory = [&](const char* key) { return (*story.all("story").front())[key].text(); };
    story.add("Introductions.introductionArray",
              {{"caseIntroductionID", introduction.id},
               {"nameID",
                isNamed ? story.nameOf(introduction) : story.textOf(introduction.entry, ofStory("title"))},
               {"introductionTextID", introduction["text"]
                                          ? story.descriptionOf(introduction.entry, links)
                                          : story.textOf(introduction.entry, ofStory("description"))},
               {"internalName", introduction.name}});
    for (const Entry& name : introduction["reveals"].items()) {
        const Thing& thing = story.named(name, KNOWABLE);
        story.add("IntroductionEntities", {{"entityID", thing.id},
                                           {"entityType", digitsOf(thing.type->kind)},
                                           {"introID", introduction.id}});
    }
}

constexpr int ALSO_KNOWN = 1000;
int knownOf(const Entry& change) { return change["known"].yes(true); }
int hiddenOf(const Entry& change) { return change["hidden"].yes(); }

// What a chapter can change about things of each type. `word` is the type, and `keys` are the words with
// which the author describes the change.
constexpr struct {
    std::string_view word, keys;
    // Returns the change as one number for the game. For a person, this is the new status, plus 1000 if the
    // player also gets to know the person. A new look or place isn't part of the number. Null if nothing else
    // can change.
    int (*worldStateOf)(const Entry& change) = nullptr;
} CHANGES[] = {
    {"person", "look at status known",
     [](const Entry& change) {
         return statusOfPerson(change["status"]) + ALSO_KNOWN * change["known"].yes();
     }},
    {"item", "look at status known",
     [](const Entry& change) { return statusOfItem(change["status"]) + ALSO_KNOWN * change["known"].yes(); }},
    {"topic", "look known", knownOf},
    {"event", "look known", knownOf},
    {"clue", "look known", knownOf},
    {"map", "look hidden", hiddenOf},
    {"location", "look hidden", hiddenOf},
    {"flag", "value", [](const Entry& change) { return change["value"].whole(); }},
    {"sleuth", "look at"},
    {"door", "look"},
    {"spot", "look"},
    {"neighbourhood", "look"},
};

void readChange(Manuscript& story, const Thing& chapter, const Entry& change) {
    std::string words;
    for (const auto& known : CHANGES) join(words, " ", known.word);
    const Thing& thing = story.named(change.first(), words);
    const auto& rule = *std::find_if(std::begin(CHANGES), std::end(CHANGES),
                                     [&](auto& known) { return known.word == thing.type->word; });
    change.allowOnly(rule.keys, 1);

    // When a chapter changes a person or an item, the game always moves them to the `locationID` below, even
    // if the author only wants to change how they look. Which location this is depends on what the author
    // writes for the change:
    // - with `at`: the location that `at` names
    // - with `status`, but without `at`: no location
    // - with neither of them: their location at the beginning of the story
    const bool returnsToStart =
        !change["at"] && !change["status"] && (rule.word == "person" || rule.word == "item");
    story.add(
        "ChapterEntities",
        {{"chapterEntityID", story.newID()},
         {"entityType", digitsOf(thing.type->kind)},
         {"entityID", thing.id},
         {"chapterID", chapter.id},
         {"worldState", digitsOf(rule.worldStateOf ? rule.worldStateOf(change) : 0)},
         {"locationID", story.idOf(returnsToStart ? thing["at"] : change["at"], "location")},
         {"lookID", change["look"] ? story.lookID(thing, change["look"], change["look"].text()) : "0"}});
}

std::string chapterTextOf(Manuscript& story, const Thing& chapter, const std::string& key) {
    const std::string id = story.newID();
    const Links links = {"Chapters.chapterTextEntities", {{"chapterID", chapter.id}, {"textID", id}}};
    return story.textOf(chapter[key], chapter[key].text(""), &links, chapter[key + "Voice"].text(""), id);
}

void readChapter(Manuscript& story, const Thing& chapter) {
    const auto [number, following] = numberAndNext(story, chapter);
    const bool isLast = chapter["last"].yes(!following && !chapter["next"]);
    const std::string picture = story.pictureOf(chapter["picture"], chapter.name);
    addPictured(
        story, chapter, "Chapters.chapterData",
        {{"charpterID", chapter.id},
         {"caseID", ""},
         {"nextChapterID",
          chapter["next"] || isLast || !following ? story.idOf(chapter["next"], "chapter") : following->id},
         {"introID", chapterTextOf(story, chapter, "intro")},
         {"outroID", chapterTextOf(story, chapter, "outro")},
         {"graphicID", "0"},
         {"graphicFilePath", picture},
         {"startChapter", digitsOf(number == 1)},
         {"endChapter", digitsOf(isLast)},
         {"startingQuestionID", story.idOf(chapter["quiz"], "question")}},
        picture);
    if (number == 1 && chapter["changes"])
        chapter["changes"].fail("the first chapter can't have \"changes\"");
    for (const Entry& change : chapter["changes"].items()) readChange(story, chapter, change);

    for (const char* key : {"onOutro", "onIntro", "onCard"}) story.hook(chapter, key);
    story.hook(chapter, "onMayEnd",
               chapter["quiz"] ? "Effects.conditionsHaveBeenMet() Effects.chapterRequiresQuiz()"
                               : "Effects.conditionsHaveBeenMet()");
}

bool beginsQuiz(Manuscript& story, const Thing& question) {
    for (const Thing* chapter : story.all("chapter"))
        if ((*chapter)["quiz"].isText() && story.find("question", (*chapter)["quiz"].text()) == &question)
            return true;
    return story.story.settings["startingquestionid"] == question.id;
}

// The kinds of questions. The position of a kind in this table, counted from 0, is the game's number for it.
constexpr struct {
    // `key` is the word before the author's list of answers, as in people = { "Ada Quill", "Rollo" }. `words`
    // says which types of things can be answers. It is empty if the answers are texts.
    std::string_view key, words;
} ANSWERS[] = {{"oneOf", ""},
               {"someOf", ""},
               {"people", "person"},
               {"items", "item topic"},
               {"locations", "location"},
               {"events", "event"}};

void readQuestion(Manuscript& story, const Thing& question) {
    auto isGiven = [&](const auto& answers) { return bool(question[answers.key]); };
    const auto answers = std::find_if(std::begin(ANSWERS), std::end(ANSWERS), isGiven);
    if (std::count_if(std::begin(ANSWERS), std::end(ANSWERS), isGiven) != 1 ||
        question[answers->key].items().empty())
        question.entry.fail("it needs exactly one list: \"oneOf\", \"someOf\", \"people\", \"items\", "
                            "\"locations\" or \"events\"");

    const auto [number, following] = numberAndNext(story, question);
    const bool endsQuiz = !question["onAnswer"] && (!following || beginsQuiz(story, *following));
    story.add("Solves.SolveArray",
              {{"questionID", question.id},
               {"questionTextID", story.descriptionOf(question.entry)},
               {"questionNameID", story.nameOf(question)},
               {"questionType", digitsOf(double(answers - ANSWERS))},
               {"lastQuestion", digitsOf(question["last"].yes(endsQuiz))},
               {"resultScore", digitsOf(question["score"].number(0))},
               {"nextQuestionScript", story.scriptOf(question["onAnswer"], question["onAnswer"].text(""))},
               {"questionNumber", digitsOf(number)}});
    int order = 0;
    for (const Entry& answer : question[answers->key].items())
        if (answers->words.empty())
            story.add("Solves.OptionsArray", {{"questionID", question.id},
                                              {"questionTextID", story.textOf(answer, answer.text())},
                                              {"questionOptionOrder", digitsOf(++order)}});
        else
            story.add("Solves.AnswersArray", {{"questionID", question.id},
                                              {"answerID", story.named(answer, answers->words).id},
                                              {"answerOrder", digitsOf(++order)}});
}

// Returns the row of a reward. Its texts have ids that never change, because players keep the reward when the
// story is over.
Record rewardOf(Manuscript& story, const Thing& reward) {
    return {{"furnishingid", reward.id},
            {"furnishingNameID", story.keptID("text", "reward/" + reward.name)},
            {"furnishingDescID", story.keptID("text", "reward's text/" + reward.name)},
            {"furnishingGraphicPath", story.pictureOf(reward["picture"], reward.name)},
            {"rarity", "1"}};
}

void readReward(Manuscript& story, const Thing& reward) {
    Record row = rewardOf(story, reward);
    story.nameOf(reward, row["furnishingNameID"]);
    story.descriptionOf(reward.entry, {}, row["furnishingDescID"]);
}

void readEnding(Manuscript& story, const Thing& ending) {
    Record row = {{"caseResultID", ending.id},
                  {"nameID", story.nameOf(ending)},
                  {"resultTextID", story.descriptionOf(ending.entry, {"CaseResults.caseResultTextEntityArray",
                                                                      {{"caseResultID", ending.id}}})}};
    story.add("Solves.ResultsArray", row);
    row.insert({{"internalName", ending.name}, {"resultLevel", "0"}});
    story.add("CaseResults.caseResultsArray", row);
    for (const Entry& name : ending["rewards"].items())
        story.story.content.rewards[ending.id].push_back(rewardOf(story, story.named(name, "reward")));
}

void readChaseChoice(Manuscript& story, const Entry& choice, const std::string& spaceID,
                     const Record& spaceIDs) {
    constexpr int GIVE_UP = 1, MOVE = 2;
    choice.allowOnly("to needs kind", 1);
    std::vector<std::string> needs;
    for (const Entry& need : choice["needs"].items()) {
        if (need.text() == "rapport" || need.text().starts_with("rapport "))
            need.fail("rapport doesn't count in a chase");
        needs.push_back(need.text());
    }
    const std::string textID = story.textOf(choice, choice.first().text());
    const std::string id = addChoice(story, choice, textID, needs);
    if (bool(choice["to"]) == bool(choice["kind"]))
        choice.fail("it needs a space that it leads \"to\", or kind = \"give up\"");
    choice["kind"].among({"give up"});
    story.add("SpaceChoices", {{"spaceID", spaceID},
                               {"spaceChoiceID", story.newID()},
                               {"choiceID", id},
                               {"type", digitsOf(choice["to"] ? MOVE : GIVE_UP)},
                               {"DataID", "0"},
                               {"script", ""}});
    if (!choice["to"]) return;
    const auto next = spaceIDs.find(choice["to"].text());
    if (next == spaceIDs.end()) choice["to"].fail("there is no space " + inQuotes(choice["to"].text()));
    story.add("ChoiceResultDescription", {{"choiceID", id},
                                          {"choiceResultID", story.newID()},
                                          {"exceedPercent", "0"},
                                          {"descriptionID", textID},
                                          {"resultID", next->second}});
}

void readChase(Manuscript& story, const Thing& chase) {
    const std::vector<Entry> spaces = chase["spaces"].items();
    if (spaces.empty())
        chase["spaces"].mustBe("a list: { { \"Yard\", text = ..., choices = { ... } }, ... }");
    Record spaceIDs;
    for (const Entry& space : spaces) {
        const std::string name = space.first().text();
        space.allowOnly("text voice choices", 1);
        if (!spaceIDs.emplace(name, story.newID()).second)
            space.fail("there is another space called " + inQuotes(name));
    }

    Record row = {{"courseID", story.newID()},
                  {"nameID", story.nameOf(chase)},
                  {"descriptionID", story.descriptionOf(chase.entry)}};
    for (const Entry& space : spaces) {
        const std::string& id = spaceIDs[space.first().text()];
        // Write 0 for the location, the map and the position, because the game doesn't use them. During a
        // chase, the game shows the map on which the sleuth is.
        story.add("Spaces", {{"spaceID", id},
                             {"courseID", row["courseID"]},
                             {"locationID", "0"},
                             {"mapdID", "0"},
                             {"x", "0"},
                             {"y", "0"},
                             {AS_JSON + std::string("descArray"),
                              jsonOf(std::vector{Record{{"descriptionID", story.descriptionOf(space)}}})}});
        for (const Entry& choice : space["choices"].items()) readChaseChoice(story, choice, id, spaceIDs);
    }
    Record course = row;
    course["startingSpaceID"] = spaceIDs[spaces[0].first().text()];
    story.add("Courses", course);
    row.insert({{"actionID", chase.id}, {"internalName", chase.name}});
    story.add("Actions", row);
}

constexpr ThingType types[] = {
    {"introduction", Kind::INTRODUCTION, "Introduction", DESCRIBED "reveals", readIntroduction},
    {"chapter", Kind::CHAPTER, "Chapter",
     "name picture credit creditLink intro outro introVoice outroVoice next last quiz changes", readChapter,
     "onOutro onIntro onMayEnd onCard"},
    {"question", Kind::QUESTION, "Question",
     DESCRIBED "oneOf someOf people items locations events score last onAnswer", readQuestion},
    {"ending", Kind::ENDING, "Solution", DESCRIBED "rewards", readEnding},
    {"reward", 0, "", "name text picture", readReward},
    {"chase", Kind::CHASE, "ActionSequence", "name text spaces", readChase},
};

} // namespace

constinit const std::span<const ThingType> plotTypes = types;

} // namespace server
