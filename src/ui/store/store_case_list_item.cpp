#include "ui/store/store_case_list_item.h"

#include "case/catalogue/case_library_info.h"
#include "case/catalogue/ratings_system.h"
#include "case/catalogue/story_certifications.h"
#include "core/global.h"
#include "core/utility_functions.h"
#include "text/common_texts.h"
#include "ui/controls/combo_box.h"
#include "ui/controls/store_ui.h"
#include "ui/controls/url.h"
#include "ui/store/store_case_list.h"
#include "ui/store/texts.h"
#include "ui/store/upper_layers.h"

using namespace StoreUI;

namespace {

constexpr double COVER_ASPECT = 4.0 / 3, LINK_HEIGHT = 20;
constexpr double PRICE_COLUMN = 104; // width of the column at the right edge
constexpr double NARROW = 500;       // below this width, rows in the cart print prices in small letters
constexpr size_t MOST_TITLE = 45, MOST_DESCRIPTION = 300, MOST_AUTHORS = 8;

Text firstLetters(const Text& text, size_t most) {
    return unitLength(text) > most ? cut(text, 0, most) + "..." : text;
}

Text authorsOf(const Case& story) {
    Text names = "";
    for (size_t i = 0; i < story.authorNameArray.size(); ++i) {
        if (i == MOST_AUTHORS) return names + " ...";
        names += (i ? ", " : "") + story.authorNameArray[i].name.str();
    }
    return names;
}

// Returns a text with blanks instead of line breaks, because a row has no room for empty lines.
Text withoutParagraphs(const Text& text) {
    std::string line;
    for (char letter : text.str())
        if (letter != '\n')
            line += letter;
        else if (!line.empty() && line.back() != ' ')
            line += ' ';
    return line;
}

// Returns the path of the picture for a story's rating, which is a part of the story's certification. If the
// story has no certification, returns the picture for "not rated". Empty if the certification has no ratings.
Text ratingIconOf(const Text& sourceCaseID) {
    Ref<RatingsCategory> category;
    if (auto certification = StoryCertifications::getStoryCertificationByCaseID(sourceCaseID)) {
        const auto& ratings =
            StoryCertificationRating::getAllRatingsByCertificationID(certification->storyCertificationID);
        if (ratings.empty()) return {};
        category = RatingsCategory::ratingsCategoryDict.find(ratings.back()->ratingCategoryID);
    }
    if (!category) category = RatingsCategory::ratingsCategoryDict.find(Global::RATING_NOT_RATED);
    return category ? category->serverGraphicFile : Text();
}

} // namespace

void StoreCaseListItem::build(double width, double height, const Text& sourceCaseID, int newState,
                              int quantity, double tip, const Text& tipID) {
    rowWidth = width;
    rowHeight = height;
    caseID = sourceCaseID;
    state = newState;
    storyQuantity = quantity;
    tipPrice = tip;
    authorTipID = tipID;
    story = Case::latestVersionOfCasesDictionary.find(caseID);
    if (!story) return;
    name = caseID;
    background = make<Display>();
    background->drawRoundRect(
        {0, 0, width, height}, 5,
        {.fill = HeaderButton::uiTitleBar, .opacity = 0.35, .line = HeaderButton::uiTitleBar});
    addChild(background);
    drawWords();
    AsyncAssetLoader::fastLoadAsset(story->Graphic, coverBox().width, coverBox().height,
                                    {this, &StoreCaseListItem::coverLoaded});
    if (state != STORE_STATE) return;
    background->mouseChildren = false;
    makeClickable(background, {this, &StoreCaseListItem::rowClicked});
}

// Adds the cover behind everything else that is drawn in the row.
void StoreCaseListItem::coverLoaded(const Ref<LoadedPicture>& picture) {
    background->addChildAt(UtilityFunctions::placeImage(picture, coverBox()), 0);
}

Rect StoreCaseListItem::coverBox() const {
    const double height = rowHeight - 2 * MARGIN;
    return {MARGIN, MARGIN,
            std::round(std::min(height * COVER_ASPECT, state == STORE_STATE ? rowWidth : 0.18 * rowWidth)),
            height};
}

void StoreCaseListItem::drawWords() {
    textLeft = coverBox().right() + 2 * MARGIN;
    const double priceWidth = state == STORE_STATE ? 0 : rightFont()->getTextBoundaries(linePrice()).width;
    textWidth = rowWidth - textLeft - std::max(PRICE_COLUMN, priceWidth + MARGIN) - MARGIN;
    rightBottom = MARGIN;
    if (StoreCaseList::isLibrary) drawLibraryProgress();
    drawTitle();
    drawContent();
}

void StoreCaseListItem::drawTitle() {
    auto titleFont = font(TextLibrary::LARGE, GOLD);
    const Text title = firstLetters(story->Name, MOST_TITLE);
    // In the cart and similar windows the rows are low, so a long title has smaller letters there.
    if (state != STORE_STATE && titleFont->getTextBoundaries(title).width > textWidth)
        titleFont = font(TextLibrary::NORMAL, GOLD);
    textBottom = MARGIN - 3;
    if (state == STORE_STATE) {
        titleFont->printWithTextEntities(background, title, textLeft, textBottom, textWidth);
        textBottom += TextLibrary::returnHeightOfWrappedText(titleFont, textWidth, title);
    } else {
        auto lines = make<Display>();
        titleFont->printWithTextEntities(lines, title, 0, 0, textWidth);
        addText(lines, titleFont->lineHeight());
    }
    auto small = font(TextLibrary::SMALL);
    auto authors = make<Display>();
    small->printWithWrap(authors, authorsOf(*story), 0, 0, textWidth);
    addText(authors, small->lineHeight());
    textBottom += 3;
}

// Adds a text below what is printed so far, and cuts it off after the last line that fits into the row.
void StoreCaseListItem::addText(const Ref<Display>& text, double lineHeight) {
    const double bottom = rowHeight - (state == CART_STATE ? MARGIN + LINK_HEIGHT : MARGIN / 2);
    const double lines = std::max(0.0, std::floor((bottom - textBottom) / lineHeight));
    text->setClip(Rect{0, 0, textWidth, std::min(text->height(), lines * lineHeight)});
    text->moveTo(textLeft, textBottom);
    background->addChild(text);
    textBottom += text->height();
}

void StoreCaseListItem::drawContent() {
    const Text quantity = TextIDs::getText(TextIDs::Quantity) + textOf(storyQuantity);
    Ref<Display> link;
    switch (state) {
    case STORE_STATE:
        drawDescription();
        drawStorePrice();
        if (!StoreCaseList::isLibrary) drawRating();
        break;
    case CART_STATE:
        drawLinePrice();
        drawQuantityChooser();
        addLink(TextIDs::getText(TextIDs::REMOVE), "removeClicked")
            ->moveTo(textLeft, rowHeight - MARGIN - LINK_HEIGHT);
        break;
    case CHECKOUT_STATE:
    case INVOICE_STATE:
        drawDescription();
        drawLinePrice();
        printAtRight(quantity);
        if (state == INVOICE_STATE) break;
        link = addLink(TextIDs::getText(TextIDs::Change), "changeClicked");
        link->moveTo(rowWidth - MARGIN - link->width(), rightBottom);
        break;
    case WISHLIST_STATE:
        drawLinePrice();
        break;
    case GIFT_STATE:
        printAtRight(quantity);
    }
}

// Prints the description in the normal font size, or in the small one if it wouldn't fit into the row.
void StoreCaseListItem::drawDescription() {
    Text text = withoutParagraphs(firstLetters(story->Description, MOST_DESCRIPTION));
    const double room = rowHeight - MARGIN / 2 - textBottom;
    auto textFont = font(TextLibrary::NORMAL, HeaderButton::descTextColour);
    if (TextLibrary::returnHeightOfWrappedText(textFont, textWidth, text) > room)
        textFont = font(TextLibrary::SMALL, HeaderButton::descTextColour);
    // If the description is too long even in the small font, cut it off after a word.
    for (std::string words = text.str();
         TextLibrary::returnHeightOfWrappedText(textFont, textWidth, text) > room;) {
        const size_t blank = words.rfind(' ');
        if (blank == std::string::npos) break;
        words.resize(blank);
        text = words + " ...";
    }
    auto description = make<Display>();
    textFont->printWithTextEntities(description, text, 0, 0, textWidth);
    addText(description, textFont->lineHeight());
}

void StoreCaseListItem::drawStorePrice() {
    const bool isFree = !(std::strtod(story->Cost.c_str(), nullptr) > 0);
    printAtRight(isFree ? TextIDs::getText(TextIDs::Free) : "$" + story->Cost);
}

Ref<TextFont> StoreCaseListItem::rightFont() const {
    const bool isSmall = state != STORE_STATE && rowWidth < NARROW;
    return font(isSmall ? TextLibrary::SMALL : TextLibrary::NORMAL, GOLD);
}

// Prints a line at the right edge, below the lines that have already been printed there.
void StoreCaseListItem::printAtRight(const Text& text) {
    auto textFont = rightFont();
    textFont->print(background, text, rowWidth - MARGIN - textFont->getTextBoundaries(text).width,
                    rightBottom);
    rightBottom += textFont->lineHeight();
}

// --- rows in the cart ---

void StoreCaseListItem::drawLinePrice() {
    if (story->Cost.isSet()) printAtRight(linePrice());
}

Text StoreCaseListItem::linePrice() const {
    return tipPrice > 0 ? TextIDs::getText(TextIDs::AuthorTip) + ": $" +
                              UtilityFunctions::numberFormat(tipPrice, 2, true, false)
                        : TextIDs::getText(TextIDs::Price) + "$" + story->Cost;
}

void StoreCaseListItem::drawQuantityChooser() {
    constexpr double WIDTH = 60, HEIGHT = 26;
    printAtRight(TextIDs::getText(TextIDs::Quantity));
    auto chooser = make<ComboBox>(rowWidth - MARGIN - WIDTH, rightBottom, WIDTH, HEIGHT, nullptr, 0, false,
                                  ComboBox::BLUE);
    for (int quantity = 1; quantity <= MAX_QUANTITY; ++quantity)
        chooser->addOption(textOf(quantity), textOf(quantity));
    chooser->setSelectedByValue(textOf(storyQuantity));
    chooser->on(ControlEvent::OPTION_CHANGE, {this, &StoreCaseListItem::chooseQuantity});
    // When the player opens the list of quantities, draw this row in front of the others. Otherwise the rows
    // below it would cover the list.
    chooser->on("click", {this, &StoreCaseListItem::moveToTop});
    background->addChild(chooser);
}

void StoreCaseListItem::chooseQuantity(ControlEvent& event) {
    storyQuantity = int(leadingInteger(event.selected));
    sendEvent("quantityChanged");
}

Ref<Display> StoreCaseListItem::addLink(const Text& text, const char* event) {
    auto link = make<URL>(text, Callback{this, &StoreCaseListItem::sendEvent, event},
                          HeaderButton::selectedBarButtonColor);
    link->name = event;
    background->addChild(link);
    return link;
}

// --- the player's progress ---

void StoreCaseListItem::drawLibraryProgress() {
    constexpr double SIZE = 34;
    const auto [isStarted, isInProgress, finishedPlays] = CaseLibraryInfo::progressIn(*story);
    // In the cart and similar windows, the icons are on the cover, because the right edge has the price and
    // the quantity.
    const double right = state == STORE_STATE ? rowWidth - MARGIN : textLeft - MARGIN;
    double x = right;
    auto addIcon = [&](const char* picture) {
        x -= SIZE;
        put(*background, packaged(picture, SIZE, SIZE), x, rowHeight - SIZE - MARGIN);
        x -= MARGIN / 2;
    };
    if (!isStarted) addIcon("libraryCircle.png");
    if (finishedPlays > 0) {
        addIcon("libraryHex.png");
        constexpr int GREY = 0x9B9B9B;
        auto count = make<Display>();
        font(TextLibrary::SMALL, GREY)->printCentered(count, textOf(finishedPlays), SIZE, SIZE);
        count->moveTo(right - SIZE, rowHeight - SIZE - MARGIN);
        background->addChild(count);
    }
    if (isInProgress) addIcon("libraryDiamond.png");
}

// --- the rating ---

void StoreCaseListItem::drawRating() {
    const Text icon = ratingIconOf(caseID);
    if (!icon.empty())
        AsyncAssetLoader::fastLoadAsset(icon, RATING_SIZE, RATING_SIZE,
                                        {this, &StoreCaseListItem::ratingLoaded});
}

void StoreCaseListItem::ratingLoaded(const Ref<LoadedPicture>& picture) {
    if (picture->isStandIn) return;
    auto icon = UtilityFunctions::placeImage(picture, {0, 0, RATING_SIZE, RATING_SIZE});
    // Add the icon to the row itself, not to `background`, because a click on the background opens the story.
    auto box = make<Display>();
    box->name = "rating";
    box->addChild(icon);
    box->moveTo(rowWidth - MARGIN - RATING_SIZE, rowHeight - MARGIN - RATING_SIZE);
    addChild(box);
}

void StoreCaseListItem::rowClicked() { UpperLayers::openCasePage(story->ID, Ref<Display>(this)); }
