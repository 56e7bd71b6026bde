/*
 * Takes a new sleuth from the typed names to the server, and keeps a lost answer from leading to a
 * second sleuth. create() checks the names and goes on to send(); creationAnswered() then shows
 * the reason for a failure, or goes through refresh() and refreshed() to finished(). Between two
 * tries, isMade and isUnanswered hold the state, and sleuthsBefore lets sendUnlessMade() recognise
 * a sleuth that was created without an answer. makeNameInputs() has to run before create(), which
 * reads both inputs.
 */
#include "sleuths/screens/creation/creation_screen.h"

#include "core/control_event.h"
#include "core/text_utility.h"
#include "platform/fingertip.h"
#include "sleuths/model/sleuth_calls.h"
#include "sleuths/model/sleuth_prefix.h"
#include "sleuths/screens/own_sleuths.h"
#include "sleuths/screens/texts.h"
#include "sleuths/ui/sleuth_ui.h"
#include "text/language_translated_text.h"
#include "ui/store/form_message.h"
#include "ui/store/modal_request.h"

using namespace StoreUI;
using namespace SleuthUI;

void CreationScreen::addStepButtons(Display& screen, double y, const Callback& back,
                                    const Callback& forward) {
    const double side = stepButtonSide();
    put(screen, signButton("<", side, back), 5, y);
    // On a screen 1000 wide the side is 50, so ">" starts at 1000 - 50 - 5 = 945.
    if (forward) put(screen, signButton(">", side, forward), screenWidth - side - 5, y);
}

void CreationScreen::createMessageBox(const Text& text) {
    SleuthUI::createMessageBox(*this, screenWidth, screenHeight, text);
}

Ref<ComboBox> CreationScreen::titleList(const Sleuth& sleuth, double leastWidth, double maxHeight) {
    constexpr double FOR_THE_ARROW = 45;
    auto letters = white(TextLibrary::NORMAL);
    std::vector<std::pair<Text, Text>> options;
    double width = leastWidth;
    for (const auto& title : SleuthPrefix::sleuthPrefixDictionary) {
        if (title->TimePeriodID != sleuth.timePeriodID) continue;
        // One match is enough: a title is skipped only if both its gender and its profession
        // differ from the sleuth's.
        if (title->GenderID != sleuth.sleuthGenderID && title->ProfessionID != sleuth.sleuthProfessionID)
            continue;
        options.emplace_back(LanguageTranslatedText::getTextByID(title->NameID), title->PrefixID);
        width = std::max(width, letters->getTextBoundaries(options.back().first).width + FOR_THE_ARROW);
    }
    const double height = white(TextLibrary::LARGE)->lineHeight();
    // Rows count with their widened height. If that is 40, 12 titles need 480, which is too long
    // for a maxHeight of 400.
    const bool isTooLong = options.size() * Fingertip::widened(height) > maxHeight;
    auto list =
        make<ComboBox>(0, 0, width, height, letters, isTooLong ? maxHeight : 0, false, ComboBox::BLUE);
    list->name = "title";
    for (const auto& [words, id] : options) list->addOption(words, id);
    list->setSelectedByValue(sleuthPrefix);
    // Reads the selection back, because the earlier title may not be among the options. An empty
    // list has nothing to read.
    sleuthPrefix = options.empty() ? "0" : list->selected();
    list->on(ControlEvent::OPTION_CHANGE, {this, &CreationScreen::titleChosen, list});
    return list;
}

void CreationScreen::makeNameInputs(double width, double height, int tabIndex) {
    constexpr int LONGEST_NAME = 20;
    auto input = [&](const TextID& what) {
        auto made = inputIn({0, 0, width, height}, LONGEST_NAME, TextIDs::getText(what));
        made->name = TextIDs::getText(what);
        // The first name gets the given index and the last name the next one, such as 3 and 4, so
        // the order of the two calls below matters.
        made->setTabIndex(tabIndex++);
        return made;
    };
    sleuthFirstNameInput = input(TextIDs::FirstName);
    sleuthLastNameInput = input(TextIDs::LastName);
}

void CreationScreen::create(const Ref<Sleuth>& wanted) {
    // The sleuth already exists here and only the loading is still due, so the inputs no longer
    // matter.
    if (isMade) return refresh();
    wanted->sleuthFirstName = TextUtility::trim(sleuthFirstNameInput->text());
    wanted->sleuthLastName = TextUtility::trim(sleuthLastNameInput->text());
    wanted->sleuthTitleID = sleuthPrefix;
    // The names are trimmed by now, so a name of nothing but spaces counts as empty too.
    if (wanted->sleuthFirstName.empty())
        return createMessageBox(TextIDs::getText(TextIDs::PleaseInputFirstName) + "!");
    if (wanted->sleuthLastName.empty())
        return createMessageBox(TextIDs::getText(TextIDs::PleaseInputLastName) + "!");
    isUnanswered ? checkWhetherMade(wanted) : send(wanted);
}

void CreationScreen::send(const Ref<Sleuth>& wanted) {
    // Set before the request starts. It stays true if no answer arrives, and then create() looks
    // for the sleuth before it sends again.
    isUnanswered = true;
    sleuthsBefore = ownSleuths();
    auto call = make<CreateGameSleuth>(*wanted);
    call->whenLost = {&readSleuthsInBackground};
    // The second callback leads to checkWhetherMade() and not straight to send(), so that a
    // request that did succeed isn't repeated.
    ModalRequest::run(call, {hold(this), &CreationScreen::creationAnswered},
                      {hold(this), &CreationScreen::checkWhetherMade, wanted});
}

void CreationScreen::checkWhetherMade(const Ref<Sleuth>& wanted) {
    readSleuthsAgain({hold(this), &CreationScreen::sendUnlessMade, wanted});
}

void CreationScreen::sendUnlessMade(const Ref<Sleuth>& wanted) {
    // The name alone isn't enough, as the player may already have a sleuth with this name. If
    // sleuth 7 was there before and 7 and 9 now share the name, 9 is the new one; if there is only
    // 7, the request is sent again.
    const auto isNew = [&](const Ref<Sleuth>& sleuth) {
        return sleuth->sleuthFirstName == wanted->sleuthFirstName &&
               sleuth->sleuthLastName == wanted->sleuthLastName &&
               std::ranges::find(sleuthsBefore, sleuth->sleuthID, &Sleuth::sleuthID) == sleuthsBefore.end();
    };
    std::ranges::any_of(ownSleuths(), isNew) ? refreshed() : send(wanted);
}

void CreationScreen::creationAnswered(Answer& answer) {
    // Any answer, also a refusal, settles the request, so the next try may send at once.
    isUnanswered = false;
    isMade = answer.result() == 1;
    if (isMade)
        refresh();
    else
        createMessageBox(FormMessage::reasonOf(answer, TextIDs::Failed));
}

void CreationScreen::refresh() { readSleuthsAgain({hold(this), &CreationScreen::refreshed}); }

void CreationScreen::refreshed() {
    isMade = isUnanswered = false;
    finished();
}
