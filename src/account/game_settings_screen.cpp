#include "account/game_settings_screen.h"

#include "account/author_tools.h"
#include "account/session_user.h"
#include "account/texts.h"
#include "analytics/analytic_data.h"
#include "core/global.h"
#include "core/report.h"
#include "play/main_game_data.h"
#include "play/main_screen_dynamic.h"
#include "play/map/game_map.h"
#include "play/ui/framed_panel.h"
#include "play/upper_layers.h"
#include "text/language_calls.h"
#include "ui/controls/scrollbar.h"
#include "ui/services/audio_controller.h"
#include "ui/services/manage_message_box.h"
#include "ui/store/form_message.h"
#include "ui/store/modal_request.h"
#include "ui/store/store_window.h"

using namespace PlayUI;

namespace {

constexpr auto CLASS = "UI.GameSettingsScreen";
// Roughly the width of the space on each side of the settings. The right side, which has the scrollbar, is 5
// wider, and the left side 5 narrower.
constexpr double SIDE = 36;

void changeLanguage(const Text& languageID) {
    chooseLanguage(languageID);
    MainGameData::LoadAllCaseData(true);
}

void afterSave(MainScreenDynamic* caseScreen) {
    if (auto map = caseScreen->currentGameMap()) {
        map->displayNeighbourhoods = Global::DisplayNeighbourhoods;
        map->clearAndDrawEverything(); // shows the markers in their new size
    }
}

// Tells the player why the server has refused the settings. Only used in the hub: during a play,
// `tellNothingIsSaved` already tells the player when the server can't save anything.
void tellRefusal(Answer& answer) {
    if (answer.result() != 1) FormMessage::failed(FormMessage::reasonOf(answer));
}

// Saves settings that the player hasn't changed: the protocol asks for a save whenever the settings close.
// Ignores the answer, because the player doesn't wait for it, and may have changed a setting before it comes.
class UnchangedSettings : public UserGameSettingsUpdate {
    void takeEcho(Answer&) override {}
};

void confirmLanguage(const Ref<Display>& caseScreen, const Text& languageID) {
    ManageMessageBox::ask(TextIDs::getText(TextIDs::LanguageChanged),
                          TextIDs::getText(TextIDs::SureToChangeLanguage),
                          {{TextIDs::getText(TextIDs::No), {}, TextIDs::getText(TextIDs::RevertLanguage)},
                           {TextIDs::getText(TextIDs::Yes),
                            {whileOnStage(caseScreen), &changeLanguage, languageID},
                            TextIDs::getText(TextIDs::ChangeLanguage)}});
}

} // namespace

void GameSettingsScreen::build(bool isInStore) {
    isMarket = isInStore;
    on("removedFromStage", {this, &GameSettingsScreen::stopListening});
}

void GameSettingsScreen::bounds(double width, double height) {
    guarded(CLASS, "bounds", [&] {
        removeChildren();
        Global::stage->on("programEnds", {this, &GameSettingsScreen::programEnds});
        const double panelWidth = std::round(std::max(0.3 * width, SettingsContent::leastWidth() + 2 * SIDE));
        const double panelHeight = std::round(0.8 * height);
        if (isMarket)
            createMarketPlaceholders(panelWidth, panelHeight);
        else
            createPlaceholders(width, height, panelWidth, panelHeight);
    });
}

void GameSettingsScreen::createMarketPlaceholders(double panelWidth, double panelHeight) {
    auto window = make<StoreWindow>(StoreWindow::Options{.width = panelWidth,
                                                         .height = panelHeight,
                                                         .title = TextIDs::getText(TextIDs::GameSettings),
                                                         .dim = 0.75},
                                    Callback{this, &GameSettingsScreen::closeGameSettingsScreen});
    addChild(window);
    createContent(window->panel, window->inside.grown(-2))->followWheel(window);
}

void GameSettingsScreen::createPlaceholders(double width, double height, double panelWidth,
                                            double panelHeight) {
    const Callback close{this, &GameSettingsScreen::closeGameSettingsScreen};
    auto panel = make<FramedPanel>(
        panelWidth, panelHeight,
        Ground{theme().chapterBackgroundImage, theme().settingBkgrdColour, theme().settingBkgrdOpacity});
    panel->showOver(*this, width, height, 0.6); // darkens the screens below
    children().front()->on("click", close);
    panel->addTitle(TextIDs::getText(TextIDs::GameSettings), font(TextLibrary::LARGE, IVORY));
    panel->addCloseButton(close);
    const double top = panel->contentArea().y - FramedPanel::PADDING, line = frameThickness();
    scrollbar = createContent(panel, {line, top, panelWidth - 2 * line, panelHeight - line - top});
    Global::stage->on("wheel", {this, &GameSettingsScreen::wheelTurned});
    content->on("showCurrentStatus", {this, &GameSettingsScreen::showCurrentStatus});
}

void GameSettingsScreen::showCurrentStatus() {
    saveSettings();
    AuthorTools::showCurrentStatus();
    removeFromParent();
}

Ref<Scrollbar> GameSettingsScreen::createContent(const Ref<Display>& panel, const Rect& room) {
    const double left = SIDE - 5, width = room.right() + room.x - 2 * SIDE;
    content = put(*panel, make<SettingsContent>(width, isMarket), left, room.y);
    const double total = content->height();
    auto bar = make<Scrollbar>(panel, content, 0, room.y, room.right() - left, room.height, isMarket);
    bar->setX(room.right() - Scrollbar::SCROLLBAR_WIDTH);
    bar->setTotal(total);
    return bar;
}

void GameSettingsScreen::wheelTurned(PointerEvent& event) {
    if (scrollbar) scrollbar->scroll(20 * event.delta);
}

void GameSettingsScreen::stopListening() {
    Global::stage->off("wheel", {this, &GameSettingsScreen::wheelTurned});
    Global::stage->off("programEnds", {this, &GameSettingsScreen::programEnds});
}

// Saves the settings when the program ends. If the player has just chosen another language for the story,
// this choice is lost, because the player can't confirm it any more.
void GameSettingsScreen::programEnds() { make<UserGameSettingsUpdate>(content->chosen())->runServerCall(); }

void GameSettingsScreen::saveSettings() {
    const auto caseScreen = MainScreenDynamic::shown(); // empty in the hub
    // Use the new text size at once, because the screens are redrawn before the server answers. The other
    // settings can wait for the answer.
    const UserDellbrineSettings chosen = content->chosen();
    Global::currentUserSettings->largeText = chosen.largeText;
    AudioController::AudioSettingsChanged();
    const bool redrawsMap = caseScreen && needsRedraw(PlayerSetting::Redraw::map);
    const bool isChanged = std::ranges::any_of(
        playerSettings, [&](auto& setting) { return before.*setting.field != chosen.*setting.field; });
    if (caseScreen && !isChanged)
        make<UnchangedSettings>(chosen)->runServerCall();
    else
        ModalRequest::run(make<UserGameSettingsUpdate>(chosen), redrawsMap ? Callback{&afterSave, caseScreen}
                                                                : caseScreen ? Callback()
                                                                             : Callback{&tellRefusal});
    if (Text language = content->newLanguage(); language.isSet()) confirmLanguage(caseScreen, language);
}

bool GameSettingsScreen::needsRedraw(PlayerSetting::Redraw what) const {
    const UserDellbrineSettings chosen = content->chosen();
    return std::ranges::any_of(playerSettings, [&](const PlayerSetting& setting) {
        return setting.redraw == what && before.*setting.field != chosen.*setting.field;
    });
}

void GameSettingsScreen::closeGameSettingsScreen() {
    sendAnalytics(
        AnalyticsConstants::Dellbrine_Case_Main_Navigation_Bar_Settings_Button_Close_Settings_Button, -1,
        "SETclose");
    guarded(CLASS, "closeGameSettingsScreen", [&] {
        const bool redrawsScreens = needsRedraw(PlayerSetting::Redraw::screens);
        saveSettings();
        removeFromParent();
        if (auto screen = MainScreenDynamic::shown(); screen && redrawsScreens) screen->resize();
    });
}

// Opens the settings above the screen of the play. The player can't use that screen until the settings are
// closed.
void UpperLayers::openSettings() {
    if (!MainScreenDynamic::shown()) return;
    auto settings = make<GameSettingsScreen>();
    settings->name = GameSettingsScreen::NAME;
    Global::stage->addChild(settings);
    settings->bounds(Global::stage->stageWidth, Global::stage->stageHeight);
}
