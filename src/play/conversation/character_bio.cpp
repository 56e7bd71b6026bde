/*
 * Lays out and draws a panel about a person of the story or about the played sleuth, and lets the
 * player swap the played sleuth. bounds() turns the size into three boxes, which the drawing
 * methods share, and then calls createInterface(). Each change of view or sleuth goes through
 * createInterface() again, which starts from an empty panel and reads the played sleuth afresh.
 * drawBody() has to come first there: it clears the panel, and drawProfile() later finds the name
 * and the close button among its children.
 */
#include "play/conversation/character_bio.h"

#include "case/model/person.h"
#include "core/report.h"
#include "platform/fingertip.h"
#include "play/conversation/texts.h"
#include "play/map/game_map.h"
#include "play/ui/entity_kinds.h"
#include "play/ui/play_ui.h"
#include "script/commands.h"
#include "sleuths/model/sleuth_instance.h"
#include "sleuths/ui/attribute_display.h"
#include "text/common_texts.h"
#include "ui/controls/cursor_control.h"
#include "ui/controls/server_picture.h"

using namespace PlayUI;

namespace {

constexpr double SPACE = 10;
constexpr int WELL = 0x12181F, CREAM = 0xFFE9C9;

Text portraitOf(const Text& sleuthID) { return Sleuth::getSleuthPortrait(Sleuth::getSleuthByID(sleuthID)); }

Ref<Display> outlinedPicture(const Text& path, double side) {
    auto square = make<Display>();
    square->drawRect({0, 0, side, side}, {.fill = 0, .opacity = 0.3, .line = DULL_BRASS});
    square->addChild(make<ServerPicture>(path, side, side));
    return square;
}

// Locked members stay in the list: tile() shows them, but covers them and takes no clicks.
std::vector<Ref<SleuthInstance>> otherMembers() {
    auto members = Global::getGameSleuths();
    std::erase_if(members, [](const auto& member) {
        return member->isHidden || member->sleuthId == Global::sleuthToPlayAs->sleuthId;
    });
    return members;
}

} // namespace

void CharacterBio::build(const Text& shownPersonID) {
    personID = shownPersonID;
    GameMap::hideLocationModuleUnder(*this);
    // This happens once here rather than in createInterface(), which runs again whenever the panel
    // gets a new size.
    if (auto person = Person::GetPersonbyPersonID(personID))
        LuaScriptUtility::revealLinks(person->textEntityDescription);
}

void CharacterBio::bounds(double width, double height) {
    sizeWidth = std::round(width);
    sizeHeight = std::round(height);
    // Make the header high enough for a finger: the player touches the pictures in it to switch to another
    // sleuth.
    const double line = 2 * frameThickness();
    // The frame's lines are taken off before the widening and added again afterwards.
    // drawProfile() makes its pictures lower than the header by the same amount, so their side is
    // exactly the widened height.
    header = {2, 2, sizeWidth - 4, Fingertip::widened(std::round(0.15 * sizeHeight) - 2 - line) + line};
    // Keep the portrait small enough that the button fits below it, even in a wide and low window.
    const double side =
        std::round(std::min(0.25 * sizeWidth, (sizeHeight - header.bottom() - 2 * SPACE) / 1.25));
    // The divisor 1.25 is the portrait itself plus drawSwitch()'s gap of 0.05 and button of 0.2.
    // If 420 remain below the header, the side is at most 400 / 1.25 = 320, and gap and button
    // take the other 80.
    pictureFrame = {SPACE, header.bottom() + SPACE, side, side};
    const double left = pictureFrame.right() + SPACE;
    contentBox = {left, pictureFrame.y, sizeWidth - SPACE - left, sizeHeight - SPACE - pictureFrame.y};
    createInterface();
}

void CharacterBio::createInterface() {
    guarded("UI.CharacterBio", "createInterface", [&] {
        if (personID.isSet()) {
            const auto person = Person::GetPersonbyPersonID(personID);
            drawBody(person->shownName(),
                     EntityKinds::pathOrStandIn(TextEntity::PERSON, person->graphicFilePath));
            put(*this,
                printedWithLinks(person->textEntityDescription, font(TextLibrary::NORMAL, CREAM),
                                 0.9 * contentBox.width),
                contentBox.x + SPACE, contentBox.y + SPACE);
            // A panel about a person ends here, so it has neither the switch button nor the party.
            return;
        }
        const Text& sleuthID = Global::sleuthToPlayAs->sleuthId;
        drawBody(Sleuth::GetNameByID(sleuthID), portraitOf(sleuthID));
        drawSwitch();
        isProfile ? drawProfile() : drawParty();
    });
}

void CharacterBio::drawBody(const Text& title, const Text& portraitPath) {
    removeChildren();
    clearDrawing();
    drawRect({0, 0, sizeWidth, sizeHeight}, {.fill = SLATE});
    drawRect(header, {.fill = 0});
    drawRect(contentBox, {.fill = WELL});
    addChild(frame(sizeWidth, sizeHeight));
    auto label = printedLine(title, font(TextLibrary::LARGE, 0xFFFFFF, 220.0 / 255), sizeWidth / 2);
    put(*this, label, 2 * SPACE, header.y + std::round((header.height - label->height()) / 2))->name = "name";
    put(*this, outlinedPicture(portraitPath, pictureFrame.width), pictureFrame.x, pictureFrame.y);
    put(*this, closeButton({this, &CharacterBio::closeScreen}),
        sizeWidth - UIThemeController::CloseButtonSize - SPACE, SPACE);
}

// Draws the button below the portrait, which switches between the profile and the party. A sleuth who is
// alone has no such button.
void CharacterBio::drawSwitch() {
    // Only the profile can lack the button. The view of the party keeps it, as the way back.
    if (isProfile && otherMembers().empty()) return;
    const double side = pictureFrame.width;
    auto button = textButton(TextIDs::getText(isProfile ? TextIDs::SwitchParty : TextIDs::Profile),
                             std::round(0.9 * side), std::round(0.2 * side),
                             {this, &CharacterBio::switchView, !isProfile});
    put(*this, button, pictureFrame.x + std::round(0.05 * side),
        pictureFrame.bottom() + std::round(0.05 * side))
        ->name = isProfile ? "switchPartyButton" : "profileButton";
}

void CharacterBio::drawProfile() {
    const SleuthInstance& played = *Global::sleuthToPlayAs;
    auto profession = printedLine(TextIDs::getText(TextIDs::Profession) + ": " + played.professionName,
                                  font(TextLibrary::LARGE, CREAM), contentBox.width - 2 * SPACE);
    profession->setShadows({{.distance = 1, .angle = 45, .opacity = 0.6}});
    const double top = bottomOf(put(*this, profession, contentBox.x + SPACE, contentBox.y + SPACE)) + SPACE;

    // Lay out the attributes in as many columns as they need, so that the rows don't become too low to read.
    const double rowWidth = std::max(contentBox.width / 3, 150.0);
    // The bounds of the clamp are in order even in a narrow panel: `rowWidth` is at least 150, so
    // the upper bound is at least 37.5, above the lower one of 24.
    AttributeGridOptions options{.width = rowWidth,
                                 .height = std::round(std::clamp(contentBox.height / 10, 24.0, rowWidth / 4)),
                                 .gapX = SPACE,
                                 .gapY = 2};
    const auto values = sortedByID(played.attributeDictionary.all());
    const int rows = std::max(1, int((contentBox.bottom() - top) / (options.height + options.gapY)));
    // Rounds up, so that a remainder gets its own column: 10 attributes in 7 rows need (10 + 6) /
    // 7 = 2 columns. The minimum of 1, here and for the rows, prevents a division by zero, even if
    // there are no attributes.
    options.columns = std::max(1, (int(values.size()) + rows - 1) / rows);
    // Each column takes its width and one gap. In a box 500 wide, 4 columns can be 490 / 4 - 10 =
    // 112.5 wide at most.
    options.width = std::min(options.width, (contentBox.width - SPACE) / options.columns - SPACE);
    put(*this, attributeGrid(values, options), contentBox.x + SPACE, top);

    const double side = std::round(header.height - 2 * frameThickness());
    // The pictures begin above the content box, or further right if the name is so long that it
    // would run into them.
    double x = std::max(contentBox.x, rightOf(childNamed("name")) + SPACE);
    for (const auto& member : otherMembers()) {
        // Leave out the members who don't fit into the header: the view of the party shows everyone.
        if (x + side > childNamed("closeButton")->x()) break;
        put(*this, tile(*member, side), x, header.y + std::round((header.height - side) / 2));
        x += side + SPACE;
    }
}

// Draws the other members of the party: four in the first row, and all others in the second.
void CharacterBio::drawParty() {
    constexpr int FIRST_ROW = 4;
    const auto members = otherMembers();
    // The longer row decides the size, so both rows have equal tiles. With 10 members, the second
    // row holds 6, and in a box 500 wide a tile's side is at most 490 / 6 - 10, rounded down to
    // 71. With up to 8 members, the first row's 4 places count, even if some are empty.
    const int longestRow = std::max(FIRST_ROW, int(members.size()) - FIRST_ROW);
    const double side =
        std::floor(std::min(0.35 * contentBox.height, (contentBox.width - SPACE) / longestRow - SPACE));
    const auto nameFont = font(TextLibrary::SMALL, CREAM);
    for (int i = 0; i < int(members.size()); ++i) {
        const bool isBelow = i >= FIRST_ROW;
        const double x = contentBox.x + SPACE + (isBelow ? i - FIRST_ROW : i) * (side + SPACE);
        // The 30 below the first row leave room for its names, which begin 5 below the tiles.
        const double y = contentBox.y + SPACE + (isBelow ? side + 30 : 0);
        const SleuthInstance& member = *members[size_t(i)];
        put(*this, tile(member, side), x, y);
        putInMiddle(*this, printed(member.sleuthName, nameFont, side), {x, y + side + 5, side, 0});
    }
}

Ref<Display> CharacterBio::tile(const SleuthInstance& member, double side) {
    auto square = outlinedPicture(portraitOf(member.sleuthId), side);
    square->name = "sleuth_" + member.sleuthId;
    // A locked member gets a red veil and returns before the click handler is attached, so the
    // player can't switch to this sleuth.
    if (!member.isUnlocked) {
        put(*square, make<Display>(), 0, 0)->drawRect({0, 0, side, side}, {.fill = 0xAD0A0A, .opacity = 0.4});
        return square;
    }
    square->on("click", {this, &CharacterBio::partyMemberClicked, member.sleuthId});
    showButtonCursor(square);
    return square;
}

void CharacterBio::switchView(bool showsProfile) {
    isProfile = showsProfile;
    createInterface();
}

void CharacterBio::partyMemberClicked(const Text& sleuthID) {
    // The swap has to come before switchView(), which draws whoever is played by then. If the
    // party has no such member, the panel just returns to the profile of the current sleuth.
    if (auto member = SleuthInstance::party.first(&SleuthInstance::sleuthId, sleuthID))
        Global::swapGameSleuths(*member);
    switchView(true);
}

void CharacterBio::closeScreen() { removeFromParent(); }
