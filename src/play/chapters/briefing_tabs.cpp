// Draws the three tabs of the briefing: the chapters so far, what the sleuth knows from the start, and the
// items that the sleuth carries.
#include "case/model/introduction_entity.h"
#include "case/model/item.h"
#include "case/state/carrying.h"
#include "case/state/chapter_instance.h"
#include "case/state/item_instance.h"
#include "core/report.h"
#include "play/chapters/briefing_screen.h"
#include "play/chapters/texts.h"
#include "play/entities/entity_list.h"
#include "play/ui/entity_kinds.h"
#include "play/ui/texts.h"
#include "script/commands.h"
#include "script/switches.h"
#include "sleuths/model/sleuth_instance.h"
#include "text/common_texts.h"
#include "ui/controls/cursor_control.h"
#include "ui/controls/scrolled_list.h"
#include "ui/controls/server_picture.h"
#include "ui/services/paged_text_control.h"

using namespace PlayUI;
using Switches::briefing;

namespace {

constexpr Shadow DETAIL_SHADOW{.distance = 1, .angle = 45, .opacity = 0.6};

// The kinds whose details `displayStoryEntity` looks up. Another kind gets an empty box, except a
// relation between persons, which gets none.
constexpr int DETAILED_KINDS[] = {TextEntity::LOCATION,      TextEntity::PERSON,      TextEntity::ITEM,
                                  TextEntity::TOPIC,         TextEntity::CLUE,        TextEntity::EVENT,
                                  TextEntity::NEIGHBOURHOOD, TextEntity::LOCATIONTYPE};

// Being carried is not enough: the item must also be known to the sleuths and be in the world, so
// a carried item that is hidden is left out. The list is collected anew at each call, because
// scripts and chapters can change all of this during a play.
std::vector<Ref<Item>> carriedItems() {
    std::vector<Ref<Item>> items;
    for (const auto& row : ItemInstance::itemInstanceDictionary)
        if (Carrying::isCarried(row->itemid) && row->knownToSleuths && row->ishidden == Item::IS_IN_WORLD)
            items.push_back(Item::getItemById(row->itemid));
    return items;
}

bool hasStartingEntities() {
    return bool(IntroductionEntity::IntroductionEntitiesDictionary.first(
        &IntroductionEntity::IntroductionID, Global::sleuthToPlayAs->introductionID));
}
bool hasInventory() { return !carriedItems().empty(); }
// Before the player clicks Start, there is no list, even if a script has already begun a chapter.
bool hasChapterList() { return !briefing.beginningOfStory && !ChapterInstance::chapterInstanceDict.empty(); }
bool needsInfoTab() {
    // The briefing opens with the info tab, which shows the story's introduction. This tab needs a button
    // only if the briefing also has another tab or a list of the chapters.
    const bool hasOtherTabs = hasStartingEntities() || hasInventory();
    return hasOtherTabs || hasChapterList();
}

using Theme = UIThemeController;

// Adding a tab takes a row here, a value in `Tab` and a line in `placeholdersAndContentInit`. The
// order of the rows doesn't matter, since the value of `tab` decides the place of the button.
constexpr struct {
    BriefingScreen::Tab tab;
    const char* name;
    // Pointers to members, so that the pictures are taken from the theme at the time of drawing.
    Text Theme::*picture;
    Text Theme::*hoverPicture;
    TextID toolTip;
    // Asked at each drawing, because the answer can change during a play.
    bool (*isNeeded)();
} tabs[] = {
    {BriefingScreen::CHAPTER_INFO, "info", &Theme::briefingChapterButtonInactive,
     &Theme::briefingChapterButtonActive, TextIDs::ChapterIntrosOutros, needsInfoTab},
    {BriefingScreen::STORY_ENTITIES, "entities", &Theme::briefingEntityButtonInactive,
     &Theme::briefingEntityButtonActive, TextIDs::StartingInformation, hasStartingEntities},
    {BriefingScreen::STARTING_INVENTORY, "inv", &Theme::inventoryImage, &Theme::inventoryImageActive,
     TextIDs::Inventory, hasInventory},
};

Ref<Display> smallLine(const Text& text) { return printed(text, font(TextLibrary::SMALL, 0xFFFFFF)); }

Ref<Button> smallButton(const TextID& label, double width, const Callback& onClick) {
    return textButton(TextIDs::getText(label), width, 30, onClick, {}, TextLibrary::SMALL);
}

} // namespace

// Draws the tab buttons that are needed. Each button has a fixed place, so a missing one leaves a gap.
void BriefingScreen::drawTabs() {
    auto topBar = put(*sideMenu, make<Display>(), frameThickness(), frameThickness());
    topBar->drawRect({0, 0, tabRoom.width, BUTTON_SIZE}, {.fill = 0});
    for (const auto& row : tabs) {
        if (!row.isNeeded()) continue;
        auto button =
            pictureButton(theme().*row.picture, theme().*row.hoverPicture, BUTTON_SIZE,
                          {this, &BriefingScreen::showTab, row.tab}, {TextIDs::getText(row.toolTip)});
        // The place follows from the tab's value: 0 for the chapters, 64 for the entities and 128
        // for the inventory.
        put(*topBar, button, (row.tab - CHAPTER_INFO) * BUTTON_SIZE, 0)->name = row.name;
    }
}

// --- the tab with the chapters ---

void BriefingScreen::chapterInfoScreen() {
    // The text starts 5% of the frame's height below the bars and takes up to 80% of that height.
    // In a frame 640 high with bars down to 80, it starts at 112 and is 512 high. With bars down
    // to 120, it starts at 152, and only 488 are left.
    const double height = mainFrame->panelHeight, top = std::round(barsBottom + 0.05 * height);
    auto text =
        make<PagedTextControl>(page.textID, page.text, 0.85 * MAX_SIZE, std::min(0.8 * height, height - top));
    put(*mainFrame, text, 0.075 * MAX_SIZE, top)->name = "pagedText";
    if (!hasChapterList()) return;

    auto list = put(*sideMenu, make<ScrolledList>(tabRoom.width, tabRoom.height), tabRoom.x, tabRoom.y);
    list->wheelStep = 10;
    auto head = make<Display>();
    head->drawRect({0, 0, tabRoom.width, 80}, UNSEEN);
    // The unset id makes `read` go back to the story's introduction. The `true` has no effect
    // then, because `pageToRead` looks at `showsIntro` only for a chapter.
    putInMiddle(
        *head,
        smallButton(TextIDs::Introduction, sideMenuWidth() / 2, {this, &BriefingScreen::read, Text(), true}),
        {0, 0, tabRoom.width, 0});
    putInMiddle(*head, smallLine(TextIDs::getText(TextIDs::Chapter)), {0, 38, tabRoom.width, 0});
    putInMiddle(*head, smallLine(TextIDs::getText(TextIDs::Intros) + "/" + TextIDs::getText(TextIDs::Outros)),
                {0, 55, tabRoom.width, 0});
    list->addRow(head);

    auto rows = ChapterInstance::chapterInstanceDict.all();
    // Compares the order as numbers. As texts, "10" would come before "9".
    std::ranges::stable_sort(rows, {}, [](const auto& row) { return numberOf(row->orderID); });
    // The last row gets no button for the outro, so the player can't read the end of the latest
    // chapter ahead of time. With three chapters, the first two have both buttons.
    for (const auto& row : rows)
        list->addRow(chapterRow(row->chapterID, row->orderID, row != rows.back(), tabRoom.width));
}

Ref<Display> BriefingScreen::chapterRow(const Text& chapterID, const Text& number, bool hasOutro,
                                        double width) {
    // The two buttons stand on either side of the middle with a gap of 2. In a row 196 wide, the
    // intro's button goes from 47 to 97 and the outro's from 99 to 149. Without an outro, the
    // first button keeps its place, so the buttons of all rows line up.
    constexpr double BUTTON = 50;
    auto row = make<Display>();
    row->drawRect({0, 0, width, 55}, UNSEEN);
    putInMiddle(*row, smallLine(TextIDs::getText(TextIDs::Chapter) + ": " + number), {0, 0, width, 0});
    put(*row, smallButton(TextIDs::Intro, BUTTON, {this, &BriefingScreen::read, chapterID, true}),
        width / 2 - BUTTON - 1, 20);
    if (hasOutro)
        put(*row, smallButton(TextIDs::Outro, BUTTON, {this, &BriefingScreen::read, chapterID, false}),
            width / 2 + 1, 20);
    return row;
}

// --- the tabs with what is known and what is carried ---

void BriefingScreen::storyEntitiesScreen() {
    const double inset = theme().briefingEntityListPadding, scale = desk->scaleX();
    auto list = put(*sideMenu, make<EntityList>(TextEntity::INTRODUCTION), inset, tabRoom.y);
    list->X = list->Y = 0;
    // On a narrow screen, the whole briefing is scaled down. Show the list in its normal size all the same,
    // or its rows would be too small for a finger.
    list->setScale(1 / scale);
    // The list's own scale cancels that of the desk, so its room has to be given in the list's
    // units. With a desk scale of 0.5, the list is scaled by 2, and a room 200 wide on the desk is
    // passed as 100.
    list->showInformation(scale * (sideMenu->panelWidth - 2 * inset),
                          scale * (sideMenu->panelHeight - tabRoom.y - inset));
}

void BriefingScreen::displayStoryEntity(int kind, const Text& id) {
    // There is no frame to draw on before the first drawing.
    if (!mainFrame) return;
    guarded(REPORTER, "displayStoryEntity", [&] {
        // Removed before the checks below, so that the details of the entity picked before don't
        // stay when the new one has none or isn't found.
        mainFrame->removeChildNamed("placeholder");
        if (kind == TextEntity::PERSONRELATION) return;
        if (!std::ranges::count(DETAILED_KINDS, kind)) return showDetail({kind, "", "0", "", {}});
        if (auto entity = TextEntity::getEntity(kind, id))
            showDetail({kind, entity->name(), entity->ownDescriptionID(), entity->textEntityDescription,
                        kind == TextEntity::CLUE ? Text() : entity->currentEntityGraphic()});
    });
}

void BriefingScreen::startingInventoryScreen() {
    const auto items = carriedItems();
    // The list can be empty although the tab's button is then missing: a change of size draws the
    // chosen tab again, even if the sleuth has lost the last item since.
    const TextID& heading = items.empty() ? TextIDs::InventoryIsEmpty : TextIDs::YourInventory;
    auto title = putInMiddle(*sideMenu, smallLine(TextIDs::getText(heading)),
                             {tabRoom.x, tabRoom.y + 5, tabRoom.width, 0});
    if (items.empty()) return;

    // Sized for two columns. With a side menu 216 wide, a tile is 75, the gap 15 and the left edge
    // 26. The grid is then 180 wide, which holds 75 + 15 + 75 = 165 but no third tile.
    const double side = std::floor(0.35 * sideMenuWidth()), gap = std::floor(0.07 * sideMenuWidth());
    const double left = std::round((sideMenuWidth() - 2 * side - gap) / 2), top = bottomOf(title) + 5;
    auto grid = put(*sideMenu,
                    make<ScrolledList>(tabRoom.right() - left, tabRoom.bottom() - top,
                                       ScrolledList::Direction::down, gap),
                    left, top);
    grid->wheelStep = 10;
    for (const auto& item : items) {
        auto tile = make<ServerPicture>(EntityKinds::pathOrStandIn(TextEntity::ITEM, item->graphicFilePath),
                                        side, side);
        tile->name = item->itemID;
        tile->on("click", {this, &BriefingScreen::itemInfo, item->itemID});
        showButtonCursor(tile);
        grid->addTile(tile, side, side);
    }
    // Shows the first item at once, so the frame isn't empty. This also happens at each redrawing:
    // after a change of size, the first item is shown again, whichever the player had picked.
    itemInfo(items.front()->itemID);
}

void BriefingScreen::itemInfo(const Text& itemID) {
    guarded(REPORTER, "itemInfo", [&] {
        mainFrame->removeChildNamed("placeholder");
        if (auto item = Item::getItemById(itemID))
            showDetail({TextEntity::ITEM, item->shownName(), item->currentEntityDescription(),
                        item->shownDescription(), item->currentEntityGraphic()});
    });
}

// Adds a box without removing an earlier one. The callers must have removed the child named
// "placeholder" first.
void BriefingScreen::showDetail(const Detail& detail) {
    // Stores the new id and compares the old one in a single step. Only the last id is remembered,
    // so opening A, then B, then A again reveals the links of A twice.
    if (std::exchange(detailTextID, detail.textID) != detail.textID)
        LuaScriptUtility::revealLinks(detail.text);
    // In numbers, the box is 720 wide, the gap 20 and the picture 160.
    constexpr double WIDTH = 0.9 * MAX_SIZE, GAP = 0.025 * MAX_SIZE, PICTURE = 0.2 * MAX_SIZE;
    const double height = mainFrame->panelHeight;
    auto box = put(*mainFrame, make<Display>(), 0.05 * MAX_SIZE, std::round(barsBottom + 0.1 * height));
    // `displayStoryEntity` and `itemInfo` find the box by this name. With another name, old boxes
    // would pile up in the frame.
    box->name = "placeholder";
    auto ground = put(*box, make<Display>(), 0, 0);
    ground->drawRect({0, 0, WIDTH, std::round(0.6 * height)}, {.fill = SLATE, .line = DULL_BRASS});
    ground->setShadows({DETAIL_SHADOW});

    // Draw the title on a light strip. The title's colour shows the kind of the entity, and all these colours
    // are made for a light ground.
    const auto titleFont = font(TextLibrary::XLARGE, EntityKinds::colourOf(detail.kind));
    auto strip = put(*box, make<Display>(), GAP, GAP);
    strip->drawRect({0, 0, WIDTH - 2 * GAP, titleFont->lineHeight() + 4.0}, {.fill = 0xF7ECD2});
    put(*strip, printedLine(detail.title, titleFont, WIDTH - 2 * GAP - 20), 10, 2);
    // The strip ends 4 below its line of text, so 16 of the second gap remain between the strip
    // and what follows.
    const double top = 2 * GAP + titleFont->lineHeight();
    const bool hasPicture = !detail.picture.empty() && detail.picture != EntityKinds::NO_PICTURE;
    // The picture is a square unless the box is too low for it. In a frame 400 high, the box is
    // 240 high. With a title line of 30, `top` is 70, and 240 - 70 - 20 = 150 are left for the
    // picture's height.
    if (hasPicture)
        put(*box, make<ServerPicture>(detail.picture, PICTURE, std::min(PICTURE, 0.6 * height - top - GAP)),
            GAP, top);
    // Either way, the text ends at 700, one gap before the right edge of the box: it starts at 200
    // and is 500 wide beside a picture, or starts at 20 and is 680 wide without one.
    put(*box,
        make<PagedTextControl>(detail.textID, detail.text, (hasPicture ? 0.625 : 0.85) * MAX_SIZE,
                               0.45 * height),
        hasPicture ? 2 * GAP + PICTURE : GAP, top);
}
