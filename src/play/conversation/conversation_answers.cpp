// The lower part of the conversation screen: the answers that the player can choose, or a button that ends
// the conversation if there are none.
#include "play/conversation/conversation_dynamic.h"
#include "play/conversation/texts.h"
#include "play/ui/framed_panel.h"
#include "text/reading_size.h"
#include "ui/controls/scrolled_list.h"

#include <numeric>

using namespace PlayUI;
using namespace TalkRules;

namespace {

constexpr double SPACE = 10, LEAST_SPACE = 4;

// Returns how high the answers can be if all together fill `room`. An answer that needs more height gets what
// it needs, and only the others get the returned height. For example, the room is 100, and the answers need
// 60, 10 and 10. The first answer gets 60, and the others get 20 each, so the function returns 20. Returns 0
// if the answers don't all fit.
double commonHeight(double room, std::vector<double> needed) {
    std::ranges::sort(needed, std::greater());
    double left = double(needed.size());
    for (const double height : needed) {
        if (height * left <= room) return std::floor(room / left);
        room -= height;
        --left;
    }
    return 0;
}

// Makes the last row of each page higher, so that it fills the page, and returns the new heights of all rows.
// Otherwise answers would be cut in two when the player pages through the list. The last page stays as it is,
// so the list ends with the last answer. If all rows fit into `view`, their heights stay the same.
//
// Only an answer that is higher than a page is cut. The next answer begins on the page where the long one
// ends, if there is enough space. For example, a page is 100 high, and the answers 130, 40 and 50 get the
// heights 130, 70 and 50. The second page shows the last 30 of the first answer, and below it the second
// answer.
std::vector<double> fillingPages(std::vector<double> rows, double view) {
    if (std::accumulate(rows.begin(), rows.end(), 0.0) <= view) return rows;
    double used = 0; // of the current page
    for (size_t i = 0; i + 1 < rows.size(); ++i) {
        used += rows[i];
        while (used > view) used -= view;
        if (used + rows[i + 1] <= view) continue;
        rows[i] += view - used;
        used = 0;
    }
    return rows;
}

// Scrolls to the beginning of the next page of answers, or of the previous page if `step` is -1. Don't just
// scroll by the height of a page: the end of the list and a drag can leave the list anywhere in a page.
void turnPage(const Ref<ScrolledList>& answers, int step) {
    const double page = answers->bar->rect().height, place = answers->offset() / page;
    answers->setOffset(page * (step > 0 ? std::floor(place) + 1 : std::ceil(place) - 1));
}

} // namespace

void ConversationDynamic::drawResponses() {
    auto box = darkBox(areas.responses, "responses");
    content->addChild(box);
    const double inset = frameThickness();
    responseList = make<ScrolledList>(areas.responses.width - 2 * inset, areas.responses.height - 2 * inset);
    responseList->bar->setBarVisible(false);
    put(*box, responseList, inset, inset);

    const Talk talk = conversationTypeState == TALK ? Talk::small : Talk::topic;
    const Text lineID = currentLineID(talk);
    if (conversationTypeState == ITEM || (talk == Talk::topic && !lineID.isSet())) return;
    if (talk == Talk::small && lineID.isSet() && tutorialHideResponses) return;
    responses = responsesTo(talk, lineID, personID);
    if (responses.empty())
        return drawLeaveButton(
            talk, TextIDs::getText(talk == Talk::small ? TextIDs::NothingToSay : TextIDs::ListenToResponse));
    drawResponseButtons(talk);
    drawPageButtons();
}

void ConversationDynamic::drawResponseButtons(Talk talk) {
    const double listWidth = areas.responses.width - 2 * frameThickness();
    const bool hasMargins = 0.065 * listWidth >= BUTTONUPDOWN_WIDTH;
    const double x = hasMargins ? std::round(0.065 * listWidth) : SPACE;
    ButtonData data;
    data.ButtonSizeWidth = hasMargins ? std::round(0.86 * listWidth) : listWidth - BUTTONUPDOWN_WIDTH - x - 2;
    data.ButtonInactiveAndDefaultPicName = data.ButtonActivePicName = theme().conversationButton;
    data.conversationMode = data.buttonShadow = true;
    data.setRGB_Hex(ANSWER_INK);
    data.ButtonOnClick = {this, &ConversationDynamic::responseClicked, talk};

    // If there are few answers, make their buttons taller, up to `fullHeight`. A button with a long text can
    // be even taller, so that the text fits.
    const auto wordsFont = font(readingSize(), ANSWER_INK);
    const double fullHeight = std::round(0.325 * areas.responses.height);
    std::vector<double> heights;
    for (const auto& response : responses) {
        const Text lines =
            wordsFont->wrapText(storyText(response->terms().textID), 0.95 * data.ButtonSizeWidth);
        heights.push_back(wordsFont->getTextBoundaries(lines).height + 16);
    }
    const double count = double(responses.size()), room = areas.responses.height - 2 * frameThickness();
    const double spare = room - std::accumulate(heights.begin(), heights.end(), 0.0);
    const double between = sizeHeight < LOW_SCREEN
                               ? LEAST_SPACE
                               : std::clamp(std::floor(spare / (count + 1)), LEAST_SPACE, SPACE);
    const double share = std::min(fullHeight, commonHeight(room - (count + 1) * between, heights));

    std::vector<Ref<Display>> rows;
    std::vector<double> lengths;
    for (size_t place = 0; const auto& response : responses) {
        data.ButtonText = storyText(response->terms().textID);
        data.ButtonSizeHeight = std::max(share, heights[place++]);
        auto button = make<Button>(data);
        button->name = nameOf(talk, *response);
        button->clicksOnce = true;
        // Make the row as high as the button and the space above it. In the last row, add the space below the
        // button, too.
        auto row = make<Display>();
        const double spaces = response == responses.back() ? 2 : 1;
        row->drawRect({0, 0, x, button->height() + spaces * between}, UNSEEN);
        put(*row, button, x, between);
        rows.push_back(row);
        lengths.push_back(row->height());
    }
    lengths = fillingPages(lengths, room);
    for (size_t i = 0; i < rows.size(); ++i) responseList->addRow(rows[i], lengths[i]);
    if (responseList->bar->isActive()) return;
    // Centre the answers if they all fit: then there are no page buttons beside them.
    for (const auto& row : responseList->content->children())
        row->setX(std::round((listWidth - data.ButtonSizeWidth) / 2 - x));
}

void ConversationDynamic::drawPageButtons() {
    const Ref<Scrollbar> bar = as<Scrollbar>(responseList->bar);
    const double x = areas.responses.right() - frameThickness() - BUTTONUPDOWN_WIDTH;
    auto up = pictureButton(theme().upButton, theme().upButtonActive, BUTTONUPDOWN_WIDTH,
                            {&turnPage, responseList, -1});
    auto down = pictureButton(theme().downButton, theme().downButtonActive, BUTTONUPDOWN_WIDTH,
                              {&turnPage, responseList, 1});
    up->name = "pageUp";
    down->name = "pageDown";
    bar->setUpButton(put(*content, up, x, areas.responses.y + frameThickness()));
    bar->setDownButton(
        put(*content, down, x, areas.responses.bottom() - frameThickness() - BUTTONUPDOWN_WIDTH));
}

void ConversationDynamic::drawLeaveButton(Talk talk, const Text& words) {
    auto button = textButton(TextIDs::getText(TextIDs::LeaveConversation), 125, 60,
                             {this, &ConversationDynamic::responseClicked, talk},
                             {TextIDs::getText(TextIDs::StopTheConversation), ToolTipData::BOTTOM});
    button->name = "leaveConversation";
    button->clicksOnce = true;
    auto label = printed(words + "...", font(TextLibrary::LARGE, 0xFFFFFF));
    const Rect view = responseList->bar->rect();
    const double lowest = view.height - label->height() - button->height() - 3 * SPACE;
    putInMiddle(*responseList, label, {0, std::round(std::min(0.3 * view.height, lowest)), view.width, 0});
    putInMiddle(*responseList, button, {0, bottomOf(label) + SPACE, view.width, 0});
}
