/*
 * Draws a search box with a button and looks up stories for the words typed into it. Submitting
 * the input and clicking the button both run `search`, which trims the words, reports them to
 * analytics and passes the stories found on to `UpperLayers`. The typed words and the texts of a
 * story go through `comparable` before they are compared, so both sides have the same form.
 */
#include "ui/store/case_search.h"

#include "analytics/analytic_data.h"
#include "case/catalogue/story_certifications.h"
#include "case/model/case.h"
#include "case/model/city.h"
#include "case/model/time_period.h"
#include "core/control_event.h"
#include "core/utility_functions.h"
#include "platform/codecs.h"
#include "text/common_texts.h"
#include "text/language_translated_text.h"
#include "ui/controls/input.h"
#include "ui/controls/store_ui.h"
#include "ui/store/texts.h"
#include "ui/store/upper_layers.h"

namespace {

constexpr int MOST_LETTERS = 200;
constexpr size_t MOST_RECORDED = 60;

// Returns a text in small letters and with straight quotation marks, so that these differences don't matter
// in a search.
std::string comparable(const Text& text) {
    return inSmallLetters(textOf(Input::withStraightQuotes(charactersOf(text))));
}

// Goes from the story to its city and from there to the time period. If either is missing, the
// result is an empty text, in which no typed words are found.
Text timePeriodOf(const Case& story) {
    auto city = City::CityDictionary.find(story.CityID);
    auto time = city ? TimePeriod::TimePeriodDictionary.find(city->TimePeriodID) : nullptr;
    return time ? LanguageTranslatedText::getTextByID(time->NameID) : Text();
}

// `wanted` must already have gone through `comparable`. It is looked for as one piece: "red house"
// finds "The Red House", but not "House of Red".
bool matches(const Case& story, const std::string& wanted) {
    auto holdsWords = [&](const Text& text) { return comparable(text).find(wanted) != std::string::npos; };
    const auto& authors = story.authorNameArray;
    return holdsWords(story.Name) ||
           std::any_of(authors.begin(), authors.end(),
                       [&](auto& author) { return holdsWords(author.name); }) ||
           holdsWords(timePeriodOf(story));
}

std::vector<Ref<Case>> storiesWith(const Text& words) {
    const std::string wanted = comparable(words);
    std::vector<Ref<Case>> found;
    for (const auto& story : Case::latestVersionOfCasesDictionary)
        if (UtilityFunctions::filterRating(*story) && matches(*story, wanted)) found.push_back(story);
    return found;
}

} // namespace

void CaseSearch::build(double width, double height) {
    constexpr double GAP = 5, BUTTON_WIDTH = 80, INPUT_HEIGHT = 26;
    // With a `width` of 400, the input gets 400 - 5 - 80 = 315, unless `SEARCHBAR_MIN_SIZE` is
    // larger.
    const double inputWidth = std::max<double>(HeaderButton::SEARCHBAR_MIN_SIZE, width - GAP - BUTTON_WIDTH);
    words = StoreUI::inputIn({0, (height - INPUT_HEIGHT) / 2, inputWidth, INPUT_HEIGHT}, MOST_LETTERS,
                             TextIDs::getText(TextIDs::CaseSearch) + "...");
    words->name = "searchWords";
    words->on(ControlEvent::SUBMIT, {this, &CaseSearch::search});
    addChild(words);
    auto button = make<Button>(StoreUI::buttonData(TextIDs::getText(TextIDs::Search), BUTTON_WIDTH, height,
                                                   "storesearch_inactive.png", "storesearch_active.png",
                                                   {this, &CaseSearch::search}));
    button->name = "search";
    button->moveTo(inputWidth + GAP, 0);
    addChild(button);
}

void CaseSearch::search() {
    const Text text = trimmed(words->text()); // phones add a blank after a word
    sendAnalytics(AnalyticsConstants::Dellbrine_Store_Search_Cases, 0, cut(text, 0, MOST_RECORDED));
    // An empty text is contained in every title, so without this line a blank search would list
    // all stories that pass the rating filter.
    if (text.empty()) return;
    UpperLayers::showFoundStories(storiesWith(text), text);
}
