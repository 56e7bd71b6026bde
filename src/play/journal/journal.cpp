/*
 * Shows the journal's entries in a window with tabs, a list on the left and the chosen entry on
 * the right. `createInterface` draws it from top to bottom, because each part takes its place from
 * the one above: `addTopBar` sets `tabsTop`, `addTabs` sets `tabsBottom`, and `selectTab` needs
 * both the tabs and `tabsBottom`. A click on a tab moves the mark and replaces the lower half, and
 * a click on a line replaces only the contents of the detail box. The selected tab and entry are
 * kept in fields, so that a redraw can restore them.
 */
#include "play/journal/journal.h"

#include "case/model/texts.h"
#include "core/global.h"
#include "core/report.h"
#include "core/utility_functions.h"
#include "play/journal/texts.h"
#include "play/map/game_map.h"
#include "play/menus/main_overlay_dynamic.h"
#include "play/ui/entity_kinds.h"
#include "play/ui/framed_panel.h"
#include "play/ui/texts.h"
#include "script/game_time.h"
#include "text/common_texts.h"
#include "text/texts.h"
#include "text/time_of_day.h"
#include "ui/controls/cursor_control.h"
#include "ui/controls/scrolled_list.h"
#include "ui/controls/server_picture.h"
#include "ui/store/redraw.h"

using namespace PlayUI;

namespace {

using Kind = TextEntity;
using Theme = UIThemeController;

constexpr auto REPORTER = "UI.Journal";
constexpr int ALL = 0;
constexpr double MARGIN = 20, GAP = 10, ROW_HEIGHT = 50, ROW_GAP = 2;

// The journal's colours, which are the same in every theme.
constexpr int COVER = 0x161D25, CHOSEN_TAB = 0x1B5561, PAPER = 0xFDF8EA;
constexpr Paint PAGE{.fill = PAPER, .line = DULL_BRASS};

// A tab lists the entities of `kind` and also those of `alsoLists`. If a tab has no second kind,
// both fields are the same. `picture` points to a member of the theme, so the picture is looked up
// in the theme each time the tabs are drawn.
constexpr struct Tab {
    int kind, alsoLists;
    TextID title;
    Text Theme::*picture;
} tabs[] = {
    {ALL, ALL, TextIDs::All, &Theme::notesImage},
    {Kind::PERSON, Kind::PERSONRELATION, TextIDs::Person, &Theme::peopleImage},
    {Kind::LOCATION, Kind::NEIGHBOURHOOD, TextIDs::Location, &Theme::directoryImage},
    {Kind::CLUE, Kind::CLUE, TextIDs::Clue, &Theme::cluesImage},
    {Kind::EVENT, Kind::EVENT, TextIDs::Event, &Theme::eventImage},
    {Kind::ITEM, Kind::TOPIC, TextIDs::Item, &Theme::inventoryImage},
};

Text nameOfTab(int kind) { return "journalTab" + textOf(kind); }

// Returns whether the selected tab lists entities of this kind. The tab ALL lists everything that the other
// tabs list.
bool isListed(int kind, int selected) {
    // ALL itself is skipped, because it stands for no kind of entity. An entry whose kind is in no
    // other tab is therefore missing from ALL, too, so a new kind needs a place in the table.
    return std::ranges::any_of(tabs, [&](const Tab& tab) {
        return tab.kind != ALL && (selected == ALL || selected == tab.kind) &&
               (kind == tab.kind || kind == tab.alsoLists);
    });
}

Text nameOf(const JournalEntry& entry) {
    if (entry.entityType == Kind::PERSONRELATION) return EntityKinds::peopleOfRelation(entry.entityID, " & ");
    return EntityWithLooks::shownNameOf(TextEntity::getEntity(entry.entityType, entry.entityID));
}

Ref<TextFont> nameFont(int kind) {
    return font(TextLibrary::NORMAL, kind == Kind::LOCATION ? 0x4778CC : EntityKinds::colourOf(kind));
}

Text headerOf(const Text& timeStamp) {
    const Text month = cut(timeStamp, 5, 7), name = GameTime::monthName(numberOf(month));
    // If there is no name for the month, the header shows the month as it stands in the stamp.
    return UtilityFunctions::formatStamp(TextIDs::JournalTime, timeStamp, name.empty() ? month : name);
}

// Returns a coloured row with a text, which is wrapped and vertically centred.
Ref<Display> row(const Text& words, const Ref<TextFont>& wordsFont, double width, double leastHeight,
                 int colour) {
    auto line = make<Display>();
    auto text = printed(words, wordsFont, width - 2 * GAP - Scrollbar::SCROLLBAR_WIDTH / 2);
    // A long text makes the row higher: with a least height of 50, a text 70 high gives a row of
    // 72.
    const double height = std::max(leastHeight, text->height() + 2);
    line->drawRect({0, 0, width, height}, {.fill = colour});
    put(*line, text, GAP, std::round((height - text->height()) / 2));
    return line;
}

void makeClickable(const Ref<Display>& display, const Text& name, const Callback& onClick) {
    display->name = name;
    display->on("click", onClick);
    showButtonCursor(display);
}

} // namespace

void Journal::build() {
    name = MainOverlayDynamic::JOURNAL;
    GameMap::hideLocationModuleUnder(*this);
    Global::stage->on("resize", {this, &Journal::resized});
    createInterface();
}

// Redraws the journal for a new size of the window. The selected tab and line stay selected.
void Journal::resized() {
    redrawKeepingInputs(*this, [&] { createInterface(); });
}

void Journal::createInterface() {
    const double width = Global::stage->stageWidth, height = Global::stage->stageHeight;
    size = {0, 0, std::round(0.7 * width), std::round(0.8 * height)};
    guarded(REPORTER, "createInterface", [&] {
        removeChildren();
        auto cover = make<FramedPanel>(size.width, size.height, Ground{.colour = COVER});
        cover->castShadow();
        panel = put(*this, cover, std::round((width - size.width) / 2),
                    std::round((height - size.height) / 2) - 20);
        addTopBar();
        addTabs();
        // Kept here because `selectTab` below clears `selectedEntry`. The detail can only be shown
        // after `selectTab` has built the box for it.
        const auto entry = selectedEntry;
        selectTab(selectedTab);
        if (entry) showDetail(entry);
    });
}

void Journal::addTopBar() {
    const double line = frameThickness(), height = Theme::CloseButtonSize;
    put(*panel,
        row(TextIDs::getText(TextIDs::Journal), font(TextLibrary::NORMAL, IVORY), size.width - 2 * line,
            height, NIGHT),
        line, line);
    put(*panel, closeButton({this, &Journal::close}), size.width - line - height, line);
    tabsTop = line + height;
}

void Journal::addTabs() {
    const double line = frameThickness(), side = (size.width - 2 * line) / double(std::size(tabs));
    const bool isSmall = size.width < 800;
    const auto titleFont = font(TextLibrary::NORMAL, OLD_PAPER);
    // Don't let the tabs get too high, or a wide and low journal would have no room for its list.
    const double height = std::round(std::min(side, 0.27 * size.height));
    const double titleTop = height - (isSmall ? 0.1 * height : 5) - titleFont->lineHeight();
    const double pictureSize = std::min(isSmall ? 64.0 : 128.0, titleTop - 6);
    for (int place = 0; const Tab& tab : tabs) {
        auto box = put(*panel, make<Display>(), line + side * place++, tabsTop);
        box->drawRect({0, 0, side, height}, {.fill = COVER, .line = DULL_BRASS});
        // Lies under the picture and the title, as it is added first. `selectTab` finds it by its
        // name and shows it only in the selected tab.
        auto mark = put(*box, make<Display>(), 0, 0);
        mark->name = "chosen";
        mark->drawRect({1, 1, side - 2, height - 2}, {.fill = CHOSEN_TAB});
        putInMiddle(*box,
                    make<ServerPicture>(theme().*tab.picture, pictureSize, pictureSize,
                                        ServerPicture::Meanwhile::nothing),
                    {0, 2, side, titleTop});
        putInMiddle(*box, printedLine(TextIDs::getText(tab.title), titleFont, side - 4),
                    {0, titleTop, side, 0});
        makeClickable(box, nameOfTab(tab.kind), {this, &Journal::selectTab, tab.kind});
    }
    tabsBottom = tabsTop + height;
}

void Journal::selectTab(int tab) {
    selectedTab = tab;
    selectedEntry = nullptr;
    guarded(REPORTER, "createLowerHalf", [&] {
        for (const Tab& each : tabs)
            panel->childNamed(nameOfTab(each.kind))->childNamed("chosen")->setVisible(each.kind == tab);
        if (lowerHalf) lowerHalf->removeFromParent();
        lowerHalf = put(*panel, make<Display>(), 0, tabsBottom + MARGIN);
        const double width = std::round(size.width / 2) - 2 * MARGIN;
        // The height of the tabs cancels out here: the lower half starts MARGIN below
        // `tabsBottom`, so the box ends at 0.9 of the panel's height plus MARGIN and the frame.
        // With a height of 800 and a frame of 3, that is 743.
        detailBox = {0, 0, width, std::round(0.9 * size.height) - (tabsBottom - frameThickness())};
        detail = put(*lowerHalf, make<Display>(), size.width - MARGIN - width, 0);
        detail->name = "journalDetail";
        // Drawn on `detail` itself and not as a child, so the page remains when `showDetail`
        // removes the children.
        detail->drawRect(detailBox, PAGE);
        addLines(tab, {MARGIN, 0, width, detailBox.height});
    });
}

void Journal::addLines(int tab, const Rect& box) {
    lowerHalf->drawRect(box, {.fill = OLD_PAPER, .line = DULL_BRASS});
    const Rect room = box.grown(-ROW_GAP);
    auto list =
        put(*lowerHalf, make<ScrolledList>(room.width, room.height, ScrolledList::Direction::down, ROW_GAP),
            room.x, room.y);
    list->name = "journalLines";
    Text lastHeader;
    for (const auto& entry : JournalEntry::journalEntriesDictionary) {
        if (!isListed(entry->entityType, tab)) continue;
        // Starts a new group when the header changes from one listed entry to the next. Entries
        // that the tab leaves out don't count, so no header stands without a line below it. The
        // groups rely on the order of the dictionary: if months alternated, their headers would
        // repeat.
        if (const Text header = headerOf(entry->timeStamp); header != lastHeader) {
            list->addRow(row(header, TextLibrary::font(), room.width, ROW_HEIGHT, OLD_PAPER));
            lastHeader = header;
        }
        auto line = row(nameOf(*entry), nameFont(entry->entityType), room.width, ROW_HEIGHT, PAPER);
        makeClickable(line, "journalLine" + entry->journalEntryID, {this, &Journal::showDetail, entry});
        list->addRow(line);
    }
}

void Journal::showDetail(const Ref<JournalEntry>& entry) {
    selectedEntry = entry;
    guarded(REPORTER, "showDetail", [&] {
        const int kind = entry->entityType;
        detail->removeChildren();
        auto nameBar = row(nameOf(*entry), nameFont(kind), detailBox.width - 3,
                           std::max(30.0, std::round(0.1 * detailBox.height)), OLD_PAPER);
        double y = bottomOf(put(*detail, nameBar, 1.5, 1.5)) + GAP;

        auto date =
            printed(TextIDs::getText(TextIDs::DateDiscovered) + ": " +
                        UtilityFunctions::formatStamp(TextIDs::JournalTimeInFigures, entry->timeStamp),
                    TextLibrary::font(), detailBox.width - 2 * GAP);
        auto link = printed(TextIDs::getText(TextIDs::MoreInformation), font(TextLibrary::NORMAL, 0x1B5561));
        link->mouseEnabled = true;
        // The unseen rectangle makes the clickable area GAP / 2 larger than the words on each
        // side.
        link->drawRect(link->measured().grown(GAP / 2), UNSEEN);
        makeClickable(link, "moreInformation", {&EntityKinds::open, kind, entry->entityID});

        const Text path = EntityKinds::largePictureOf(kind, entry->entityID);
        if (path.isSet() && kind != Kind::CLUE) {
            // The room that remains below the name once the date, the link and their gaps are set
            // aside. With a box 400 wide and 600 high, y at 80, and a date and a link 20 high
            // each, left is 460, and the side becomes the smallest of 360, 460 and 380.
            const double left = detailBox.height - y - date->height() - link->height() - 2 * GAP;
            const double side =
                std::round(std::min({0.6 * detailBox.height, left, detailBox.width - 2 * GAP}));
            auto picture = put(*detail, make<ServerPicture>(path, side, side), GAP, y);
            picture->addButtonsOf(kind, entry->entityID);
            picture->drawRect({0, 0, side, side}, {.line = DULL_BRASS});
            y += side + GAP;
        }
        // The inner `put` places the date, and the outer one puts the link below it. Without a
        // picture, y is still just below the name, so both move up.
        put(*detail, link, GAP, bottomOf(put(*detail, date, GAP, y)) + GAP);
    });
}

void Journal::close() { removeFromParent(); }
