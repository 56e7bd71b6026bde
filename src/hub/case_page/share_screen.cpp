/*
 * Draws a window with one row for each site on offer and a last row for copying the link. The
 * table of sites pairs a label and a picture with a function that makes the address. build() binds
 * that function to the row's click, so the address is made only when the player clicks, from the
 * story kept in thisCase.
 */
#include "hub/case_page/share_screen.h"

#include "core/base_server.h"
#include "core/settings.h"
#include "core/text_utility.h"
#include "hub/case_page/page_ui.h"
#include "hub/texts.h"
#include "platform/codecs.h"
#include "platform/system.h"
#include "text/common_texts.h"
#include "text/filled_text.h"
#include "ui/store/scrolled_area.h"

#include <span>

using namespace PageUI;

namespace {

constexpr double WIDTH = 400, ROW_HEIGHT = 52;

// Gives the plain address. Whoever puts it inside another address has to encode it first, as
// sharedLink() does.
Text linkTo(const Case& story, const Text& languageID) {
    return Settings::text("publicSite") + "/Talvenor?storyid=" + story.sourceCaseID + "&langid=" + languageID;
}

// Return the link to a story and a text that recommends the story, both encoded so that they can be part of
// an address.
Text sharedLink(const Case& story) { return uriEncode(linkTo(story, "01")); }
Text invitation(const Case& story) {
    const Text words = TextIDs::filled(TextIDs::Recommendation, {{"story", story.Name}});
    // An apostrophe that is still there after uriEncode() is replaced as well, so that none ends
    // up in the address.
    return TextUtility::doFullReplace(uriEncode(words), "'", "%27");
}

Text onFacebook(const Case& story) {
    return Settings::text("facebookSite") +
           "dialog/share?app_id=" + uriEncode(Settings::text("facebookAppID")) +
           "&display=popup&href=" + sharedLink(story);
}

// The value of ref_src is written in its encoded form. Passing it through uriEncode() would turn
// its % into %25.
Text onTwitter(const Case& story) {
    return Settings::text("twitterSite") +
           "intent/tweet?original_referer=" + uriEncode(Settings::text("tweetButtonPage")) +
           "&ref_src=twsrc%5Etfw&text=" + invitation(story) + "&tw_p=tweetbutton&url=" + sharedLink(story);
}

Text onPinterest(const Case& story) {
    // The last character of the base is dropped where Graphic is joined on, which fits a base that
    // ends with a slash and a Graphic that starts with one.
    const std::string& server = BaseServer::theFileBase.str();
    return Settings::text("pinterestSite") + "pin/create/button/?url=" + sharedLink(story) +
           "&media=" + uriEncode(server.substr(0, server.size() - 1) + story.Graphic.str()) +
           "&description=" + invitation(story);
}

// Facebook has to stay the first entry, because build() leaves it out by skipping one.
constexpr struct {
    TextID label;
    const char* picture;
    Text (*addressFor)(const Case&);
} sites[] = {
    {TextIDs::ShareOnFacebook, "facebook.png", onFacebook},
    {TextIDs::ShareOnTwitter, "twitter2.png", onTwitter},
    {TextIDs::ShareOnPinterest, "pinterest.png", onPinterest},
};

} // namespace

void ShareScreen::build(const Ref<Case>& story) {
    name = "shareScreen";
    thisCase = story;
    // Leave out Facebook, the first site, if the game has no id there: Facebook would only show an error.
    const auto shown = std::span(sites).subspan(Settings::text("facebookAppID").empty() ? 1 : 0);
    // The extra row is the one for copying the link: three sites need 4 * (52 + GAP) below the
    // bar, two sites 3 * (52 + GAP).
    draw({.width = WIDTH,
          .height = BAR_HEIGHT + GAP + double(shown.size() + 1) * (ROW_HEIGHT + GAP),
          .title = TextIDs::getText(TextIDs::ShareThisStory)});
    // addRow() puts a row at nextRow and then moves nextRow down, so the order of the calls is the
    // order on the screen.
    nextRow = inside.y + GAP;
    for (const auto& [label, picture, addressFor] : shown)
        addRow(TextIDs::getText(label), picture, {this, &ShareScreen::openSharePage, addressFor});
    addRow(TextIDs::getText(TextIDs::CopyLink), nullptr, {this, &ShareScreen::copyToClipboard});
}

void ShareScreen::addRow(const Text& label, const char* picture, const Callback& onClick) {
    auto row = ScrolledArea::textRow(label, WIDTH - 2 * GAP, ROW_HEIGHT, onClick);
    if (picture)
        row->addChild(
            packagedIn(picture, Rect{row->width() - ROW_HEIGHT, 0, ROW_HEIGHT, ROW_HEIGHT}.grown(-6)));
    row->moveTo(GAP, nextRow);
    panel->addChild(row);
    nextRow += ROW_HEIGHT + GAP;
}

void ShareScreen::openSharePage(Text (*addressFor)(const Case&)) {
    System::openAddress(addressFor(*thisCase));
}

// The box has no close button and ignores clicks on the layer, so the player leaves it with OK,
// which closes the whole share window and not just the box.
void ShareScreen::copyToClipboard() {
    constexpr double BOX_WIDTH = 340, BOX_HEIGHT = 140, BUTTON_WIDTH = 120, BUTTON_HEIGHT = 40;
    auto box = make<StoreWindow>(
        Options{.width = BOX_WIDTH, .height = BOX_HEIGHT, .hasCloseButton = false, .layerCloses = false});
    box->name = "copyOpacity";
    printCentredLines(box->panel, StoreUI::font(TextLibrary::NORMAL, HeaderButton::descTextColour),
                      TextIDs::getText(TextIDs::LinkCopiedToClipboard), box->inside.grown(-2.5 * GAP));
    StoreUI::addButton(
        *box->panel, TextIDs::OK,
        {(BOX_WIDTH - BUTTON_WIDTH) / 2, BOX_HEIGHT - BUTTON_HEIGHT - 1.5 * GAP, BUTTON_WIDTH, BUTTON_HEIGHT},
        {this, &ShareScreen::close});
    addChild(box);
    // The copied link is not encoded, since it stands alone, and it has the story's own language
    // instead of the "01" in the shared links.
    System::setClipboardText(linkTo(*thisCase, thisCase->LanguageID));
}
