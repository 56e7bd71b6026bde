#include "play/entities/context/entity_card.h"

#include "analytics/analytic_data.h"
#include "case/model/case_events.h"
#include "case/model/note.h"
#include "core/async_asset_loader.h"
#include "core/utility_functions.h"
#include "platform/fingertip.h"
#include "play/entities/full_description.h"
#include "play/entities/note_tree.h"
#include "play/entities/texts.h"
#include "play/ui/entity_kinds.h"
#include "play/ui/play_ui.h"
#include "play/ui/story_pages.h"
#include "script/commands.h"
#include "ui/controls/server_picture.h"

using namespace PlayUI;

namespace {

using Panel = ContextualDynamicControl;
constexpr double GAP = 10;

// Returns the entity's original name, even if a script has given the entity another look with another name.
Text nameOf(int kind, const Text& id) {
    const auto entity = TextEntity::getEntity(kind, id);
    return entity ? entity->name() : EntityKinds::nameOf(kind, id);
}

// Returns the path of the picture for the card. Unset if there is none.
Text pictureOf(int kind, const Text& id) {
    if (auto event = CaseEvents::getEventById(id); event && kind == TextEntity::EVENT)
        return event->graphicName.empty() || event->graphicName == EntityKinds::NO_PICTURE
                   ? Text()
                   : event->graphicName;
    return EntityKinds::largePictureOf(kind, id);
}

// Returns the entity's description: with links for clues and notes, without links for everything else.
Text descriptionOf(int kind, const Text& id) {
    if (auto note = Note::getNoteById(id); note && kind == TextEntity::NOTES)
        return note->textEntityDescription;
    const auto entity = TextEntity::getEntity(kind, id);
    if (!entity) return kind == TextEntity::HELP ? EntityKinds::descriptionOf(kind, id).plain : Text();
    return kind == TextEntity::CLUE ? entity->textEntityDescription : entity->shownDescription();
}

} // namespace

// Returns whether the panel has room for the card. Only the card of a note doesn't fit into the compact
// panel.
bool EntityCard::hasCard() const { return kind() != TextEntity::NOTES || isFull(); }

void EntityCard::draw() {
    if (!hasCard()) return;
    Panel::history.add(kind(), id());
    const double left = addHistoryAndBadge();
    addName(left, addActions());
    if (hintedNoteID.isSet()) drawHintBox();

    const Text path = pictureOf(kind(), id());
    if (!path.isSet()) return addDescription({});
    // Add the description only when the picture is loaded, because the description begins where the picture
    // ends. If the panel is drawn again before that, `holder` is removed, and its picture is ignored.
    const Point box{0.4 * panel->size.x, 0.5 * panel->size.y};
    auto holder = put(*this, make<Display>(), isFull() ? (panel->size.x - box.x) / 2 : GAP,
                      panel->topBarHeight() + GAP);
    holder->addChild(
        AsyncAssetLoader::fastLoadAsset(path, box.x, box.y, {this, &EntityCard::imgLoaded, holder, path}));
}

Text EntityCard::text() const {
    const Text own = descriptionOf(kind(), id());
    return isFull() ? fullDescription(kind(), id(), own, DescribedIn::card) : own;
}

void EntityCard::opened() {
    if (!hasCard()) return Panel::closeContextDynamicControl();
    LuaScriptUtility::revealLinks(text());
    if (kind() == TextEntity::NOTES) LuaScriptUtility::revealLinks(NoteTree::textOf(id()));
    openScreenOfPlace();
}

// --- the top bar ---

Ref<TextFont> EntityCard::titleFont() const {
    return typewriterFont(isFull() ? TextLibrary::LARGE : TextLibrary::NORMAL, EntityKinds::inkOf(kind()));
}

Ref<Display> EntityCard::putInBar(const Ref<Display>& display, double x) {
    return put(*this, display, std::round(x), std::round((panel->topBarHeight() - display->height()) / 2));
}

// Adds the buttons for back and forward, and the badge "New!", if the card has them. Returns where the name
// can begin.
double EntityCard::addHistoryAndBadge() {
    double x = GAP;
    if (isFull() && panel->sequentialClues.empty())
        for (int direction : {EntityHistory::BACK, EntityHistory::FORWARD})
            x = rightOf(putInBar(
                    Panel::history.button(direction, {this, &EntityCard::historyClicked, direction}), x)) +
                GAP;
    if (!panel->newEntityDisplay) return x;
    // Draw a light background behind the badge's black letters, because the bar can be dark.
    auto badge = make<Display>();
    badge->name = "newBadge";
    auto word = put(*badge, printed(TextIDs::getText(TextIDs::NewC) + "!", TextLibrary::font()), 5, 2);
    badge->drawRoundRect({0, 0, word->width() + 10, word->height() + 4}, 4, {.fill = 0xFFCB00});
    return rightOf(putInBar(badge, x)) + GAP;
}

void EntityCard::addName(double left, double right) {
    constexpr double SQUEEZE = 0.85;
    const double budget = (right - GAP - left) / SQUEEZE;
    auto title = printedLine(nameOf(kind(), id()), titleFont(), budget);
    title->name = "title";
    title->setScale(SQUEEZE, 1);
    putInBar(title, left);
}

void EntityCard::historyClicked(int direction) {
    if (!Panel::history.go(direction)) return;
    panel->entityType = Panel::history.at()->kind;
    panel->entityToDisplay = Panel::history.at()->id;
    panel->newEntityDisplay = false;
    panel->drawAgain();
    opened();
}

// --- picture and description ---

void EntityCard::imgLoaded(Display* holder, const Text& path, const Ref<Picture>& loaded) {
    if (path != pictureOf(kind(), id())) { // a script has changed the entity's look while the picture loaded
        removeChildren();
        return draw();
    }
    const Point size = panel->size;
    const double top = panel->topBarHeight();
    UtilityFunctions::scaleImage(loaded, 0.4 * size.x, 0.5 * size.y);
    if (kind() == TextEntity::LOCATIONTYPE) loaded->setSize(96, 96);
    holder->removeChildren();
    holder->addChild(loaded);
    holder->name = "picture";
    holder->moveTo(std::round(isFull() ? (size.x - loaded->width()) / 2 : GAP),
                   std::round(top + (isFull() ? GAP : (size.y - top - loaded->height()) / 2)));
    holder->on("enter", {this, &EntityCard::onImageHover, path, holder});
    addDescription(holder->measuredInParent());
    // A finger enters the picture only when it taps. So add the buttons now, or the first tap would do
    // nothing.
    if (Fingertip::isTouch) onImageHover(path, holder);
}

void EntityCard::onImageHover(const Text& path, Display* picture) {
    if (picture->children().size() > 1) return;
    auto buttons = buttonsOverPicture(kind(), id(), path, {picture->width(), picture->height()});
    // While the menus in the corners of the screen are switched off, `buttons` is empty. Don't add it then:
    // once it is added, this function does nothing when the mouse enters the picture again.
    if (!buttons->children().empty()) picture->addChild(buttons);
}

void EntityCard::addDescription(const std::optional<Rect>& picture) {
    const Text words = text();
    if (!words.isSet() || words == "Default Text") return;

    const Point size = panel->size;
    const auto relations = childNamed("relationsButton");
    Rect area;
    if (isFull()) {
        area.width = (picture ? 0.96 : 0.85) * size.x;
        area.x = (size.x - area.width) / 2;
        area.y = std::max(picture ? picture->bottom() : panel->topBarHeight(),
                          relations ? bottomOf(relations) : 0) +
                 GAP;
        area.height = 0.97 * size.y - area.y;
    } else {
        area.x = (picture ? picture->right() : 0) + GAP;
        area.y = panel->topBarHeight() + 2;
        area.width = 0.96 * (relations ? relations->x() : size.x) - area.x;
        area.height = std::min(0.7 * size.y, size.y - area.y - 2);
    }
    area = {std::round(area.x), std::round(area.y), std::round(area.width), std::round(area.height)};
    if (kind() == TextEntity::NOTES) return addNoteTree(area);

    auto pages = pagesIn(area, "0", words);
    pages->goTo(Panel::history.at()->readUpTo);
    for (const char* turn : {"pageForward", "pageBackward"}) pages->on(turn, {this, &EntityCard::pageTurned});
    addChild(pages);
}

void EntityCard::pageTurned(Event& event) {
    if (auto shown = Panel::history.at())
        shown->readUpTo = as<PagedTextControl>(event.currentTarget)->place();
}

void EntityCard::entityNoteDisplay() {
    using Node = AnalyticsConstants;
    // clang-format off
    constexpr std::pair<int, const AnalyticInput*> nodes[] = {
        {TextEntity::LOCATION, &Node::Dellbrine_Case_Map_Screen_Context_Display_Location_Context_Display_MakeView_Note_for_Location},
        {TextEntity::PERSON, &Node::Dellbrine_Case_Map_Screen_Context_Display_Person_Context_Display_MakeView_Note_on_Person},
        {TextEntity::CLUE, &Node::Dellbrine_Case_Map_Screen_Context_Display_Clue_Context_Display_MakeView_Note_for_Clue},
        {TextEntity::ITEM, &Node::Dellbrine_Case_Map_Screen_Context_Display_Item_Context_Display_MakeView_Note_for_Item},
    };
    // clang-format on
    for (const auto& [noted, node] : nodes)
        if (noted == kind()) sendAnalytics(*node, id(), "CNTXTnote");
    Panel::open(Panel::NOTES, kind(), id());
}
