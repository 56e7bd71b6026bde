// Draws the conversation screen: its background, the person and what they say, and a tutorial's arrows.
#include "case/model/current_case.h"
#include "case/model/map/location.h"
#include "case/model/person.h"
#include "case/state/person_instance.h"
#include "case/state/rapport.h"
#include "core/current_play.h"
#include "core/global.h"
#include "core/utility_functions.h"
#include "platform/fingertip.h"
#include "platform/picture.h"
#include "play/conversation/conversation_dynamic.h"
#include "play/conversation/texts.h"
#include "play/main_screen_dynamic.h"
#include "play/ui/entity_kinds.h"
#include "play/ui/framed_panel.h"
#include "play/ui/hover_card.h"
#include "play/ui/story_pages.h"
#include "script/switches.h"
#include "sleuths/model/sleuth_instance.h"
#include "ui/controls/arrow.h"
#include "ui/controls/scrolled_list.h"
#include "ui/controls/server_picture.h"

using namespace PlayUI;
using namespace TalkRules;

namespace {

constexpr double GAP = 6;
constexpr int WHITE = 0xFFFFFF;
constexpr auto RAPPORT_TIP = "rapportTip";

Paint portraitGround() {
    return {.fill = int(theme().personBkgrdColour), .opacity = theme().personBkgrdOpacity};
}

void hideRapportTip() { Global::stage->removeChildNamed(RAPPORT_TIP); }

} // namespace

// Returns a half transparent black box that isn't on the screen yet: the caller fills it and adds
// it to a parent. `area` is in the panel's coordinates, like the rectangles in `areas`.
Ref<FramedPanel> ConversationDynamic::darkBox(const Rect& area, const char* name) {
    auto box = make<FramedPanel>(area.width, area.height, Ground{.colour = 0, .opacity = 0.5});
    box->name = name;
    box->moveTo(area.x, area.y);
    return box;
}

// --- the background and the person ---

void ConversationDynamic::drawAll() {
    // The frame has to come first: it creates `panel`, `nameLabel`, `portrait` and `content`, and
    // it sets `areas.person`. The second step relies on these.
    drawFrame();
    drawContent();
}

// Builds the panel anew and leaves `content` empty, so the screen is complete only after
// `drawContent` has run as well.
void ConversationDynamic::drawFrame() {
    // Leave space beside the panel, but keep the panel wide enough for its texts. On a small screen, the
    // panel may cover the area of the corner buttons, because these are hidden during a conversation.
    constexpr double BESIDE = 300, READABLE_WIDTH = 860;
    // A screen 1400 wide gets a panel of 1100. One 1000 wide gets 860 instead of 700, because the
    // texts need that much.
    const double width = std::max(sizeWidth - BESIDE, READABLE_WIDTH);
    const double height = std::round((sizeHeight < LOW_SCREEN ? 0.97 : 0.9) * sizeHeight);
    // Compare with the old panel before it is replaced below. The portrait can be kept only if the
    // panel's size is unchanged, because the portrait's own size is derived from it.
    const bool isOfSameSize = panel && panel->panelWidth == width && panel->panelHeight == height;
    removeChildren();
    panel = make<FramedPanel>(width, height, Ground{theme().conversationBkgrdImage});
    panel->name = "conversationPanel";
    panel->showOver(*this, sizeWidth, sizeHeight, 0.3);
    // A panel wider than the minimum starts 15 units to the right of the main buttons. A panel of
    // the minimum width stays where `showOver` has put it.
    if (width > READABLE_WIDTH) panel->setX(Global::mainScreenDynamic->getBorderPlusMainButtonWidth() + 15);

    const auto nameFont = font(sizeHeight < LOW_SCREEN ? TextLibrary::LARGE : TextLibrary::XLARGE, WHITE);
    // The name takes at most 60% of the panel's width, because the location and the close button
    // share its row.
    nameLabel = printedLine(Person::GetNameByPersonID(personID), nameFont, 0.6 * width);
    nameLabel->name = "personName";
    // The head row is as high as the name or the close button, whichever is higher, and the name
    // is centred in it. With a line of 30 and a button of 40, the name moves down by 5.
    const double headHeight = std::max<double>(nameFont->lineHeight(), UIThemeController::CloseButtonSize);
    const double inset = frameThickness() + GAP;
    put(*panel, nameLabel, inset + 2,
        std::round(frameThickness() + 3 + (headHeight - nameFont->lineHeight()) / 2));
    // The portrait takes a fifth of the panel's width and 40% of its height: 240 by 288 in a panel
    // of 1200 by 720. `measureAreas` derives the other areas from this rectangle.
    areas.person = {inset, frameThickness() + headHeight + GAP, std::round(width / 5),
                    std::round(0.4 * height)};

    // Keep the person's old picture on the screen until the new one is loaded.
    const Text face = EntityKinds::pictureOrStandInOf(TextEntity::PERSON, personID);
    if (isOfSameSize && portrait) {
        portrait->show(face);
    } else {
        portrait = make<ServerPicture>(face, areas.person.width, areas.person.height,
                                       ServerPicture::Meanwhile::nothing);
        portrait->name = "personPicture";
        portrait->drawRect({0, 0, areas.person.width, areas.person.height}, portraitGround());
        showCardOnHover(portrait, TextEntity::PERSON, personID, {.width = 200});
    }
    // The portrait is a child of the panel and not of `content`. So it stays on the screen when
    // `drawContent` empties `content` for the next line.
    panel->addChild(portrait);
    panel->addChild(content = make<Display>());
}

// --- the parts that change with each line ---

void ConversationDynamic::drawContent() {
    // Everything in `content` is thrown away and drawn again, so anything that must outlast a
    // line, such as the topic list's scroll position, has to be carried over by its own method.
    content->removeChildren();
    // Forget the old list together with the old content. Otherwise `drawTalkText` would connect
    // the new text box to the scroll bar of a removed list whenever no responses are drawn.
    responseList = nullptr;
    measureAreas();
    // The state works as a level: the text, the responses and the menu each appear once it reaches
    // their own constant. Only the close button asks for one exact state.
    const unsigned state = showHideState();
    const bool hasRapport = !Global::sleuthToPlayAs->hideTalkRapport;
    // Without the rapport bar, centre the portrait in the space for both: a bar of 28 moves it
    // down by 14. The position is calculated from `areas.person` each time, so the shift doesn't
    // add up over several lines.
    portrait->moveTo(areas.person.x,
                     areas.person.y + (hasRapport ? 0 : std::round(areas.rapport.height / 2)));

    if (!Global::sleuthToPlayAs->hideTalkLocation) drawLocation();
    if (hasRapport) drawRapport();
    if (conversationTypeState == TALK) drawSleuth();
    // Draw the responses before the text, because `drawTalkText` uses `responseList`.
    if (state >= SHOWHIDE_RESPONSES) drawResponses();
    drawTalkText();
    if (state >= SHOWHIDE_TALKMENU) {
        // An open list takes the place of the menu with the topic button, even if the sleuth's
        // settings hide that menu.
        if (menuToggle)
            conversationTypeState == ITEM ? drawItemMenu() : drawTopicMenu();
        else if (!Global::sleuthToPlayAs->hideTalkTopicMenu && !tutorialHideButtons)
            drawTypeOfTalkMenu();
    }
    if (state == SHOWHIDE_SHOWALL && !Switches::lasting.isTutorial)
        put(*content, closeButton({this, &ConversationDynamic::endConversationClicked}), areas.close.x,
            areas.close.y)
            ->closesWindow = !menuToggle; // while a list of topics is open, Escape only leads back from it
    // The arrows come last, so that they lie above the parts at which they point.
    drawArrows();
}

// Calculates the areas from the panel's size and from `areas.person`, so `drawFrame` must have
// run. The portrait's distance from the left edge also serves as the margin at the right and at
// the bottom. The order matters here too, because later areas build on earlier ones.
void ConversationDynamic::measureAreas() {
    constexpr double CLOSE = UIThemeController::CloseButtonSize;
    const double width = panel->panelWidth, height = panel->panelHeight;
    const Rect& person = areas.person;
    const double right = width - person.x, bottom = height - person.x;
    const bool isCramped = sizeWidth < 1150 || sizeHeight < 470;
    areas.close = {right - CLOSE, frameThickness() + 3, CLOSE, CLOSE};
    areas.rapport = {person.x, person.bottom(), person.width, isCramped ? 22.0 : 28.0};

    // Make the menu high enough for its title and for a button that a finger can hit.
    const double menuWidth = std::round(0.175 * width),
                 menuHeight = std::max(std::round(0.2 * height), 112.0);
    // A panel of 1200 by 720 gets a menu of 210 by 144. The minimum of 112 takes effect when the
    // panel is lower than about 560.
    const Rect menu = areas.typeMenu = {right - menuWidth, person.y, menuWidth, menuHeight};
    const double buttonHeight = std::round(0.31 * menuHeight);
    // The button starts one and a half times its height and gap above the menu's lower edge. In a
    // menu of 144, the button is 45 high and starts 77 above the edge, which leaves 32 free below
    // it.
    areas.topicButton = {menu.x + GAP, menu.bottom() - std::round(1.5 * (buttonHeight + GAP)),
                         menuWidth - 2 * GAP, buttonHeight};
    // The button gets what is left if the list takes 76% of the panel's height, but between 44 and
    // 64. With a height of 720, `bottom` at 704 and the menu at 60, 91 would be left, so the
    // button is 64 high. The list then ends at 634, one gap above it.
    const double backHeight = std::clamp(bottom - menu.y - std::round(0.76 * height) - GAP, 44.0, 64.0);
    areas.backButton = {menu.x + std::round(0.05 * menuWidth), bottom - backHeight,
                        std::round(0.9 * menuWidth), backHeight};
    areas.topicMenu = {menu.x, menu.y, menuWidth, areas.backButton.y - GAP - menu.y};

    // The text may extend to the right margin only if no list is open and the settings hide the
    // menu. The state isn't considered, so the text keeps its width when the menu appears later.
    const double textRight = menuToggle || !Global::sleuthToPlayAs->hideTalkTopicMenu ? menu.x - GAP : right;
    areas.text = {person.right() + GAP, person.y, textRight - person.right() - GAP,
                  areas.rapport.bottom() - person.y};
    const double listTop = areas.rapport.bottom() + GAP;
    // The responses leave the menu's column free, even where the text above extends to the margin.
    // The sleuth's picture or the lower part of an open list goes there.
    areas.responses = {person.x, listTop, menu.x - GAP - person.x, bottom - listTop};
}

// Shows where the person is now. A low screen shows the name of the city instead, and "unknown"
// remains if no location has the person's location id.
void ConversationDynamic::drawLocation() {
    Text place = TextIDs::getText(TextIDs::UnknownLocation);
    const Text locationID = PersonInstance::getPersonInstanceById(personID)->currentLocationID;
    if (sizeHeight < LOW_SCREEN)
        place = storyText(Global::caseInPlay->CityClass->nameID);
    else if (auto location = Location::getLocationByID(locationID))
        place = location->shownName();
    // Start 20 units after the name, but not to the left of the text box below. The label gets the
    // width up to one gap before the close button.
    const double x = std::max(areas.text.x, rightOf(nameLabel) + 20);
    auto label = printedLine(place, font(TextLibrary::NORMAL, OLD_PAPER, 0.8), areas.close.x - GAP - x);
    label->name = "locationLabel";
    put(*content, label, x, bottomOf(nameLabel) - label->height() - 3);
}

void ConversationDynamic::drawRapport() {
    auto record = SleuthInstancePeopleRapport::sleuthInstancePeopleRapportDictionary.find(personID);
    // A missing record or one without a number counts as 0. Fractions are cut off towards zero
    // before the colour is chosen, so the colour agrees with the printed number: -0.4 shows as 0
    // in the neutral colour, not in red.
    const double rapport =
        record && !std::isnan(record->currentRapport) ? std::trunc(record->currentRapport) : 0;
    const Rect box{0, 0, areas.rapport.width, areas.rapport.height};
    auto bar = put(*content, make<Display>(), areas.rapport.x, areas.rapport.y);
    bar->name = "rapportBar";
    bar->drawRect(box, {.fill = rapport > 0 ? 0x7FFF7F : rapport < 0 ? 0xFF7F7F : OLD_PAPER});
    const bool isCramped = sizeWidth < 1150 || sizeHeight < 470;
    font(isCramped ? TextLibrary::SMALL : TextLibrary::NORMAL, 0)
        ->printCentered(bar, TextIDs::getText(TextIDs::Rapport) + ": " + textOf(int64_t(rapport)), box.width,
                        box.height);
    bar->on(Fingertip::hoverEvent(), {this, &ConversationDynamic::showRapportTip});
    bar->on("leave", {&hideRapportTip});
}

// Puts the tip on the stage and not into `content`, so that the panel doesn't limit its place.
// That is why `hideRapportTip` has to find it there by its name.
void ConversationDynamic::showRapportTip() {
    constexpr double PADDING = 8;
    auto tip = make<Display>();
    tip->name = RAPPORT_TIP;
    // The tip appears right at the pointer. If it reacted to the mouse, it could take the pointer
    // from the bar, whose "leave" event would remove the tip at once.
    tip->mouseEnabled = tip->mouseChildren = false;
    auto title = put(*tip, printed(TextIDs::getText(TextIDs::Rapport), font(TextLibrary::NORMAL, TIP_TITLE)),
                     PADDING, PADDING);
    put(*tip,
        printedWithLinks(TextIDs::getText(TextIDs::InformationAboutRapportGoesHere),
                         font(TextLibrary::SMALL, TIP_WORDS), 0.1 * sizeWidth),
        PADDING, bottomOf(title));
    // Measure only after both texts are in place, because the box is fitted around them.
    const Rect box{0, 0, tip->measured().right() + PADDING, tip->measured().bottom() + PADDING};
    tip->drawRect(box, {.fill = 0, .opacity = 0.9, .line = WHITE, .lineOpacity = 0.8});
    const Point pointer = Global::stage->pointerPlace();
    // The tip's lower right corner touches the pointer, but the tip doesn't leave the stage at the
    // left or the top: with the pointer at 50 and a width of 120, it starts at 0 and not at -70.
    put(*Global::stage, tip, std::max(0.0, pointer.x - box.width), std::max(0.0, pointer.y - box.height));
}

// The picture has the size of the menu and stands below it, beside the responses. Without a
// profile image, only the coloured ground is drawn.
void ConversationDynamic::drawSleuth() {
    const Rect box{0, 0, areas.typeMenu.width, areas.typeMenu.height};
    auto sleuth = put(*content, make<Display>(), areas.typeMenu.x, areas.responses.y);
    sleuth->name = "sleuthPicture";
    sleuth->drawRect(box, portraitGround());
    if (Global::currentSleuthProfileImg)
        sleuth->addChild(UtilityFunctions::placeImage(make<Picture>(Global::currentSleuthProfileImg), box));
}

// Draws the text box with what the person says. If the story hides this box, the box is created all the
// same, because it also plays the recording of the text.
void ConversationDynamic::drawTalkText() {
    // These values give an empty page. They remain while the player picks an item, for small talk
    // without a line, and for a line whose text is empty.
    Text textID = "0", words = " ";
    const Talk talk = conversationTypeState == TALK ? Talk::small : Talk::topic;
    const auto line = conversationTypeState == ITEM ? nullptr : lineOf(talk, currentLineID(talk));
    if (line && !line->textEntityDescription.empty()) {
        textID = line->textID;
        words = line->textEntityDescription;
    } else if (!line && conversationTypeState == TOPIC) {
        // Without a line about the topic, the person is puzzled if a topic is selected, and
        // otherwise asks what the player would like. These words belong to no line, so `textID`
        // stays "0".
        words = topicsMenuCurrentSelectedValue.isSet()
                    ? TextIDs::getText(TextIDs::Huh) + "? " +
                          TextIDs::getText(TextIDs::WhatAreYouTalkingAbout) + " . . ."
                    : TextIDs::getText(TextIDs::WhatWouldYouLike) + "?";
    }
    auto box = darkBox(areas.text, "talkText");
    const Rect inside = Rect{0, 0, areas.text.width, areas.text.height}.grown(-frameThickness());
    auto page = pagesIn(inside, textID, words, {.isConversationText = true});
    box->addChildAt(page, 0); // below the frame, so that the text doesn't cover its corners
    box->setVisible(showHideState() >= SHOWHIDE_TALKTEXT);
    content->addChild(box);
    if (responseList) responseList->bar->followWheel(box);
}

// --- a tutorial's arrows ---

void ConversationDynamic::drawArrows() {
    // Each row names its area by a pointer to a member, so the arrows follow the areas that
    // `measureAreas` has just calculated.
    constexpr struct {
        const char* name;
        Rect Areas::*area;
        Point tip; // where in the area the arrow points; (1, 1) is the lower right corner
        int angle;
    } arrows[] = {
        {"topic", &Areas::topicButton, {0, 0}, Arrow::ABOVE_LEFT},
        {"rapport", &Areas::rapport, {0.5, 0}, Arrow::ABOVE},
        {"back", &Areas::backButton, {0, 0}, Arrow::ABOVE_LEFT},
        {"close", &Areas::close, {0, 0.5}, Arrow::LEFT_OF},
        {"talk", &Areas::text, {0, 0.4}, Arrow::LEFT_OF},
        {"responses", &Areas::responses, {0.93, 0.5}, Arrow::RIGHT_OF},
    };
    constexpr double SIZE = 0.7; // the arrows are small, because there is little space between the texts
    for (const auto& row : arrows) {
        if (!Switches::arrows.conversation.contains(row.name)) continue;
        const Rect& area = areas.*row.area;
        // The tip is a fraction of the area: 0.93 in an area that starts at 20 and is 800 wide
        // gives 764.
        auto arrow = put(*content, make<Arrow>(0, 0, row.angle), area.x + row.tip.x * area.width,
                         area.y + row.tip.y * area.height);
        arrow->setScale(SIZE);
        arrow->name = "arrowAt_" + Text(row.name);
    }
}
