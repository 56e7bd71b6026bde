/*
 * Lays out the lines of the settings from top to bottom and applies what the player does with
 * them. `bottom` is where the next line starts; the methods that finish a line move it down, so
 * the order of the calls in `build` is the order on the screen. Steppers and mute boxes write to
 * the global settings at once. The other check boxes have no effect until `chosen` puts their
 * state into the copy that it returns.
 */
#include "account/settings_content.h"

#include "account/author_tools.h"
#include "account/texts.h"
#include "case/model/current_case.h"
#include "core/global.h"
#include "play/ui/play_ui.h"
#include "text/language.h"
#include "text/language_translated_text.h"
#include "ui/controls/store_ui.h"
#include "ui/services/audio_controller.h"

using namespace PlayUI;

namespace {

using Settings = UserDellbrineSettings;
using Section = PlayerSetting::Section;

constexpr double STEPPER = 125, BESIDE_STEPPER = STEPPER + 10;
constexpr int WHITE = 0xFFFFFF;

// Ties each label to the two fields of its channel, so that `addSound` can build all channels with
// one loop.
constexpr struct {
    TextID label;
    int Settings::*volume, Settings::*mute;
} channels[] = {
    {TextIDs::MuteMusic, &Settings::storedMusicVolume, &Settings::musicMute},
    {TextIDs::MuteSoundEffects, &Settings::storedSoundVolume, &Settings::soundMute},
    {TextIDs::MuteVoiceOver, &Settings::storedVoVolume, &Settings::voMute},
    {TextIDs::MuteConvoVoiceOver, &Settings::storedVoConvoVolume, &Settings::voConvoMute},
};

// The stored marker size is an index into this array: 0 is Auto and 5 is XL. Changing the order
// would change the meaning of saved settings.
constexpr TextID markerSizes[] = {TextIDs::Auto, TextIDs::XS, TextIDs::S,
                                  TextIDs::M,    TextIDs::L,  TextIDs::XL};

// Returns the width and height of check boxes and step buttons. They are larger on phones and tablets.
double boxSize() { return Global::isMobile ? 32 : 25; }
double lineHeight() { return boxSize() + 9; }

// Looks the record up at each use, because loading the user's data replaces the object. A
// reference kept in a control could point to the old one.
Settings& record() { return *Global::currentUserSettings; }

// Gives an empty text for a size outside the array, such as -1 or 6.
Text sizeToDisplay(int size) {
    return size >= 0 && size < std::ssize(markerSizes) ? TextIDs::getText(markerSizes[size]) : "";
}

Ref<Button> stepButton(const char* sign, const TextID& tip, const Callback& onClick) {
    ButtonData data = pictureButtonData({}, {}, boxSize(), onClick, {TextIDs::getText(tip)});
    data.ButtonText = sign;
    data.ButtonHighlightAndDefaultColor = 0xEAD9B3;
    return make<Button>(data);
}

} // namespace

// Only the channels' labels are measured, as they share their line with a stepper and a check box.
// With boxes of 25 and a longest label of 200, the result is 135 + 25 + 10 + 200 = 370.
double SettingsContent::leastWidth() {
    double longest = 0;
    for (const auto& channel : channels)
        longest =
            std::max(longest, TextLibrary::font()->getTextBoundaries(TextIDs::getText(channel.label)).width);
    return BESIDE_STEPPER + boxSize() + 10 + longest;
}

void SettingsContent::build(double width, bool isInStore) {
    lineWidth = width;
    isMarket = isInStore;
    addSection(TextIDs::NotificationSettings);
    addBoxesOf(Section::notifications);
    addSection(TextIDs::MapSettings);
    addBoxesOf(Section::map);
    addMarkerSize();
    if (!isMarket) addLanguage();
    addSound();
    // `isMarket` must be tested first, because the rest of the condition reads the case in play,
    // which the hub's settings don't rely on.
    if (!isMarket && Global::caseInPlay->CaseClass->isBaseCase()) addAuthorTools();
    // Draw an invisible background, so that players can also scroll by dragging the space between the
    // controls.
    drawRect({0, 0, width, bottom + 8}, {.fill = 0, .opacity = 0});
    // Comes last, because the steppers' displays are still empty until their values are printed
    // here.
    showValues();
}

// --- adding lines ---

void SettingsContent::addSection(const TextID& title) {
    using StoreUI::GOLD;
    auto heading = put(*this,
                       printed(TextIDs::getText(title),
                               isMarket ? font(TextLibrary::LARGE, GOLD) : font(TextLibrary::NORMAL, WHITE)),
                       0, bottom + 10);
    const Paint divider{.fill = isMarket ? GOLD : int(theme().settingDividerColour)};
    drawRect({0, bottomOf(heading) + 2, lineWidth, 5}, divider);
    // The 17 are made up of 2 above the divider, its height of 5, and 10 below it.
    bottom = bottomOf(heading) + 17;
}

// Only a `state` of 1 checks the box; any other number leaves it unchecked. The box also finishes
// the line, so whatever shares the line must be added before it.
Ref<CheckBox> SettingsContent::addCheckBox(const TextID& label, int state, double x) {
    auto box =
        make<CheckBox>(TextIDs::getText(label), x, bottom, boxSize(), boxSize(), int(state == 1), Text(),
                       "White", x > 0 ? std::nullopt : std::optional(lineWidth - boxSize() - 10));
    box->name = label;
    addChild(box);
    // A tall box makes its line higher. With a box size of 25, a height of 25 gives max(34, 29) =
    // 34, and a height of 50 gives 54.
    bottom += std::max(lineHeight(), std::round(box->height()) + 4);
    return box;
}

void SettingsContent::addBoxesOf(Section section) {
    for (const PlayerSetting& setting : playerSettings)
        if (setting.section == section)
            settingBoxes.emplace_back(setting.field, addCheckBox(setting.label, record().*setting.field));
}

// Adds a stepper at the left of the next line: a value between the buttons "<" and ">". The `name` of each
// button is the id of the text `label`, followed by the button's sign.
void SettingsContent::addStepper(Stepper stepper, const TextID& label, const TextID& less,
                                 const TextID& more) {
    // This is the index that the new stepper will have after `push_back`. The buttons keep the
    // index and not a pointer, because the vector may move its elements as it grows.
    const size_t number = steppers.size();
    put(*this, stepButton("<", less, {this, &SettingsContent::step, number, -1}), 0, bottom)->name =
        Text(label) + "<";
    put(*this, stepButton(">", more, {this, &SettingsContent::step, number, 1}), STEPPER - boxSize(), bottom)
        ->name = Text(label) + ">";
    // Holds the value, which `showValues` prints later. `bottom` isn't moved here, so the caller
    // can put a label or a check box on the same line and must then move on.
    stepper.shown = put(*this, make<Display>(), 0, bottom);
    steppers.push_back(stepper);
}

// --- adding sections ---

void SettingsContent::addMarkerSize() {
    // The null pointer says that this stepper has no mute field. `showValues` and `step` use that
    // to tell the marker size from a volume.
    addStepper({&Settings::locMarkerSize, nullptr, int(std::size(markerSizes)) - 1}, TextIDs::PushPinSize,
               TextIDs::DecreaseSize, TextIDs::IncreaseSize);
    put(*this, printed(TextIDs::getText(TextIDs::PushPinSize), font(TextLibrary::NORMAL, WHITE)),
        BESIDE_STEPPER, bottom + std::round((boxSize() - TextLibrary::font()->lineHeight()) / 2));
    bottom += lineHeight();
}

void SettingsContent::addLanguage() {
    addSection(TextIDs::StoryLanguage);
    const Case& story = *Global::caseInPlay->CaseClass;
    // The story's own language comes first, followed by the translations listed for the same case.
    // Ids that the dictionary doesn't know are left out of the box below.
    std::vector<Text> offered{story.LanguageID};
    for (const auto& other : Case::OtherLanguages)
        if (other.caseID == story.ID) offered.push_back(other.languageID);
    gameLanguageComboBox = make<ComboBox>(0, bottom, 180, 30);
    gameLanguageComboBox->name = "storyLanguage";
    for (const Text& id : offered)
        if (auto language = Language::LanguageDictionary.find(id))
            gameLanguageComboBox->addOption(LanguageTranslatedText::getTextByID(language->nameID), id);
    gameLanguageComboBox->setSelectedByValue(Global::switchLanguageID);
    // Read back from the box and not from the global id, so that `newLanguage` compares with what
    // the box really had selected at the start.
    firstLanguage = gameLanguageComboBox->selected();
    addChild(gameLanguageComboBox);
    bottom += 40;
    // Where these boxes are missing, `chosen` keeps their settings as they are in the record.
    if (Global::platformType != Global::PLATFORM_ANDROID && Global::platformType != Global::PLATFORM_IPAD)
        addBoxesOf(Section::language);
}

void SettingsContent::addSound() {
    addSection(TextIDs::Sound);
    // Stays true only if the box of every channel is checked, which then checks "mute all" too.
    bool areAllMuted = true;
    for (const auto& [label, volume, mute] : channels) {
        addStepper({volume, mute, 10}, label, TextIDs::LowerVolume, TextIDs::RaiseVolume);
        auto box = addCheckBox(label, record().*mute, BESIDE_STEPPER);
        box->on("click", {this, &SettingsContent::muteClicked});
        muteBoxes.emplace_back(mute, box);
        areAllMuted = areAllMuted && box->checked();
    }
    muteAllCheckBox = addCheckBox(TextIDs::MuteAll, areAllMuted, BESIDE_STEPPER);
    muteAllCheckBox->on("click", {this, &SettingsContent::muteAllClicked});
}

void SettingsContent::addAuthorTools() {
    addSection(TextIDs::DebuggingSettings);
    addBoxesOf(Section::authors);
    const std::pair<TextID, Callback> tools[] = {
        {TextIDs::CurrentStatus, {this, &SettingsContent::statusClicked}},
        {TextIDs::SaveScript, {&AuthorTools::restoreScript}},
        {TextIDs::SubmitScript, {&AuthorTools::submitScriptDialog}}};
    for (const auto& [tool, onClick] : tools) {
        ButtonData data;
        data.ButtonText = TextIDs::getText(tool);
        // Half the line, but at least 260: a line of 400 gives 260, and one of 600 gives 300.
        data.ButtonSizeWidth = std::max(lineWidth / 2, 260.0);
        data.ButtonSizeHeight = 50;
        data.ButtonOnClick = onClick;
        put(*this, make<Button>(data), 0, bottom)->name = tool;
        bottom += data.ButtonSizeHeight + 6;
    }
}

// --- reacting to the player ---

void SettingsContent::showValues() {
    for (const auto& [value, mute, most, shown] : steppers) {
        // A muted channel shows 0, but its stored volume is kept. A volume of 7 shows as 0 while
        // muted and as 7 again afterwards.
        const Text words =
            !mute ? sizeToDisplay(record().*value) : textOf(record().*mute == 1 ? 0 : record().*value);
        shown->removeChildren();
        // The display lies over the stepper's buttons, so it must not catch the clicks meant for
        // them.
        shown->mouseEnabled = false;
        font(TextLibrary::NORMAL, WHITE)->printCentered(shown, words, STEPPER, boxSize());
    }
}

void SettingsContent::step(size_t number, int by) {
    const Stepper& stepper = steppers[number];
    int& value = record().*stepper.value;
    // A muted channel ignores both buttons, and a value stops at its limits: at a volume of 10,
    // ">" does nothing, and at 0, "<" does nothing.
    if ((stepper.mute && record().*stepper.mute == 1) || (by < 0 ? value <= 0 : value >= stepper.most))
        return;
    value += by;
    showValues();
    if (stepper.mute) AudioController::AudioSettingsChanged();
}

void SettingsContent::muteClicked() {
    // Copies the state of all channels, not just the clicked one, so `muteAllClicked` can use this
    // method as well.
    for (const auto& [mute, box] : muteBoxes) record().*mute = box->checked();
    showValues();
    AudioController::AudioSettingsChanged();
}

void SettingsContent::muteAllClicked() {
    // Toggles just the boxes that differ from "mute all", since toggling one that already agrees
    // would turn it the wrong way.
    for (const auto& [mute, box] : muteBoxes)
        if (box->checked() != muteAllCheckBox->checked()) box->toggle();
    muteClicked();
}

// Starts from the record, which already has the steppers' values, and puts the boxes' states on
// top. The record itself isn't changed, so the caller has to save or apply the result.
UserDellbrineSettings SettingsContent::chosen() const {
    Settings settings = record();
    for (const auto* boxes : {&settingBoxes, &muteBoxes})
        for (const auto& [field, box] : *boxes) settings.*field = box->checked();
    return settings;
}

// An empty text means that there is nothing to switch: either the language is the same as at the
// start, or there is no box, as in the hub.
Text SettingsContent::newLanguage() const {
    return gameLanguageComboBox && gameLanguageComboBox->selected() != firstLanguage
               ? gameLanguageComboBox->selected()
               : Text();
}
