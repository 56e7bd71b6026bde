#include "hub/top_line.h"

#include "account/texts.h"
#include "core/global.h"
#include "core/local_storage.h"
#include "core/talvenor_version.h"
#include "core/user.h"
#include "hub/texts.h"
#include "hub/upper_layers.h"
#include "platform/system.h"
#include "text/common_texts.h"
#include "text/texts.h"
#include "text/time_of_day.h"
#include "ui/controls/cursor_control.h"
#include "ui/controls/store_ui.h"
#include "ui/controls/url.h"

using namespace StoreUI;

namespace {

constexpr double LANGUAGES_SIZE = 26, APART = 40;

// Draws the background of a guest's login button, which is brighter while the pointer is over it.
void markLoginBox(const Ref<Display>& ground, const Rect& size, bool isMarked) {
    ground->clearDrawing();
    ground->drawRoundRect(
        size, 4,
        {.fill = HeaderButton::selectedBarButtonColor, .opacity = isMarked ? 0.6 : 0.15, .line = BRASS});
}

Text shownDate(const Text& date) { return UtilityFunctions::formatStamp(TextIDs::DateInFigures, date); }

} // namespace

void TopLine::build(double width, const Links& givenLinks) {
    lineWidth = width;
    links = givenLinks;
    createLoginBar(createVersionLine());
}

// Adds the date of the game's version, and a button if there is an update and a page that offers it. Returns
// the right edge of what it has added.
double TopLine::createVersionLine() {
    auto small = font(TextLibrary::SMALL, BRASS, HeaderButton::textOpacity);
    const Text words =
        TextIDs::getText(TextIDs::LastUpdated) + " " + shownDate(TalvenorVersion::getLocalVersionText());
    small->print(Ref<Display>(this), words, MARGIN, (height() - small->lineHeight()) / 2);
    const double end = MARGIN + small->getTextBoundaries(words).width;
    if (!TalvenorVersion::isThereAnUpdate() || TalvenorVersion::getUpdateURL().empty()) return end;
    auto data = buttonData(TextIDs::getText(TextIDs::UpdateAvailable), 200, height() - 6,
                           HeaderButton::buttonSubUIInactive, HeaderButton::buttonSubUIActive,
                           {this, &TopLine::openUpdatePage});
    data.toolTipData.ToolTipText =
        TextIDs::getText(TextIDs::NewUpdate) + " " +
        (TalvenorVersion::VersionDictionary.empty() ? TextIDs::getText(TextIDs::Unknown)
                                                    : shownDate(TalvenorVersion::getLiveDateText()));
    data.toolTipData.ToolTipPosition = ToolTipData::BOTTOM;
    auto update = make<Button>(data);
    update->moveTo(end + MARGIN, 3);
    addChild(update);
    return update->x() + update->width();
}

void TopLine::openUpdatePage() { System::openAddress(TalvenorVersion::getUpdateURL()); }

Ref<Display> TopLine::createLoginBox() {
    auto text = font(TextLibrary::NORMAL, GOLD);
    const Text words = TextIDs::getText(TextIDs::Login);
    const Rect size{0, 0, text->getTextBoundaries(words).width + 2 * MARGIN, double(text->lineHeight())};
    auto box = make<Display>();
    auto ground = make<Display>();
    box->name = "login";
    box->addChild(ground);
    text->print(box, words, MARGIN, 0);
    markLoginBox(ground, size, false);
    box->on("click", links.login);
    if (Global::isMobile) return box;
    showButtonCursor(box);
    box->on("enter", {&markLoginBox, ground, size, true});
    box->on("leave", {&markLoginBox, ground, size, false});
    return box;
}

// Adds the player's name, or a greeting for a guest, and the links at the right end of the line. `left` is
// where the free part of the line begins. A long name is shortened to fit into this part.
void TopLine::createLoginBar(double left) {
    loginBar = make<Display>();
    auto text = font(TextLibrary::NORMAL);
    double x = 0;
    auto addText = [&](const Text& words) {
        text->print(loginBar, words, x, 0);
        x += text->getTextBoundaries(words).width;
    };
    auto addLink = [&](const Text& words, const Callback& onClick) {
        auto link = make<URL>(words, onClick, GOLD);
        link->name = words;
        link->setX(x);
        loginBar->addChild(link);
        x += link->width();
    };
    if (LocalStorage::getIsTemp()) {
        addText(TextIDs::getText(TextIDs::HelloGuest) + "  ");
        auto login = createLoginBox();
        login->setX(x);
        loginBar->addChild(login);
        x += login->width() + 2 * MARGIN;
        addLink(TextIDs::getText(TextIDs::NewUser), links.signUp);
    } else {
        addText(TextIDs::getText(TextIDs::YouAreLoggedInAs) + ": ");
        const Text logout = TextIDs::getText(TextIDs::Logout), between = Fingertip::isTouch ? "" : " : ";
        const double room = lineWidth - left - LANGUAGES_SIZE - x -
                            text->getTextBoundaries(" : " + logout).width - APART - 3 * MARGIN;
        addLink(shortened(Global::currentUser ? Global::currentUser->Username : "", text, room),
                links.profile);
        addText(between);
        if (Fingertip::isTouch) x += APART; // so that a finger that misses the profile doesn't hit Logout
        addLink(logout, {&Global::logoutUser});
    }
    loginBar->moveTo(lineWidth - x - MARGIN, (height() - text->lineHeight()) / 2);
    addChild(loginBar);
    createLanguageButton();
}

void TopLine::createLanguageButton() {
    auto languages = make<Button>(buttonData("", LANGUAGES_SIZE, LANGUAGES_SIZE, "multiLingual_Inactive.png",
                                             "multiLingual_Active.png", links.languages));
    languages->name = "languages";
    languages->moveTo(loginBar->x() - LANGUAGES_SIZE - MARGIN, (height() - LANGUAGES_SIZE) / 2);
    addChild(languages);
}
