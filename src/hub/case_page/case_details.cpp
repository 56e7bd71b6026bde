// Draws the first view of a story's page, as a part of CaseInfo. The left half describes the story. The right
// half has the buttons and the languages.
#include "account/texts.h"
#include "case/catalogue/ratings_system.h"
#include "case/catalogue/story_certifications.h"
#include "core/global.h"
#include "core/loader_utility.h"
#include "core/report.h"
#include "core/settings.h"
#include "core/text_utility.h"
#include "core/user_calls.h"
#include "core/user_dellbrine_settings.h"
#include "core/user_profile.h"
#include "core/utility_functions.h"
#include "hub/case_page/case_info.h"
#include "hub/case_page/share_screen.h"
#include "hub/main_interface.h"
#include "hub/texts.h"
#include "platform/fingertip.h"
#include "platform/system.h"
#include "text/common_texts.h"
#include "text/language.h"
#include "text/language_translated_text.h"
#include "ui/controls/image_hover.h"
#include "ui/controls/main_border_display_dynamic.h"
#include "ui/controls/url.h"
#include "ui/services/manage_message_box.h"
#include "ui/services/paged_text_control.h"
#include "ui/store/modal_request.h"
#include "ui/store/scrolled_area.h"
#include "ui/store/store_window.h"

using namespace PageUI;

namespace {

// The facts keep a strip RATING_SIZE + GAP wide free to the right of the story's name, even if no
// icon arrives. The cover keeps LINK_SIZE + GAP free on both sides, so it stays in the middle
// although only the right strip gets icons.
constexpr double RATING_SIZE = 44, LINK_SIZE = 32;

// The order of the entries is the order of the icons from top to bottom. `addLinksOut` divides the
// cover's height by the length of this table, so a new entry can make the icons smaller. `path` is
// added even if `site` is null, so an entry without a path needs an empty string there.
constexpr struct {
    const char *name, *picture;
    Text Case::*field;
    // The address of a link is put together from three parts: the setting whose name is `site`, then `path`,
    // then the story's own `field`. If `site` is null, `field` is the whole address.
    const char *site, *path;
} linksOut[] = {
    {"general", "generalMini.png", &Case::generalLink, nullptr, ""},
    {"goodreads", "goodReadsMini.png", &Case::goodreadsInfo, "goodreadsSite", "book/show/"},
    {"facebook", "facebookMini.png", &Case::facebookInfo, "facebookSite", ""},
    {"amazon", "amazonMini.png", &Case::amazonInfo, "amazonSite", ""},
};

void openLink(const Text& address) {
    if (!address.empty()) guarded(CLASS, "openLink", [&] { System::openAddress(address); });
}

// If `category` is set but `words` is empty, the page shows the icon without a pop-up.
struct Rating {
    Ref<RatingsCategory> category; // empty if the page shows no icon for the rating
    Text words = "";               // what the pop-up at the icon says
};

Text nameOf(const Text& nameID) {
    return TextUtility::postJSONCharacterReplace(LanguageTranslatedText::getTextByID(nameID));
}

// Chooses the one rating that the page shows. A story without a certification counts as not rated.
// If a certification names no known category, the result has no category and the page shows no
// icon.
Rating ratingOf(const Case& story) {
    auto certification = StoryCertifications::getStoryCertificationByCaseID(story.sourceCaseID);
    if (!certification) return {RatingsCategory::ratingsCategoryDict.find(Global::RATING_NOT_RATED)};
    const Text& id = certification->storyCertificationID;
    Rating rating;
    // The first category of the current rating system ends the search. Until then each known
    // category replaces the one before, so that the last one remains as a fallback. With
    // categories of the systems A, B and C, the result is B's if B is current, and C's if none of
    // them is.
    for (const auto& link : StoryCertificationRating::getAllRatingsByCertificationID(id)) {
        if (auto category = RatingsCategory::ratingsCategoryDict.find(link->ratingCategoryID))
            rating.category = category;
        if (rating.category && rating.category->ratingsSystemID == Global::currentRatingSystem) break;
    }
    const auto& links = StoryCertificationDescriptor::getAllDescriptorsByCertificationID(id);
    if (!rating.category || links.empty()) return rating;
    Text names = "";
    for (const auto& link : links) {
        auto descriptor = RatingsDescriptor::ratingsDescriptorDict.find(link->ratingsDescriptorID);
        // A certification can have descriptors of several rating systems. The pop-up names only
        // those of the current one.
        if (descriptor && descriptor->ratingsSystemID == Global::currentRatingSystem)
            names += (names.empty() ? "" : ", ") + nameOf(descriptor->nameID);
    }
    rating.words = nameOf(rating.category->nameID) + "\n\n" + names;
    return rating;
}

// Returns the width of the label with its colon and space. The callers print the value from there
// on, in the same row.
double printLabel(const Ref<Display>& block, const TextID& label, double y) {
    auto font = ink(TextLibrary::NORMAL, PALE_INK);
    const Text words = TextIDs::getText(label) + ": ";
    font->print(block, words, 0, y);
    return font->getTextBoundaries(words).width;
}

// `setupText` and `addDescription` must both ask this function, because the height that the one
// reserves has to suit what the other draws: a text area, or just a button that opens the
// description in a window.
bool hasRoomForDescription() { return Global::stage->stageHeight > 600; }

} // namespace

// --- the right half ---

void CaseInfo::createButtons() {
    // Cart and purchase are only offered while the player may not play the story yet, and the Play
    // button only when they may. A story that may be played but has no starting location gets none
    // of the three.
    const bool sells = Global::platformType != Global::PLATFORM_IPAD;
    const bool isInTheCart = isInCart();
    const bool hasSite = !Settings::text("publicSite").empty();
    // If `isThere` is false, the button isn't made at all. If only `isShown` is false, it is made
    // and put in the column, but stays invisible. This is how the iPad gets its column without
    // visible buttons for buying or tipping.
    const struct {
        const char* name;
        Text label;
        Callback onClick;
        bool isThere, isShown;
    } buttons[] = {
        {"cart",
         TextIDs::getText(isInTheCart ? TextIDs::RemoveFromCart : TextIDs::AddToCart),
         {this, isInTheCart ? &CaseInfo::removeFromCart : &CaseInfo::addToCart},
         !mayPlay(),
         sells},
        {"purchase",
         TextIDs::getText(TextIDs::Purchase) + " ($" + currentCaseToDisplay->CaseClass->Cost + ")",
         {this, &CaseInfo::purchaseClicked},
         !mayPlay(),
         sells},
        {"share", TextIDs::getText(TextIDs::ShareThisStory), {this, &CaseInfo::shareStory}, hasSite, true},
        {"tip",
         TextIDs::getText(TextIDs::TipAuthor),
         {this, &CaseInfo::showAuthorTipScreen, false},
         true,
         sells},
    };
    std::vector<Ref<Display>> column;
    for (const auto& [buttonName, label, onClick, isThere, isShown] : buttons) {
        if (!isThere) continue;
        column.emplace_back(rightHalf->button(buttonName, label, onClick))->setVisible(isShown);
    }
    // The languages come below the buttons. The link to the terms follows them, and is left out
    // completely where nothing is sold.
    column.push_back(createLanguageList());
    if (sells)
        column
            .emplace_back(make<URL>(TextIDs::getText(TextIDs::TermsOfPurchase),
                                    Callback{this, &CaseInfo::TermsUrlClicked}, LINK_INK))
            ->name = "terms";
    rightHalf->addColumn(column);
    rightHalf->addBackButton({this, &CaseInfo::overlayClicked});
    if (mayPlay() && canBegin())
        rightHalf->addPlayButton("play", TextIDs::PlayCase, {this, &CaseInfo::playCaseClicked});
}

// Lists the language of this revision first, then the others that `Case::OtherLanguages` has for
// the same revision. An id that the language dictionary doesn't know is skipped.
Ref<Display> CaseInfo::createLanguageList() const {
    constexpr double WIDTH = 280;
    const Case& story = *currentCaseToDisplay->CaseClass;
    std::vector<Text> ids{story.LanguageID};
    for (const auto& other : Case::OtherLanguages)
        if (other.caseID == story.ID) ids.push_back(other.languageID);
    Text lines = "";
    for (const Text& id : ids)
        if (auto language = Language::LanguageDictionary.find(id))
            lines += (lines.empty() ? " " : "\n ") + LanguageTranslatedText::getTextByID(language->nameID);

    auto list = make<Display>();
    list->name = "languages";
    const double edge = rightHalf->isSmall() ? 1.5 * GAP : 2.5 * GAP;
    auto font = TextLibrary::requestTextColour(
        TextLibrary::SUBFONT, rightHalf->isSmall() ? TextLibrary::NORMAL : TextLibrary::LARGE, INK);
    // The text starts at `edge`, and its height decides where the lower rule goes. Both rules lie
    // 4 inside the block: with an edge of 25 and a text 60 high, the block is 110 high and the
    // rules are at 4 and 106.
    const double height = printCentredLines(list, font, lines, {0, edge, WIDTH, 0});
    drawRule(list, 0, WIDTH, 4);
    drawRule(list, 0, WIDTH, height + 2 * edge - 4);
    return list;
}

void CaseInfo::shareStory() {
    hideTooltip();
    addChild(make<ShareScreen>(currentCaseToDisplay->CaseClass));
}

void CaseInfo::TermsUrlClicked() {
    hideTooltip();
    ManageMessageBox::addMsgBoxToStage(TextIDs::getText(TextIDs::TermsOfService),
                                       LanguageTranslatedText::getTextByID("9561"), {.isMarket = true});
}

// --- the left half ---

// Lays out the facts about the story first. The cover then gets the height that they and the description
// leave, within limits. So a long name or many authors can make the cover smaller.
void CaseInfo::setupText() {
    // A settings object that is made here is put into `Global`, so it remains there after the page
    // has closed.
    if (!Global::currentUserSettings) {
        Global::currentUserSettings = make<UserDellbrineSettings>();
        Global::currentUserSettings->UserID = Global::currentUserID;
    }
    auto block = make<Display>();
    block->name = "facts";
    // Read this from the inside out: each part returns the upper edge for the next one, so the
    // nesting sets the order name, authors, setting. `height` includes the gap below the facts.
    const double height = addSetting(block, addAuthors(block, addTitle(block))) + GAP;
    const double whole = leftHalf->box.height;
    const double forDescription = hasRoomForDescription() ? 0.24 * whole : leftHalf->buttonHeight();
    // In a half 600 high, with facts of 150, a gap of 10 and 144 for the description, the cover
    // gets 296. The limits are 120 and 330. With facts of 400 only 46 would be left, so the cover
    // gets 120 and the description has to do with less.
    const double coverHeight =
        std::round(std::clamp(whole - height - forDescription - GAP, 0.2 * whole, 0.55 * whole));
    guarded(CLASS, "createCaseImage", [&] { createCaseImage(coverHeight); });
    block->setY(coverHeight + GAP);
    leftHalf->addChild(block);
    addDescription(block->y() + height);
    addLinksOut(coverHeight);
}

void CaseInfo::createCaseImage(double height) {
    constexpr double SIDE = LINK_SIZE + GAP;
    cover = make<ClippedPicture>(currentCaseToDisplay->CaseClass->Graphic,
                                 Rect{SIDE, 0, leftHalf->box.width - 2 * SIDE, height}, -8);
    cover->name = "cover";
    // `coverArrived` reads the size and the sheet of the cover, so the buttons on the picture have
    // to wait for this event.
    cover->on("arrived", {this, &CaseInfo::coverArrived});
    leftHalf->addChild(cover);
}

void CaseInfo::coverArrived() {
    constexpr double INSET = 4;
    const Case& story = *currentCaseToDisplay->CaseClass;
    auto buttons = make<ImageHover>();
    // `playCaseClicked` finds the buttons by this name and removes them. The two names must stay
    // the same.
    buttons->name = "coverButtons";
    buttons->createImageHover(story.Graphic, story.attribution, story.attributionURL, INSET, INSET);
    buttons->createImageHoverForAttribution(story.Graphic, story.attribution, story.attributionURL,
                                            cover->size.x - ImageHover::hoverButtonWidth - INSET,
                                            cover->size.y - ImageHover::hoverButtonHeight - INSET);
    buttons->openAtClickOn({0, 0, cover->size.x, cover->size.y});
    cover->sheet->addChild(buttons);
}

// Add the story's name, authors and setting below each other. Each function returns the upper edge for the
// next part.
double CaseInfo::addTitle(const Ref<Display>& block) {
    const Case& story = *currentCaseToDisplay->CaseClass;
    const double width = leftHalf->box.width - RATING_SIZE - GAP;
    const unsigned size = Global::stage->stageHeight > 500 ? TextLibrary::XLARGE : TextLibrary::LARGE;
    auto title = make<Display>();
    title->name = "title";
    ink(size)->printWithTextEntities(title, story.Name, 0, 0, width);
    // A name lower than the rating icon is centred beside it: at a height of 30 it starts at (44 -
    // 30) / 2 = 7. A higher name starts at 0, because the difference would be negative.
    title->setY(std::round(std::max(0.0, (RATING_SIZE - title->height()) / 2)));
    block->addChild(title);

    // The icon arrives later, so an empty display holds its place, and `loadRatingsImage` fills
    // it. The layout therefore doesn't move when the icon comes.
    auto box = make<Display>();
    box->name = "rating";
    box->setX(width + GAP);
    block->addChild(box);
    if (const Rating rating = ratingOf(story); rating.category)
        AsyncAssetLoader::fastLoadAsset(rating.category->serverGraphicFile, RATING_SIZE, RATING_SIZE,
                                        {this, &CaseInfo::loadRatingsImage, rating.words, box});
    return std::round(std::max(title->height(), RATING_SIZE) + GAP / 2);
}

void CaseInfo::loadRatingsImage(const Text& words, const Ref<Display>& box, const Ref<LoadedPicture>& icon) {
    // Without the real icon the place stays empty. It then gets no pop-up either, because the
    // handlers are only added further below.
    if (icon->isStandIn) return;
    box->addChild(UtilityFunctions::placeImage(icon, {0, 0, RATING_SIZE, RATING_SIZE}));
    if (words.empty()) return;
    // On mobile devices a tap opens the pop-up, and a later click on the page closes it. Elsewhere
    // the pop-up comes and goes with the pointer.
    if (Global::isMobile) return box->on("click", {this, &CaseInfo::popUpTapped, words});
    box->on(Fingertip::hoverEvent(), {this, &CaseInfo::showPopUp, "tooltip", words});
    box->on("leave", {this, &CaseInfo::hideTooltip});
}

// Sets the authors as links in rows, like words in a paragraph. Further rows start below the first
// name, not below the label. Without authors, `next` stays in the first row, so the returned edge
// leaves room for the one line that says so.
double CaseInfo::addAuthors(const Ref<Display>& block, double top) {
    constexpr double BETWEEN = 14;
    auto font = ink(TextLibrary::NORMAL);
    const double left = printLabel(block, TextIDs::Authors, top), right = leftHalf->box.width;
    const auto& authors = currentCaseToDisplay->CaseClass->authorNameArray;
    if (authors.empty()) font->print(block, TextIDs::getText(TextIDs::UnknownAuthor), left, top);
    Point next{left, top};
    for (const auto& [authorName, id] : authors) {
        // A name is cut to the width of a whole row at most, so that it fits once it stands at the
        // start of one.
        auto link = make<URL>(shortened(authorName, font, right - left),
                              Callback{this, &CaseInfo::getAuthorProfile, id}, LINK_INK);
        link->name = authorName;
        // The first link of a row never moves down, or a wide one would leave an empty row above
        // it. With a row from 80 to 400 and links of 150, 120 and 100, the first two start at 80
        // and 244. The third would reach from 378 to 478, so it starts the next row at 80.
        if (next.x > left && next.x + link->width() > right) next = {left, next.y + font->lineHeight()};
        link->moveTo(next.x, next.y);
        block->addChild(link);
        next.x += link->width() + BETWEEN;
    }
    return next.y + font->lineHeight() + 2;
}

double CaseInfo::addSetting(const Ref<Display>& block, double top) const {
    const Text& ownName = currentCaseToDisplay->CaseClass->customSettingName;
    const City& city = *currentCaseToDisplay->CityClass;
    // The story's own name for its setting counts only if the city is a blank one. If that name is
    // empty, the blank city's name is shown after all.
    const Text setting =
        city.isBlankCity && !ownName.empty() ? ownName : LanguageTranslatedText::getTextByID(city.nameID);
    auto font = ink(TextLibrary::NORMAL);
    const double left = printLabel(block, TextIDs::Location, top);
    font->print(block, shortened(setting, font, leftHalf->box.width - left), left, top);
    return top + font->lineHeight();
}

void CaseInfo::addDescription(double top) {
    const Rect& half = leftHalf->box;
    if (!hasRoomForDescription()) {
        auto button = leftHalf->button("showDescription", TextIDs::getText(TextIDs::StoryDescription),
                                       {this, &CaseInfo::showCaseDescription});
        // The button stands in the bottom row of the half, or lower if the facts reach further
        // down, so that it doesn't cover them.
        button->moveTo(std::round((half.width - button->width()) / 2), std::max(top, leftHalf->bottomRow()));
        return leftHalf->addChild(button);
    }
    drawRule(leftHalf, 0, half.width, top + GAP / 2);
    top += 2 * GAP;
    // The area takes what is left of the half, but at least 2 * GAP, because a small cover and
    // long facts can use up the height.
    auto area = make<ScrolledArea>(Rect{0, top, half.width, std::max(half.height - top, 2 * GAP)}, 0, false);
    area->name = "descriptionBox";
    const Text& description = currentCaseToDisplay->CaseClass->Description;
    auto font = ink(TextLibrary::NORMAL);
    font->printWithTextEntities(area->content, description, 0, 0, area->rowWidth());
    // Measure with the font and the row width that the text was printed with, or the total won't
    // match the printed lines.
    area->setTotal(TextLibrary::returnHeightOfWrappedText(font, area->rowWidth(), description));
    leftHalf->addChild(area);
}

void CaseInfo::showCaseDescription() {
    hideTooltip();
    // Another click replaces an open window instead of putting a second one on top.
    removeChildNamed("description");
    const Case& story = *currentCaseToDisplay->CaseClass;
    const double width = 640, height = 0.8 * Global::stage->stageHeight;
    auto window = make<StoreWindow>(
        StoreWindow::Options{.width = width, .height = height, .title = story.Name, .layerCloses = false});
    window->name = "description";
    auto frame = make<MainBorderDisplayDynamic>();
    frame->bounds(width, window->inside.height);
    frame->setY(window->inside.y);
    // The text must stay within the lines of the frame, so the space shrinks by their width on
    // each side.
    const Rect inside = window->inside.grown(-MainBorderDisplayDynamic::getLineWidth());
    auto text = make<PagedTextControl>("0", story.Description, inside.width,
                                       inside.height + PagedTextControl::spareHeight());
    text->moveTo(inside.x, inside.y);
    window->panel->addChild(frame);
    window->panel->addChild(text);
    addChild(window);
}

void CaseInfo::addLinksOut(double height) {
    // Fits the whole table beside the cover, whether or not all links are set. If the cover is 120
    // high, the distance is at most floor(124 / 4) = 31, and the icons shrink to 27. Four of them
    // then take 4 * 31 - 4 = 120.
    const double distance =
        std::min(Fingertip::widened(LINK_SIZE + 4), std::floor((height + 4) / std::size(linksOut)));
    const double size = std::min(LINK_SIZE, distance - 4);
    const Case& story = *currentCaseToDisplay->CaseClass;
    double y = 0;
    for (const auto& [linkName, picture, field, site, path] : linksOut) {
        // A link that isn't set leaves no hole, because `y` only moves on after an icon.
        if (!(story.*field).isSet()) continue;
        auto icon = make<Display>();
        icon->name = linkName;
        icon->addChild(
            UtilityFunctions::scaleImage(make<Picture>(LoaderUtility::getLoadedImage(picture)), size, size));
        icon->moveTo(leftHalf->box.width - size, y);
        makeClickable(icon, {&openLink, (site ? Settings::text(site) : "") + path + story.*field});
        leftHalf->addChild(icon);
        y += distance;
    }
}

// The answer can come after the page has left the stage, and `goToAuthorProfile` still reads the
// story then. So the callback takes the page through `hold`, and not as a bare pointer like the
// handlers of the buttons.
void CaseInfo::getAuthorProfile(const Text& authorID) {
    hideTooltip();
    ModalRequest::run(
        make<SvrGetUserProfile>(Callback{hold(this), &CaseInfo::goToAuthorProfile, authorID}, authorID), {});
}

// Closes the page, if it is still open, and shows the author's profile in the hub. Does nothing if the hub is
// no longer shown, or while the server creates or deletes a play.
void CaseInfo::goToAuthorProfile(const Text& authorID, const Ref<UserProfile>& profile) {
    const auto& hub = Global::marketPlaceDynamic;
    if (isWaiting || !hub || !hub->stage) return;
    // The hub needs the author's data and not just the id. If no author of the story has this id,
    // the page stays open and nothing is shown.
    for (const auto& author : currentCaseToDisplay->CaseClass->authorDataArray) {
        if (author->UserID != authorID) continue;
        // Closing the page makes the hub build its interface again, so the profile has to be
        // opened after that.
        overlayClicked();
        return hub->viewProfile(author, profile);
    }
}
