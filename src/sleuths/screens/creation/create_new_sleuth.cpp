/*
 * Collects the choices for a new sleuth in `wanted` and passes the record to create() at the end.
 * The second step is a full-size plate on top of the first, so going back only removes that plate
 * and the first step is still there. `secondStep`, `portraits` and `names` also record how far the
 * player has come. Each choice draws the next part: a profession brings the attribute wheel, a
 * gender the portraits, and a portrait the title and names. A resize builds the screens again from
 * `wanted`, but keeps the wheel, because the spent points exist only there.
 */
#include "sleuths/screens/creation/create_new_sleuth.h"

#include "platform/fingertip.h"
#include "sleuths/model/gender.h"
#include "sleuths/model/sleuth_profile.h"
#include "sleuths/screens/texts.h"
#include "sleuths/ui/hover_box.h"
#include "sleuths/ui/sleuth_information_tool_tip.h"
#include "sleuths/ui/sleuth_ui.h"
#include "text/language_translated_text.h"
#include "ui/store/form_message.h"
#include "ui/store/tile_row.h"

using namespace StoreUI;
using namespace SleuthUI;

namespace {

// The part of a tile row's height that its edges and its scrollbar need.
constexpr double EDGES_AND_SCROLLBAR = 25;

void showProfessionTip(const Ref<Profession>& profession, Event& event) {
    auto tip = make<SleuthInformationToolTip>(450, LanguageTranslatedText::getTextByID(profession->NameID),
                                              LanguageTranslatedText::getTextByID(profession->descriptionID),
                                              false, profession->professionID);
    tip->name = "professionDescriptionTooltip";
    HoverBox::show(event.currentTarget, tip);
}

Ref<PictureTile> professionCard(const Ref<Profession>& profession, double width, double height) {
    // Keeps the picture at most 0.6 times as wide as the card is high, with a margin of at least
    // 5%. A card of 150 by 200 gets an inset of max(7.5, 15) = 15, so the picture is 120 wide.
    const double inset = std::max(0.05 * width, (width - 0.6 * height) / 2);
    auto card = make<PictureTile>(
        profession->graphic,
        PictureTile::Options{
            .width = width, .height = height, .outline = RIM, .enlarges = false, .inset = inset});
    card->name = LanguageTranslatedText::getTextByID(profession->NameID);
    auto letters = white(TextLibrary::NORMAL);
    if (letters->getTextBoundaries(card->name).width > width - 8) letters = white(TextLibrary::SMALL);
    putInMiddle(*card, printedLine(card->name, letters, width - 8), {0, 3, width, 0.15 * height});
    card->on(Fingertip::hoverEvent(), {&showProfessionTip, profession});
    return card;
}

Ref<Display> header(const TextID& id, const char* ending = "") {
    return label(id, gold(TextLibrary::NORMAL), ending);
}

} // namespace

// The time period must be set before the first drawing, because it decides which professions and
// genders are offered.
void CreateNewSleuth::build(double width, double height, const Text& timePeriodID) {
    wanted = make<Sleuth>();
    wanted->timePeriodID = timePeriodID;
    MarketPlaceModuleResize(width, height);
}

void CreateNewSleuth::MarketPlaceModuleResize(double width, double height) {
    screenWidth = width;
    screenHeight = height;
    // These two displays are inside `secondStep` and go away with it. `secondStep` itself keeps
    // its old value here, because the test below needs it to know that the second step was open.
    portraits = names = nullptr;
    const auto notice = childNamed("overlay"); // shown by createMessageBox()
    // Loop over a copy, because removeChild() changes the list of children.
    for (const auto& child : std::vector(children()))
        if (child != attWheel && child != notice) removeChild(child);
    drawProfessions();
    // Draw just as many parts as the player had reached. The order matters: drawGenders() sets the
    // `secondStep` and `portraitArea` that the other two use.
    if (secondStep) {
        drawGenders();
        if (wanted->sleuthGenderID.isSet()) drawPortraits();
        if (wanted->sleuthProfileID.isSet()) drawNames();
    }
    // The new plates were added above the notice and would hide it.
    if (notice) notice->moveToTop();
}

// Adds a plate over the whole screen, which covers what was drawn before, and returns it as the
// parent for the content of the step.
Ref<Display> CreateNewSleuth::addStep(double line, const Callback& back, const Callback& forward) {
    auto ground = put(*this, plate(screenWidth, screenHeight, line), 0, 0);
    addStepButtons(*ground, std::round(0.75 * (screenHeight - stepButtonSide())), back, forward);
    return ground;
}

// --- the first step ---

void CreateNewSleuth::drawProfessions() {
    // Back in the first step closes the whole wizard, since there is no earlier step here.
    auto ground =
        addStep(3, {this, &Display::removeFromParent}, {this, &CreateNewSleuth::SelectSleuthGender});
    const double x = std::round(0.05 * screenWidth);
    auto title =
        put(*ground, label(TextIDs::SelectProfession, gold(TextLibrary::LARGE)), x, 0.01 * screenHeight);
    // The attribute wheel is below the cards of the professions, and needs about this height. On a low
    // screen, the cards are smaller, so that enough height is left.
    constexpr double FOR_THE_WHEEL = 215;
    const double top = std::round(bottomOf(title) + 0.01 * screenHeight);
    // On a screen 600 high with `top` at 50, the row gets min(270, 335) = 270. On one 400 high
    // with `top` at 40, it gets min(180, 145) = 145, and the wheel keeps its 215.
    const Rect box{x, top, screenWidth - 2 * x,
                   std::round(std::min(0.45 * screenHeight, screenHeight - top - FOR_THE_WHEEL))};
    wheelArea = {0, box.bottom(), screenWidth, screenHeight - box.bottom() - 5};
    auto row = make<TileRow>(box, 3);
    // The row scrolls with the mouse wheel anywhere over the wizard. The second step therefore has
    // to stop these events.
    row->followWheel(Ref<Display>(this));
    ground->addChild(row);

    auto professions = Profession::ProfessionDictionary.all();
    std::ranges::stable_sort(professions, {}, [](const auto& one) { return one->internalName.str(); });
    for (const auto& profession : professions) {
        if (profession->timeperiod != wanted->timePeriodID) continue;
        auto card =
            professionCard(profession, std::round(0.15 * box.width), box.height - EDGES_AND_SCROLLBAR);
        row->add(card, {this, &CreateNewSleuth::createAttributeWheel, profession->professionID});
        // After a resize the cards are new, so mark the chosen one again.
        if (profession->professionID == wanted->sleuthProfessionID) row->choose(card);
    }
    // A wheel that survived a resize is now below the new plate and has the old size. Bring it up
    // and fit it to the new area.
    if (!attWheel) return;
    attWheel->moveToTop();
    attWheel->setY(wheelArea.y);
    attWheel->resize(wheelArea.width, wheelArea.height);
}

void CreateNewSleuth::createAttributeWheel(const Text& professionID) {
    wanted->sleuthProfessionID = professionID;
    // The new wheel starts with the values of this profession and all its points unspent. Points
    // spent in the old wheel are gone.
    if (attWheel) attWheel->removeFromParent();
    attWheel =
        put(*this, make<AttributeWheel>(wheelArea.width, wheelArea.height, professionID), 0, wheelArea.y);
}

// Opens the second step only when a profession is chosen and no points are left. The attributes
// are copied into `wanted` here, so changes made after going back count once the player comes
// through here again.
void CreateNewSleuth::SelectSleuthGender() {
    if (!attWheel) return createMessageBox(TextIDs::getText(TextIDs::SelectProfession) + ".");
    if (const int left = attWheel->getPointsLeft())
        return createMessageBox(
            textOf(left) + " " +
            TextIDs::getText(left == 1 ? TextIDs::OnePointRemaining : TextIDs::PointsRemaining));
    wanted->sleuthAttributeArray = attWheel->getAttributes();
    drawGenders();
}

// --- the second step ---

void CreateNewSleuth::drawGenders() {
    // Set `secondStep` first, because the title and the row are added to it.
    secondStep = addStep(2, {this, &CreateNewSleuth::KillGenderScreen},
                         {this, &CreateNewSleuth::FinalizeSleuthCreation});
    secondStep->on("wheel", {+[](Event& event) { event.stop(); }}); // or the hidden professions would scroll
    auto title = putInMiddle(*secondStep, header(TextIDs::SelectAGender, ":"), {0, 10, screenWidth, 0});
    auto genders = Gender::GenderDictionary.all();
    std::erase_if(genders, [&](const auto& gender) { return gender->TimeperiodId != wanted->timePeriodID; });

    // Leave this height for everything below the genders, including the list of titles when it is open.
    constexpr double FOR_THE_REST = 330, CAPTION = 19;
    // The second limit applies on screens lower than about 471. A height of 600 gives min(180,
    // 270) = 180, and one of 450 gives min(135, 120) = 120.
    const double side = std::round(std::min(0.3 * screenHeight, screenHeight - FOR_THE_REST));
    const double gap = std::round(0.09 * screenWidth);
    // Makes the row just wide enough for its tiles, so that it can be centred. Two tiles of 180
    // with a gap of 90 need 2 * 270 - 90 + 10 = 460.
    const double width = std::min(0.9 * screenWidth, genders.size() * (side + gap) - gap + 10);
    const Rect box{std::round((screenWidth - width) / 2), std::round(bottomOf(title) + 0.015 * screenHeight),
                   width, side + CAPTION + EDGES_AND_SCROLLBAR};
    auto row = make<TileRow>(box, gap);
    secondStep->addChild(row);
    for (const auto& gender : genders) {
        const Text caption = LanguageTranslatedText::getTextByID(gender->NameID);
        auto tile = make<PictureTile>(
            gender->Graphic,
            PictureTile::Options{
                .width = side, .height = side, .caption = caption, .outline = RIM, .enlarges = false});
        tile->name = caption;
        row->add(tile, {this, &CreateNewSleuth::GenderClick, gender->Id});
        if (gender->Id == wanted->sleuthGenderID) row->choose(tile);
    }
    const double x = std::round(0.0725 * screenWidth);
    portraitArea = {x, box.bottom() + std::max(12.0, std::round(0.1 * screenHeight) - 35),
                    screenWidth - 2 * x, std::round(0.15 * screenHeight) + EDGES_AND_SCROLLBAR};
}

void CreateNewSleuth::GenderClick(const Text& genderID) {
    wanted->sleuthGenderID = genderID;
    // The portraits depend on the gender, so the earlier choice no longer counts. The names go
    // away too, because they are shown only after a portrait is chosen.
    wanted->sleuthProfileID = {};
    if (names) std::exchange(names, {})->removeFromParent();
    drawPortraits();
}

void CreateNewSleuth::drawPortraits() {
    if (portraits) portraits->removeFromParent();
    portraits = put(*secondStep, make<Display>(), 0, 0);
    putInMiddle(*portraits, header(TextIDs::ChooseProfilePicture), {0, portraitArea.y - 22, screenWidth, 0});
    auto offered = SleuthProfile::sleuthProfileDictionary.all();
    // Keep the portraits of the chosen gender, and those of pack "1" for any gender.
    std::erase_if(offered, [&](const auto& one) {
        return one->GenderID != wanted->sleuthGenderID && one->PackID != "1";
    });
    const double side = portraitArea.height - EDGES_AND_SCROLLBAR;
    // Six portraits with a side of 90 need 6 * 95 + 5 = 575 and are centred. A longer row stops at
    // the width of the area.
    const double width = std::min(portraitArea.width, offered.size() * (side + 5) + 5);
    auto row = make<TileRow>(
        Rect{std::round((screenWidth - width) / 2), portraitArea.y, width, portraitArea.height});
    row->name = "portraits";
    portraits->addChild(row);
    for (const auto& portrait : offered) {
        auto tile = make<PictureTile>(
            portrait->Graphic,
            PictureTile::Options{
                .width = side, .height = side, .outline = RIM, .enlarges = false, .inset = 1});
        row->add(tile, {this, &CreateNewSleuth::SelectSleuthName, portrait->ProfileID});
        if (portrait->ProfileID == wanted->sleuthProfileID) row->choose(tile);
    }
}

void CreateNewSleuth::SelectSleuthName(const Text& profileID) {
    wanted->sleuthProfileID = profileID;
    drawNames();
}

void CreateNewSleuth::drawNames() {
    if (names) names->removeFromParent();
    names = put(*secondStep, make<Display>(), 0, 0);
    const double top = portraitArea.bottom() + std::max(0.0, std::round(0.05 * screenHeight) - 25);
    auto title = putInMiddle(*names, header(TextIDs::EnterYourSleuthName), {0, top, screenWidth, 0});
    const double y = bottomOf(title) + 5, width = std::round(0.3 * portraitArea.width);
    // The list comes first, because the inputs take their height from it.
    auto list = titleList(*wanted, 0.1 * screenWidth, screenHeight - y - 32);
    list->setTabIndex(1);
    makeNameInputs(width, list->controlHeight, 2);
    // Centres title, first name and last name as one group. On a screen 1000 wide, with a list of
    // 100 and inputs of 256, `x` is 450 - 256 - 10 = 184, and the last input ends at 816, which is
    // 184 from the right edge.
    const double x = std::round((screenWidth - list->controlWidth) / 2 - width - 10);
    put(*names, list, x, y);
    put(*names, sleuthFirstNameInput, x + list->controlWidth + 10, y);
    put(*names, sleuthLastNameInput, sleuthFirstNameInput->x() + width + 10, y);
}

// Forgets gender and portrait, so that the second step starts without a choice next time. Clearing
// `secondStep` also keeps a resize from drawing the step again.
void CreateNewSleuth::KillGenderScreen() {
    wanted->sleuthGenderID = wanted->sleuthProfileID = {};
    portraits = names = nullptr;
    std::exchange(secondStep, {})->removeFromParent();
}

void CreateNewSleuth::FinalizeSleuthCreation() {
    if (!wanted->sleuthGenderID.isSet())
        return createMessageBox(TextIDs::getText(TextIDs::PleaseSelectGender) + "!");
    if (!wanted->sleuthProfileID.isSet())
        return createMessageBox(TextIDs::getText(TextIDs::PleaseSelectProfilePicture) + "!");
    create(wanted);
}

// Tells the owner through "sleuthMade" before the message appears. CreateTemplateSleuth listens
// for this event on the wizard that it opens.
void CreateNewSleuth::finished() {
    Display::send("sleuthMade");
    FormMessage::show(TextIDs::getText(TextIDs::Saved), TextIDs::getText(TextIDs::SleuthCreated));
}
