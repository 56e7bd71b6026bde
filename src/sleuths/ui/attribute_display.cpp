/*
 * Turns attribute values into a grid of small tiles. The values come either from the dictionary of
 * existing sleuths or from the table of professions, and both ways end in sortedByID(), so the
 * same attributes appear in the same order on different screens. attributeGrid() then looks up the
 * icon and texts of each value and builds one AttributeDisplay for it, which opens its hover box
 * by itself.
 */
#include "sleuths/ui/attribute_display.h"

#include "platform/fingertip.h"
#include "sleuths/model/attribute.h"
#include "sleuths/ui/hover_box.h"
#include "sleuths/ui/sleuth_ui.h"
#include "text/language_translated_text.h"

using namespace StoreUI;

void AttributeDisplay::build(const Text& iconPath, const Text& attributeName, const Text& value,
                             const Text& hoverText, double width, double height, bool isValueOnly) {
    constexpr double BESIDE_ICON = 3;
    name = attributeName;
    hoverString = hoverText;
    drawRect({0, 0, width, height}, {.fill = 0, .opacity = 0.5});
    // For "Logic" and "5" this gives "Logic:5". With isValueOnly the colon stays, so the tile
    // shows ":5".
    const Text line = (isValueOnly ? Text("") : attributeName) + ":" + value;
    // The icon is a square as high as the tile. A tile of 180 by 30 leaves 180 - 30 - 3 = 147 for
    // the text.
    const double textWidth = width - height - BESIDE_ICON;
    auto white = font(TextLibrary::NORMAL, 0xFFFFFF);
    if (white->getTextBoundaries(line).width > textWidth) white = font(TextLibrary::SMALL, 0xFFFFFF);
    auto words = printedWithLinks(line, white, textWidth);
    // Text that is higher than the tile starts at its top edge, not above it.
    put(*this, words, height + BESIDE_ICON, std::max(0.0, std::round((height - words->height()) / 2)));
    addChild(SleuthUI::stretchedPicture(iconPath, height, height));
    on(Fingertip::hoverEvent(), {this, &AttributeDisplay::showHoverBox});
}

void AttributeDisplay::showHoverBox() {
    // attributeGrid() passes an empty text for tiles that show only the value, so these get no
    // box.
    if (hoverString.empty()) return;
    auto words = printedWithLinks(hoverString, font(TextLibrary::NORMAL, 0xFFE9C9), 2.5 * measured().width);
    HoverBox::show(Ref<Display>(this), HoverBox::around(words));
}

AttributeValues sortedByID(AttributeValues values) {
    // The sort is stable, so values with equal ids keep the order in which they were collected.
    std::ranges::stable_sort(values, {}, [](const auto& value) { return value->AvaliableAtribID.str(); });
    return values;
}

AttributeValues attributesOf(const Text& sleuthID) {
    AttributeValues values;
    // The result refers to the same objects as the dictionary, so a change to one of them changes
    // the sleuth's stored value too.
    for (const auto& value : Sleuth::sleuthAttributeDictionary)
        if (value->sleuthID == sleuthID) values.push_back(value);
    return sortedByID(values);
}

AttributeValues startingAttributesOf(const Text& professionID) {
    AttributeValues values;
    for (const auto& row : ProfessionAttribute::professionDictionary) {
        if (row->ProfessionID != professionID) continue;
        // A new object is made for each row, so changing a value here leaves the profession's
        // table as it is. Its sleuthID isn't set, because no sleuth owns it yet.
        auto value = values.emplace_back(make<AvailableAttribute>());
        value->AvaliableAtribID = row->AttributeID;
        value->AvaliableAtribValue = row->AttributeValue;
    }
    return sortedByID(values);
}

Ref<Display> attributeGrid(const AttributeValues& values, const AttributeGridOptions& options) {
    auto grid = make<Display>();
    grid->name = "attributes";
    int count = 0;
    for (const auto& value : values) {
        const auto attribute = Attribute::getAttributeById(value->AvaliableAtribID);
        const Text description =
            options.isValueOnly ? Text() : LanguageTranslatedText::getTextByID(attribute->descriptionID);
        auto cell =
            make<AttributeDisplay>(attribute->graphic, LanguageTranslatedText::getTextByID(attribute->nameID),
                                   textOf(value->AvaliableAtribValue), description, options.width,
                                   options.height, options.isValueOnly);
        const int column = count % options.columns, line = count / options.columns;
        put(*grid, cell, std::floor(column * (options.width + options.gapX)),
            std::floor(line * (options.height + options.gapY)));
        ++count;
    }
    return grid;
}
