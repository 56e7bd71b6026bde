/*
 * Makes the links in printed texts and connects them to the screens of a play. `linkColour` and
 * `makeLink` offer this to code that knows only the functions in UpperLayers. The table
 * `linkKinds` decides which kinds have a colour and how their links are named, while
 * `TextLink::build` decides what happens when the pointer is over a link.
 */
#include "ui/controls/text_link.h"

#include "text/upper_layers.h"
#include "ui/controls/cursor_control.h"
#include "ui/controls/upper_layers.h"
#include "ui/theme/entity_colours.h"

namespace {

struct LinkKind {
    int kind;
    const char* suffix; // the link's name ends with this, as in "link_person"
};

// The rows are found by their kind, so their order doesn't matter.
constexpr LinkKind linkKinds[] = {
    // Only links of these kinds are printed. The words of any other link leave a gap in the text.
    {TextEntity::PERSON, "_person"},
    {TextEntity::LOCATION, "_location"},
    {TextEntity::ITEM, "_item"},
    {TextEntity::TOPIC, "_topic"},
    {TextEntity::EVENT, "_event"},
    {TextEntity::CLUE, "_clue"},
    {TextEntity::PERSONRELATION, "_relation"},
    {TextEntity::ROOMDOOR, "_door"},
    {TextEntity::ROOMHOVER, "_hover"},
    {TextEntity::NEIGHBOURHOOD, "_neighbourhood"},
    {TextEntity::NOTES, "_notes"},
    {TextEntity::LOCATIONTYPE, "_locationtype"},
};

const LinkKind* linkKindOf(int kind) {
    auto row = std::ranges::find(linkKinds, kind, &LinkKind::kind);
    return row == std::end(linkKinds) ? nullptr : row;
}

} // namespace

// The table only decides whether there is a colour. The colour itself comes from EntityKinds.
std::optional<int> UpperLayers::linkColour(int kind) {
    return linkKindOf(kind) ? std::optional(EntityKinds::colourOf(kind)) : std::nullopt;
}

Ref<Display> UpperLayers::makeLink(int kind, const Text& id, const LinkHandlers* handlers) {
    return make<TextLink>(TextEntity{id, unsigned(kind)}, handlers);
}

// A kind without a row still becomes a link, whose name is just "link".
void TextLink::build(const TextEntity& linked, const LinkHandlers* handlers) {
    entity = linked;
    const LinkKind* row = linkKindOf(int(entity.type));
    name = "link" + Text(row ? row->suffix : "");
    mouseChildren = false;
    clicksOnce = true;
    on("click", {this, &TextLink::clicked});
    // The handlers count only as a full set. If one of the four is missing, the link shows the
    // usual cursor and card.
    if (handlers && handlers->hover && handlers->leave && handlers->click && handlers->doubleClick) {
        on("enter", handlers->hover);
        on("leave", handlers->leave);
        on("doubleClick", handlers->doubleClick);
        return;
    }
    showCursorOver(Ref<Display>(this), "clue");
    UpperLayers::showCardOnHover(Ref<Display>(this), int(entity.type), entity.id);
}

void TextLink::clicked() { UpperLayers::openLink(int(entity.type), entity.id); }
