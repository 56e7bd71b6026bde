#include "social/edit_profile.h"

#include "account/account_calls.h"
#include "account/form_message.h"
#include "core/global.h"
#include "core/report.h"
#include "core/user_calls.h"
#include "play/look/play_look.h"
#include "sleuths/screens/edit_sleuth_portrait.h"
#include "social/social_look.h"
#include "social/social_sites.h"
#include "ui/controls/scrollbar.h"

using namespace PlayLook;
using namespace SocialLook;

namespace {

constexpr double GAP = 15, LEAST_WIDTH = 460, BUTTON_WIDTH = 120;

// The form is gone when the answers come. One box tells of both calls.
void tellFailure() {
    if (!Global::stage->childNamed("opacity"))
        FormMessage::show(TextIDs::getText(TextIDs::EditProfile), TextIDs::getText(TextIDs::Failed));
}

void answered(Answer& answer) {
    if (answer.result() != 1 || answer["message"].str().find("Fail") != std::string::npos) tellFailure();
}

// What the server has not taken differs again at the next Apply.
void accountLost(const Ref<User>& user, const Text& alias, int showBirthday) {
    user->Alias = alias;
    user->ShowBirthday = showBirthday;
    tellFailure();
}

} // namespace

void EditProfile::build(double width, double height) {
    guarded("UI.InterfaceComponents.EditProfile", "createInterface", [&] {
        sizeWidth = width;
        sizeHeight = height;
        const double windowWidth = std::max(LEAST_WIDTH, std::round(0.45 * width));
        window = {std::round((width - windowWidth) / 2), std::round(0.05 * height), windowWidth,
                  std::round(0.9 * height)};
        addChild(dimLayer(width, height, 0.6));
        panel = put(*this, make<Display>(), window.x, window.y);
        bottom = GAP + bottomOf(putInMiddle(*panel,
                                            printed(TextIDs::getText(TextIDs::EditProfile),
                                                    font(TextLibrary::LARGE, 0xFFD685)),
                                            {0, GAP, window.width, 0}));
        addRows();
        addPortrait();
        addButton(TextIDs::getText(TextIDs::Apply), (window.width - BUTTON_WIDTH) / 2, bottom + 3 * GAP,
                  0.08 * window.height, {this, &EditProfile::saveData});
        const double total = panel->measured().bottom() + GAP;
        panel->drawRect({1, 1, window.width - 2, total - 2},
                        {.fill = 0x333333, .line = 0x666666, .lineWidth = 2});

        auto scrollbar = make<Scrollbar>(Ref<Display>(this), panel, 0, window.y, window.width, window.height);
        scrollbar->setX(window.right() - Scrollbar::SCROLLBAR_WIDTH);
        scrollbar->setTotal(total);
        // Not over the whole form: the portrait picker keeps the wheel to itself.
        scrollbar->followWheel(children().front());
        scrollbar->followWheel(panel);
        put(*panel, closeSquare({this, &EditProfile::closeEditScreen}, "Close"),
            window.width - Scrollbar::SCROLLBAR_WIDTH - GAP - 25, GAP);
    });
}

// --- drawing ---

void EditProfile::addRows() {
    aliasInput = addInput(TextIDs::getText(TextIDs::Alias), Global::currentUser->Alias, 20);
    addField(TextIDs::getText(TextIDs::Gender), &UserProfile::Gender, 20);
    showAgeCheckBox = make<CheckBox>(TextIDs::getText(TextIDs::ShowAgeOnProfile), GAP, bottom + GAP, 25, 25,
                                     Global::currentUser->ShowBirthday, Text(), "White");
    panel->addChild(showAgeCheckBox);
    bottom += GAP + 25;
    addField(TextIDs::getText(TextIDs::Bio), &UserProfile::Description, 200);
    std::vector<SocialSite> sites(socialSites.begin(), socialSites.end());
    std::ranges::sort(sites, {}, &SocialSite::placeInEditor);
    for (const SocialSite& site : sites) addField(site.label(), site.handle, 30);
}

Ref<Input> EditProfile::addInput(const Text& label, const Text& text, int longest) {
    auto white = font(TextLibrary::NORMAL, 0xFFFFFF);
    const double x = std::round(0.4 * window.width), y = bottom + GAP;
    put(*panel, printedLine(label, white, x - GAP), GAP, y);
    auto input = make<Input>(Input::TEXT, x, y, std::round(0.5 * window.width), white->lineHeight() + 3,
                             longest, nullptr, Input::WHITE);
    input->name = label;
    input->setText(text);
    input->setTabIndex(aliasInput ? int(inputs.size()) + 2 : 1);
    panel->addChild(input);
    bottom = y + white->lineHeight();
    return input;
}

void EditProfile::addField(const Text& label, Text UserProfile::*field, int longest) {
    auto input = addInput(label, *Global::currentUserProfile.*field, longest);
    inputs.emplace_back(field, input);
}

void EditProfile::addPortrait() {
    const double x = std::round(0.35 * window.width) + 2 * GAP, y = bottom + 2 * GAP;
    picPlaceholder = put(*panel, make<Display>(), GAP, y);
    getProfilePicture();
    auto label =
        put(*panel, printed(TextIDs::getText(TextIDs::Avatar), font(TextLibrary::NORMAL, 0xFFFFFF)), x, y);
    addButton(TextIDs::getText(TextIDs::Change), x, bottomOf(label) + GAP, 0.07 * window.height,
              {this, &EditProfile::changeProfilePicture});
    bottom = bottomOf(picPlaceholder);
}

void EditProfile::addButton(const Text& label, double x, double y, double height, const Call& onClick) {
    ButtonData data;
    data.ButtonText = label;
    data.ButtonSizeWidth = BUTTON_WIDTH;
    data.ButtonSizeHeight = std::max(34.0, std::round(height));
    data.ButtonOnClick = onClick;
    put(*panel, make<Button>(data), std::round(x), y)->name = label;
}

void EditProfile::getProfilePicture() {
    picPlaceholder->removeChildren();
    picPlaceholder->addChild(ownPicture(std::round(0.35 * window.width), std::round(0.35 * window.height)));
}

void EditProfile::changeProfilePicture() {
    put(*this, make<EditSleuthPortrait>(sizeWidth, sizeHeight), 0, 0)
        ->on("portraitSelected", {this, &EditProfile::getProfilePicture});
}

// --- saving ---

void EditProfile::saveData() {
    UserProfile& profile = *Global::currentUserProfile;
    for (const auto& [field, input] : inputs) profile.*field = input->text();
    auto call = make<SvrEditUserProfile>(profile);
    call->whenLost = Call{&tellFailure};
    call->runServerCall({&answered});
    saveAccount();
    closeEditScreen();
}

// The alias and the age belong to the account.
void EditProfile::saveAccount() {
    const Ref<User> user = Global::currentUser;
    const Text alias = aliasInput->text().empty() ? user->Alias : aliasInput->text();
    if (alias == user->Alias && showAgeCheckBox->returnState() == user->ShowBirthday) return;
    const Call lost{&accountLost, user, user->Alias, user->ShowBirthday};
    AccountChanges changes;
    changes.alias = user->Alias = alias;
    changes.showBirthday = user->ShowBirthday = showAgeCheckBox->returnState();
    auto call = make<UserAccountUpdate>(changes);
    call->whenLost = lost;
    call->runServerCall({&answered});
}

void EditProfile::closeEditScreen() {
    send("update");
    removeFromParent();
}
