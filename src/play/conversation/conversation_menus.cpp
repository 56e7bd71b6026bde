// Draws the column at the right of the conversation screen: the buttons for the types of talk, or the list of
// topics or items.
#include "case/model/item.h"
#include "case/state/entity_unlock.h"
#include "core/control_event.h"
#include "play/conversation/conversation_dynamic.h"
#include "play/conversation/texts.h"
#include "play/ui/entity_kinds.h"
#include "play/ui/play_ui.h"
#include "play/ui/texts.h"
#include "text/common_texts.h"
#include "ui/controls/combo_box.h"
#include "ui/controls/list_box.h"
#include "ui/controls/server_picture.h"

#include <span>

using namespace PlayUI;
using namespace TalkRules;

namespace {

constexpr double GAP = 6, DROP_DOWN_HEIGHT = 32;

struct Option {
    TextID label;
    const char* value;
    int kind = TextEntity::NONE; // the filter lists only topics of this kind, or all topics if it is NONE
};
constexpr Option filters[] = {
    {TextIDs::ShowAll, "all"},
    {TextIDs::ShowPeople, "people", TextEntity::PERSON},
    {TextIDs::ShowItems, "items", TextEntity::ITEM},
    {TextIDs::ShowItemTopics, "topics", TextEntity::TOPIC},
    {TextIDs::ShowEvents, "events", TextEntity::EVENT},
    {TextIDs::ShowLocations, "locations", TextEntity::LOCATION},
    {TextIDs::ShowClues, "clues", TextEntity::CLUE},
    {TextIDs::ShowPersonRelations, "relations", TextEntity::PERSONRELATION},
};
constexpr Option itemOrders[] = {
    {TextIDs::Sort, "none"},
    {TextIDs::Name, "name"},
    {TextIDs::DateDiscovered, "dateLocated"},
    {TextIDs::Type, "type"},
};

Ref<Button> buttonIn(const Rect& box, const char* name, const Text& label, const Callback& onClick,
                     const Text& tip = {}) {
    auto button = textButton(label, box.width, box.height, onClick, {tip, ToolTipData::LEFT});
    button->name = name;
    button->moveTo(box.x, box.y);
    return button;
}

// Draws the background and the title of a menu. Returns the lower edge of the title.
double drawMenuGround(Display& parent, const Rect& box, const char* name, const Text& title, bool isLow) {
    auto ground = put(parent, make<Display>(), box.x, box.y);
    ground->name = name;
    ground->addChild(stretched(theme().talkTypesBkgrdImage, box.width, box.height));
    auto label =
        printedLine(title, font(isLow ? TextLibrary::SMALL : TextLibrary::NORMAL, IVORY), box.width - GAP);
    return box.y + bottomOf(putInMiddle(*ground, label, {0, GAP, box.width, 0}));
}

// Creates the drop-down above a list, for example to filter the topics. `room` is the area for both.
Ref<ComboBox> dropDownIn(const Rect& room, std::span<const Option> options) {
    auto dropDown = make<ComboBox>(room.x, room.y, room.width, DROP_DOWN_HEIGHT);
    dropDown->name = "topicFilter";
    for (const Option& option : options) dropDown->addOption(TextIDs::getText(option.label), option.value);
    return dropDown;
}

// Creates the list, sorted by name. It fills `room` below the drop-down.
Ref<ListBox> listIn(const Rect& room, const std::vector<Subject>& subjects) {
    std::vector<std::pair<Text, Text>> rows;
    for (const Subject& subject : subjects)
        rows.emplace_back(labelOf(subject), textOf(subject.kind) + ":" + subject.id);
    std::ranges::sort(rows);
    constexpr double TOP = DROP_DOWN_HEIGHT + GAP;
    auto list = make<ListBox>(room.x, room.y + TOP, room.width, room.height - TOP);
    list->name = "topicList";
    for (const auto& [label, value] : rows) list->addOption(label, value);
    return list;
}

} // namespace

void ConversationDynamic::drawTypeOfTalkMenu() {
    const size_t topics = getAllKnownEntities().size();
    // Leave out the menu if its button would lead only to an empty list. Without a topic, the button can
    // still lead to a line that a script has chosen. After that line, the menu is the way back to small talk.
    if (topics == 0 && conversationTypeState == TALK && !lineOf(Talk::topic, currentLineID(Talk::topic)))
        return;
    drawMenuGround(*content, areas.typeMenu, "typeOfTalk", TextIDs::getText(TextIDs::TypeOfTalk),
                   sizeHeight < LOW_SCREEN);
    content->addChild(buttonIn(
        areas.topicButton, "topicButton", TextIDs::getText(TextIDs::Topic) + "(" + textOf(int(topics)) + ")",
        {this, &ConversationDynamic::topicTypeButtonClicked}, TextIDs::getText(TextIDs::ChooseToTalk)));
}

// Draws the background and the title of a menu with a list, and the button that leads back to small talk.
// Returns the area that is left for the drop-down and the list.
Rect ConversationDynamic::drawListMenu(const Text& title) {
    const Rect& menu = areas.topicMenu;
    const double top = drawMenuGround(*content, menu, "topicMenu", title, sizeHeight < LOW_SCREEN) + GAP;
    auto back = buttonIn(areas.backButton, "backToChat", TextIDs::getText(TextIDs::BackToChat),
                         {this, &ConversationDynamic::switchMode, TALK});
    back->closesWindow = true;
    content->addChild(back);
    return {menu.x + 4, top, menu.width - 8, menu.bottom() - 4 - top};
}

void ConversationDynamic::drawTopicMenu() {
    const Rect room = drawListMenu(TextIDs::getText(TextIDs::Topics));
    auto topics = getAllKnownEntities();
    for (const Option& filter : filters)
        if (topicsFilterValue == filter.value && filter.kind != TextEntity::NONE)
            std::erase_if(topics, [&](const Subject& topic) { return topic.kind != filter.kind; });

    // Restore the list's scroll position: the player may be asking about one topic after the other.
    const double offset = topicList ? topicList->offset() : 0;
    content->addChild(topicList = listIn(room, topics));
    topicList->setSelectedByValue(topicsMenuCurrentSelectedValue);
    topicList->setOffset(offset);
    topicList->on(ControlEvent::OPTION_CHANGE, {this, &ConversationDynamic::topicEntitySelected});

    auto dropDown = dropDownIn(room, filters);
    dropDown->setSelectedByValue(topicsFilterValue);
    dropDown->on(ControlEvent::OPTION_CHANGE, {this, &ConversationDynamic::onTopicsFilterChanged});
    content->addChild(dropDown);
}

void ConversationDynamic::onTopicsFilterChanged(ControlEvent& event) {
    topicsFilterValue = event.selected;
    topicList = nullptr;
    resetConversationScreen();
}

void ConversationDynamic::drawItemMenu() {
    const Rect room = drawListMenu(TextIDs::getText(TextIDs::Items));
    std::vector<Subject> items;
    for (const auto& item : Item::itemsDictionary)
        if (!item->topicFlag && isKnown(TextEntity::ITEM, item->itemID))
            items.push_back({TextEntity::ITEM, item->itemID});
    auto list = listIn(room, items);
    list->on(ControlEvent::OPTION_CHANGE, {this, &ConversationDynamic::itemPicked});
    content->addChild(list);
    content->addChild(dropDownIn(room, itemOrders));
}

void ConversationDynamic::itemPicked(ControlEvent& event) {
    constexpr double MARGIN = 20;
    const Subject item{TextEntity::ITEM, split(event.selected, ':').at(1)};
    content->removeChildNamed("pickedItem");
    auto shown = put(*content, make<Display>(), areas.responses.x + MARGIN, areas.responses.y + MARGIN);
    shown->name = "pickedItem";
    const double side = areas.responses.height - 2 * MARGIN, x = side + MARGIN;
    shown->addChild(make<ServerPicture>(EntityKinds::pictureOrStandInOf(item.kind, item.id), side, side));
    const double y =
        bottomOf(put(*shown, printed(labelOf(item), font(TextLibrary::LARGE, IVORY)), x, 0)) + MARGIN;
    auto show = textButton(TextIDs::getText(TextIDs::Show), {}, {TextIDs::getText(TextIDs::ShowTheItem)});
    auto give = textButton(TextIDs::getText(TextIDs::Give), {}, {TextIDs::getText(TextIDs::GiveThemTheItem)});
    put(*shown, give, rightOf(put(*shown, show, x, y)) + MARGIN, y);
}
