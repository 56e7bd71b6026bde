/*
 * Shows the player's profile as a scrolled form and saves it in up to two calls to the server. The
 * inputs are filled from `Global::currentUserProfile` and `Global::currentUser`, and each profile
 * input is kept in `inputs` with the member it edits, so saveData() can write the texts back
 * without knowing the fields. The profile is sent first, and only after it is accepted does
 * profileSaved() compare alias and check box with the account and send those if needed. The form
 * closes when both steps are done, and a refusal leaves it open.
 */
#include "social/edit_profile.h"

#include "account/account_calls.h"
#include "account/texts.h"
#include "core/global.h"
#include "core/report.h"
#include "core/user_calls.h"
#include "platform/fingertip.h"
#include "sleuths/screens/edit_sleuth_portrait.h"
#include "sleuths/screens/texts.h"
#include "social/social_sites.h"
#include "social/social_ui.h"
#include "social/texts.h"
#include "text/common_texts.h"
#include "ui/controls/store_ui.h"
#include "ui/store/form_message.h"
#include "ui/store/modal_request.h"
#include "ui/store/scrolled_area.h"

using namespace StoreUI;
using namespace SocialUI;

namespace {

constexpr double GAP = 15, LEAST_WIDTH = 460, BUTTON_WIDTH = 140, BUTTON_HEIGHT = 36;
constexpr double ROW_HEIGHT = 26, PORTRAIT = 84;

// Rows are spaced so that the distance from one to the next is what Fingertip::widened() makes of
// 33. If it leaves 33 unchanged, the gap is 7.
double rowGap() { return Fingertip::widened(ROW_HEIGHT + 7) - ROW_HEIGHT; }

// A result of 1 isn't enough, because the message can still report a failure. The search is
// case-sensitive: "Failed" counts as a refusal, "failed" doesn't. A refusal is shown to the player
// here, so callers only have to stop.
bool checkAnswer(const Answer& answer) {
    if (answer.result() == 1 && answer["message"].str().find("Fail") == std::string::npos) return true;
    FormMessage::show(TextIDs::getText(TextIDs::EditProfile), FormMessage::reasonOf(answer, TextIDs::Failed));
    return false;
}

} // namespace

void EditProfile::MarketPlaceModuleResize(double width, double height) {
    guarded("UI.InterfaceComponents.EditProfile", "createInterface", [&] {
        sizeWidth = width;
        sizeHeight = height;
        // At a width of 1000, 45 percent would be 450, so the minimum of 460 applies. At 1200 the
        // window is 540 wide.
        const double windowWidth = std::max(LEAST_WIDTH, std::round(0.45 * width));
        const double windowHeight = std::round(0.9 * height), footer = BUTTON_HEIGHT + 2 * MARGIN;
        draw({.width = windowWidth,
              .height = windowHeight,
              .title = TextIDs::getText(TextIDs::EditProfile),
              .dim = 0.6,
              .over = Point{width, height}});
        addButton(
            *panel, TextIDs::Apply,
            {(windowWidth - BUTTON_WIDTH) / 2, windowHeight - footer + MARGIN, BUTTON_WIDTH, BUTTON_HEIGHT},
            {this, &EditProfile::saveData});

        // The area ends above the footer, so the Apply button stays in place while the rows
        // scroll.
        auto area = make<ScrolledArea>(Rect{0, inside.y, inside.width - 2, inside.height - footer}, 0, false);
        panel->addChild(area);
        rows = area->content;
        rowWidth = area->rowWidth();
        // addRows() must come before addPortrait(), which takes its left edge from the alias input
        // and continues at `bottom`. The total height can be set only after both.
        addRows();
        addPortrait();
        area->setTotal(bottom + rowGap());
        area->followWheel(childNamed("layer"));
    });
}

// --- drawing ---

void EditProfile::addRows() {
    bottom = 0;
    // Forget the inputs of an earlier drawing, or saveData() would also read texts from inputs
    // that are no longer shown.
    inputs.clear();
    // While this is null, addInput() knows that it is making the first input.
    aliasInput = nullptr;
    aliasInput = addInput(TextIDs::getText(TextIDs::Alias), Global::currentUser->Alias, 20);
    addField(TextIDs::getText(TextIDs::Gender), &UserProfile::Gender, 20);
    showAgeCheckBox =
        checkBox(TextIDs::ShowAgeOnProfile, GAP, bottom + rowGap(), Global::currentUser->ShowBirthday);
    rows->addChild(showAgeCheckBox);
    bottom += rowGap() + ROW_HEIGHT;
    addField(TextIDs::getText(TextIDs::Bio), &UserProfile::Description, 200);
    // Sorts a copy, so the order of the shared list stays as other code expects it.
    std::vector<SocialSite> sites(socialSites.begin(), socialSites.end());
    std::ranges::sort(sites, {}, &SocialSite::placeInEditor);
    for (const SocialSite& site : sites) addField(site.label(), site.handle, 30);
}

Ref<Input> EditProfile::addInput(const Text& label, const Text& text, int longest) {
    const double x = std::round(0.45 * rowWidth), y = bottom + rowGap();
    put(*rows, printedLine(label, font(TextLibrary::NORMAL), x - GAP), GAP, y + 3);
    auto input = inputIn({x, y, rowWidth - x, ROW_HEIGHT}, longest);
    input->name = label;
    input->setText(text);
    // The alias gets 1. Profile inputs are added to `inputs` only after this line, so the first
    // sees size 0 and gets 2, the next gets 3, and so on.
    input->setTabIndex(aliasInput ? int(inputs.size()) + 2 : 1);
    rows->addChild(input);
    bottom = y + ROW_HEIGHT;
    return input;
}

// `field` points to a member of UserProfile. It serves to read the current text here and to write
// the edited one in saveData().
void EditProfile::addField(const Text& label, Text UserProfile::*field, int longest) {
    auto input = addInput(label, *Global::currentUserProfile.*field, longest);
    inputs.emplace_back(field, input);
}

void EditProfile::addPortrait() {
    const double x = aliasInput->x(), y = bottom + GAP;
    put(*rows, printed(TextIDs::getText(TextIDs::Avatar), font(TextLibrary::NORMAL)), GAP, y);
    // The placeholder stays in the form while its content changes, so a new portrait can be shown
    // without drawing the rows again and losing what the player has typed.
    picPlaceholder = put(*rows, make<Display>(), x, y);
    getProfilePicture();
    put(*rows,
        dialogButton(TextIDs::Change, rowWidth - x - PORTRAIT - MARGIN, BUTTON_HEIGHT,
                     {this, &EditProfile::changeProfilePicture}),
        x + PORTRAIT + MARGIN, y + (PORTRAIT - BUTTON_HEIGHT) / 2);
    bottom = y + PORTRAIT;
}

void EditProfile::getProfilePicture() {
    picPlaceholder->removeChildren();
    picPlaceholder->addChild(ownPicture(PORTRAIT));
}

void EditProfile::changeProfilePicture() {
    put(*this, make<EditSleuthPortrait>(sizeWidth, sizeHeight), 0, 0)
        ->on("portraitSelected", {this, &EditProfile::getProfilePicture});
}

// --- saving ---

void EditProfile::saveData() {
    // Edits go into a copy, so the current profile stays unchanged if the server refuses. Members
    // without an input keep their present values.
    auto profile = make<UserProfile>();
    *profile = *Global::currentUserProfile;
    for (const auto& [field, input] : inputs) (*profile).*field = input->text();
    // The current profile is passed along too, so that profileSaved() can tell whether it has been
    // replaced in the meantime.
    ModalRequest::run(make<SvrEditUserProfile>(*profile), {this, &EditProfile::profileSaved, profile,
                                                           Ref<UserProfile>(Global::currentUserProfile)});
}

// Runs when the server has answered the call that saves the profile. If the profile is saved, a second call
// saves a new alias and a change of the check box for the age, because these belong to the account.
void EditProfile::profileSaved(const Ref<UserProfile>& profile, const Ref<UserProfile>& before,
                               Answer& answer) {
    if (!checkAnswer(answer)) return;
    // If the server's answer had no profile, the current profile is still the old one. Replace it with the
    // profile that was sent.
    if (Global::currentUserProfile == before) Global::currentUserProfile = profile;
    const User& user = *Global::currentUser;
    AccountChanges changes;
    // An empty alias means that the old one is kept, so the player can't clear it here.
    changes.alias = aliasInput->text().empty() ? user.Alias : aliasInput->text();
    changes.showBirthday = showAgeCheckBox->returnState();
    // Without a change to the account there is no second call, and the form closes at once.
    if (changes.alias == user.Alias && changes.showBirthday == user.ShowBirthday) return close();
    ModalRequest::run(make<UserAccountUpdate>(changes), {this, &EditProfile::accountSaved});
}

// If this call is refused, the profile from the first call is already saved. Pressing Apply again
// sends the profile once more before the account.
void EditProfile::accountSaved(Answer& answer) {
    if (checkAnswer(answer)) close();
}
