/*
 * Leads the player to a new sleuth, either by naming a copy of a template or through the
 * CreateNewSleuth wizard. `section` says which page is shown, and draw() builds that page on a
 * fresh `screen`. show() changes the page and drops the earlier choices, while a resize calls
 * draw() directly and so keeps them. On the template page, a period fills the list, a template
 * brings its card, and the forward button opens the dialog whose button calls save().
 */
#include "sleuths/screens/creation/create_template_sleuth.h"

#include "case/model/time_period.h"
#include "core/global.h"
#include "platform/tween.h"
#include "sleuths/screens/texts.h"
#include "sleuths/ui/sleuth_ui.h"
#include "text/language_translated_text.h"
#include "ui/store/redraw.h"
#include "ui/store/store_window.h"
#include "ui/store/tile_row.h"

using namespace StoreUI;
using namespace SleuthUI;

void CreateTemplateSleuth::MarketPlaceModuleResize(double width, double height) {
    screenWidth = width;
    screenHeight = height;
    // Cut off everything outside the screen, because a template's card slides in from below.
    setClip(Rect{0, 0, width, height});
    draw();
}

void CreateTemplateSleuth::show(Section wanted) {
    // Clear the choices before draw(), because it would otherwise restore the old period and
    // template on the new page.
    section = wanted;
    chosenTemplate = nullptr;
    periodShown = {};
    draw();
}

void CreateTemplateSleuth::draw() {
    // These rows belong to the screen that is about to be replaced.
    templateArray.clear();
    removeAllButScreens(*this);
    screen = plate(screenWidth, screenHeight, section == Section::templates ? 2 : 3);
    // At index 0, the page lies below any children that were kept.
    addChildAt(screen, 0);
    if (section == Section::entry) drawEntry();
    if (section == Section::templates) drawTemplates();
    if (section == Section::timePeriod) drawTimePeriods();
}

// --- the start, the templates and the time periods ---

void CreateTemplateSleuth::drawEntry() {
    auto header = put(*screen, label(TextIDs::CreateSleuth, gold(TextLibrary::XLARGE)), 12, 8);
    const double y = std::round(header->height() + 0.05 * screenHeight);
    // Each panel is 0.3 of the screen wide. At a width of 1000 they cover 150 to 450 and 550 to
    // 850, which leaves the same margin on both sides.
    addChoice(0.15 * screenWidth, y, "noneDotMan.png", TextIDs::CreateFromTemplate, Section::templates);
    addChoice(0.55 * screenWidth, y, "lineDotMan.png", TextIDs::CreateFromScratch, Section::timePeriod);
    addStepButtons(*screen, screenHeight / 2, {this, &CreateTemplateSleuth::refresh});
}

// Makes a large clickable panel with its caption below it. `leadsTo` is bound to the click and
// becomes the argument of show().
void CreateTemplateSleuth::addChoice(double x, double y, const char* picture, const TextID& caption,
                                     Section leadsTo) {
    const double width = std::round(0.3 * screenWidth), height = std::round(0.7 * screenHeight);
    auto panel = put(*screen, plate(width, height, 3), std::round(x), y);
    panel->name = TextIDs::getText(caption);
    panel->addChild(packagedIn(picture, {0.025 * width, 3, 0.95 * width, height - 6}));
    putInMiddle(*panel, label(caption, gold(TextLibrary::LARGE)), {0, height + 5, width, 0});
    makeClickable(panel, {this, &CreateTemplateSleuth::show, leadsTo});
}

void CreateTemplateSleuth::drawTemplates() {
    auto normal = gold(TextLibrary::NORMAL);
    const double x = std::round(0.05 * screenWidth);
    auto prompt = put(*screen, label(TextIDs::SelectTimperiod, normal, ":"), x + 5, 0.01 * screenHeight + 2);
    const Rect row{x, std::round(bottomOf(prompt) + 2), screenWidth - 2 * x, std::round(0.25 * screenHeight)};
    addPeriodRow(row, &CreateTemplateSleuth::periodChosen);
    prompt = put(*screen, label(TextIDs::ChooseTemplateSleuth, normal, ":"), 2 * x,
                 row.bottom() + 0.05 * screenHeight);
    list = put(*screen, plate(std::round(0.3 * screenWidth), std::round(0.5 * screenHeight)), 2 * x,
               std::round(bottomOf(prompt) + 2));
    // Fills the empty list with a request to choose a period. listTemplates() removes it when it
    // fills the list.
    printNotice(list, TextIDs::getText(TextIDs::SelectTimperiod), list->measured());
    addStepButtons(*screen, screenHeight / 2, {this, &CreateTemplateSleuth::show, Section::entry},
                   {this, &CreateTemplateSleuth::askForNames});
    // `periodShown` is set here only when the page is redrawn, for example after a resize, because
    // show() clears it.
    if (periodShown.isSet()) listTemplates();
}

void CreateTemplateSleuth::drawTimePeriods() {
    const Rect row{std::round(0.1 * screenWidth), std::round(0.375 * screenHeight),
                   std::round(0.8 * screenWidth), std::round(0.25 * screenHeight)};
    auto prompt = label(TextIDs::SelectTimperiod, gold(TextLibrary::LARGE), ":");
    // The prompt normally starts at 0.3 of the height, but moves up if it would come closer than 5
    // to the row. On a screen 600 high the row starts at 225, so a prompt 50 high goes to 170
    // instead of 180.
    put(*screen, prompt, row.x, std::min(0.3 * screenHeight, row.y - prompt->height() - 5));
    addPeriodRow(row, &CreateTemplateSleuth::openWizard);
    addStepButtons(*screen, screenHeight / 2, {this, &CreateTemplateSleuth::show, Section::entry});
}

// Both pages with periods use this row. `whenChosen` is the member function that gets the ID of
// the clicked period: periodChosen() lists templates, and openWizard() starts the wizard.
void CreateTemplateSleuth::addPeriodRow(const Rect& box,
                                        void (CreateTemplateSleuth::*whenChosen)(const Text&)) {
    put(*screen, plate(box.width, box.height), box.x, box.y);
    auto row = make<TileRow>(box);
    screen->addChild(row);
    for (const auto& period : TimePeriod::TimePeriodDictionary) {
        if (!period->active) continue;
        const Text title = LanguageTranslatedText::getTextByID(period->NameID);
        auto tile =
            make<PictureTile>(period->Graphic, PictureTile::Options{.width = std::floor(0.3 * box.width),
                                                                    .height = box.height - 10,
                                                                    .title = title,
                                                                    .enlarges = false});
        tile->name = title;
        row->add(tile, {this, whenChosen, period->Id});
        // Has an effect only on the template page, because `periodShown` is empty on the page that
        // leads to the wizard.
        if (period->Id == periodShown) row->choose(tile);
    }
}

// --- from a template ---

void CreateTemplateSleuth::periodChosen(const Text& timePeriodID) {
    // Forget the template first, or listTemplates() could try to select it again.
    chosenTemplate = nullptr;
    periodShown = timePeriodID;
    listTemplates();
}

// Fills the list with the templates of `periodShown`. It runs after a click on a period and after
// a redraw, and in the second case it also selects the earlier template again.
void CreateTemplateSleuth::listTemplates() {
    constexpr double LEAST_ROW = 40;
    templateArray.clear();
    list->removeChildren();
    const Rect box = list->measured();
    // A list 300 high gets rows of 45. One 200 high would get 30, so LEAST_ROW raises them to 40.
    const double height = std::max(LEAST_ROW, std::floor(0.15 * box.height));
    auto rows = make<ScrolledArea>(box.grown(-2), std::max(2.0, std::floor(0.05 * height)), false);
    list->addChild(rows);
    for (const auto& sleuth : Sleuth::sleuthTemplateDictionary) {
        if (sleuth->timePeriodID != periodShown) continue;
        auto row = templateArray.emplace_back(make<TemplateSleuthDisplay>(sleuth, rows->rowWidth(), height));
        makeClickable(row, {this, &CreateTemplateSleuth::templateChosen, row});
        rows->addRow(row);
    }
    // Compare by ID, because the rows are new after a redraw. templateChosen() doesn't return
    // early then, since the new screen has no card yet, and so it restores both the glow and the
    // card.
    for (const auto& row : templateArray)
        if (chosenTemplate && row->sleuthPassed->sleuthID == chosenTemplate->sleuthID)
            return templateChosen(row);
}

void CreateTemplateSleuth::templateChosen(const Ref<TemplateSleuthDisplay>& row) {
    constexpr double SLANT = 5;
    // Do nothing at a second click on the same template. Otherwise its card would slide in again.
    if (chosenTemplate == row->sleuthPassed && screen->childNamed("card")) return;
    // Take the glow from every row first, so that only the chosen one has it.
    for (const auto& each : templateArray) each->RemoveGlowEffect();
    row->AddGlowEffect();
    chosenTemplate = row->sleuthPassed;
    screen->removeChildNamed("card");
    const double height = std::max(TemplateCard::LEAST_HEIGHT, std::round(0.5 * screenHeight));
    // The card starts with its top at the lower edge of the screen, where the clip hides it until
    // the tween moves it up.
    auto card = put(*screen, make<TemplateCard>(std::round(0.4 * screenWidth), height, chosenTemplate),
                    screenWidth / 2, screenHeight);
    card->setRotation(SLANT);
    // Put the card beside the list, or higher if its lower corner would be cut off.
    const double y = std::min(list->y(), screenHeight - card->height() - 4);
    tween(card, Property::y, screenHeight, y, TWEEN_TIME, Easing::strongOut);
}

// Opens the dialog for title and names, and does nothing until a template is chosen. save() relies
// on this, because it reads `chosenTemplate` without a check.
void CreateTemplateSleuth::askForNames() {
    constexpr double LEAST_HEIGHT = 250, LEAST_INPUT = 30, EDGE = 15;
    if (!chosenTemplate) return;
    const double width = std::round(0.5 * screenWidth),
                 height = std::max(LEAST_HEIGHT, std::round(0.4 * screenHeight));
    auto dialog = make<StoreWindow>(StoreWindow::Options{.width = width,
                                                         .height = height,
                                                         .title = TextIDs::getText(TextIDs::EnterSleuthName),
                                                         .over = Point{screenWidth, screenHeight},
                                                         .top = 0.05 * screenHeight});
    dialog->name = "nameDialog";
    addChild(dialog);
    const Ref<Display> panel = dialog->panel;
    auto normal = font(TextLibrary::NORMAL);

    const double inputHeight = std::max(LEAST_INPUT, std::round(0.1 * height));
    // Create the inputs before `lines`, which copies the references to them.
    makeNameInputs(width / 2, inputHeight, 1);
    const std::pair<Ref<Display>, Ref<Input>> lines[] = {
        {label(TextIDs::FirstName, normal, ":"), sleuthFirstNameInput},
        {label(TextIDs::LastName, normal, ":"), sleuthLastNameInput}};
    // The wider of the two labels decides where the inputs start, so that both line up.
    const double x =
        std::round(EDGE + std::max(lines[0].first->width(), lines[1].first->width()) + 0.05 * width);
    double y = std::round(WINDOW_BAR + 0.06 * height);
    // `y` moves on with each line and is used again below for the title list. In a dialog 250
    // high, the inputs are 30 high and the step is round(42.5) = 43, so the title list is 86 below
    // the first input.
    for (const auto& [words, input] : lines) {
        put(*panel, words, EDGE, y + (inputHeight - words->height()) / 2);
        put(*panel, input, x, y);
        y += std::round(inputHeight + 0.05 * height);
    }
    putInMiddle(*panel,
                dialogButton(TextIDs::SaveSleuth, std::max(0.25 * width, 170.0), 0.16 * height,
                             {this, &CreateTemplateSleuth::save}),
                {0, 0.79 * height, width, 0});
    sleuthPrefix = "0";
    // `y` counts from the top of the panel, so panel->y() is subtracted as well to get the space
    // down to the edge of the screen. The tab order puts the list after the two inputs.
    put(*panel, titleList(*chosenTemplate, 0.15 * width, screenHeight - panel->y() - y - 35), x, y)
        ->setTabIndex(3);
}

// Fills a new record from the template, so that the template itself stays as it is for further
// sleuths. The template's own ID isn't copied.
void CreateTemplateSleuth::save() {
    auto wanted = make<Sleuth>();
    wanted->sleuthGenderID = chosenTemplate->sleuthGenderID;
    wanted->timePeriodID = chosenTemplate->timePeriodID;
    wanted->sleuthProfessionID = chosenTemplate->sleuthProfessionID;
    wanted->sleuthProfileID = chosenTemplate->sleuthProfileID;
    wanted->sleuthAttributeArray = chosenTemplate->sleuthAttributeArray;
    create(wanted);
}

// --- from scratch ---

void CreateTemplateSleuth::openWizard(const Text& timePeriodID) {
    // Keep at most one wizard on the screen. The new one gets the chosen period and covers this
    // page.
    if (createNewSleuth) createNewSleuth->removeFromParent();
    createNewSleuth = put(*this, make<CreateNewSleuth>(screenWidth, screenHeight, timePeriodID), 0, 0);
    // Both ways of creating a sleuth end in finished(): the wizard reports its success through
    // this event.
    createNewSleuth->on("sleuthMade", {this, &CreateTemplateSleuth::finished});
}
