#include "account/user_account.h"

#include "account/facebook_user.h"
#include "account/session_user.h"
#include "account/texts.h"
#include "case/catalogue/countries.h"
#include "core/control_event.h"
#include "core/email_check.h"
#include "core/report.h"
#include "core/settings.h"
#include "core/user.h"
#include "core/user_calls.h"
#include "platform/codecs.h"
#include "platform/timer.h"
#include "sleuths/screens/texts.h"
#include "text/alphabet.h"
#include "text/language_translated_text.h"
#include "ui/controls/store_ui.h"
#include "ui/store/form_message.h"
#include "ui/store/input_rows.h"
#include "ui/store/modal_request.h"

using namespace StoreUI;

namespace {

// `INPUT` is the height of an input. `LINE` is the height of a row, which also has a line of text below its
// input.
constexpr double INPUT = 25, LINE = 44, EDGE = 10;
constexpr double FOOTER = 66, SOCIAL_HEIGHT = 80, LIST_HEIGHT = 140;
constexpr auto CHECK = "checkmark.png", CROSS = "xmark.png", CAUTION = "caution.png";
constexpr auto OUTCOME_BOX = "outcome";

constexpr struct {
    TextID label;
    unsigned mode = Input::TEXT;
    // The player's present name, which an empty input shows in pale letters. Null if the input isn't for a
    // name.
    Text User::*placeholder = nullptr;
} fields[] = {
    {TextIDs::CurrentEmail},
    {TextIDs::NewEmail},
    {TextIDs::ReNewEmail},
    {TextIDs::CurrentPassword, Input::PASSWORD},
    {TextIDs::NewPassword, Input::PASSWORD},
    {TextIDs::ReNewPassword, Input::PASSWORD},
    {TextIDs::FirstName, Input::TEXT, &User::FirstName},
    {TextIDs::LastName, Input::TEXT, &User::LastName},
    {TextIDs::Alias, Input::TEXT, &User::Alias},
};

// When the player saves changes of the account, the server answers with a message. The message can contain
// the words in `key`, which say what was saved and what has failed. If it contains "aliasSuccess", for
// example, the screen shows "Saved" below the input for the alias (`field`). For "EmailFail", it shows "Not
// saved" below the input for the new e-mail address. `end` is added to "Saved" or "Not saved".
constexpr struct {
    const char* key;
    UserAccount::Field field;
    bool isSuccess;
    const char* end = "";
} answerKeys[] = {
    {"firstnameSuccess", UserAccount::FIRST_NAME, true, "!"},
    {"lastnameSuccess", UserAccount::LAST_NAME, true},
    {"aliasSuccess", UserAccount::ALIAS, true},
    {"passwordSuccess", UserAccount::NEW_PASSWORD, true},
    {"emailSuccess", UserAccount::NEW_EMAIL, true},
    {"PasswordFail", UserAccount::NEW_PASSWORD, false, "!"},
    {"EmailFail", UserAccount::NEW_EMAIL, false},
};

Text words(const TextID& id) { return TextIDs::getText(id); }

using Option = std::pair<Text, Text>; // the name that the player sees, and the id

void addByName(ComboBox& list, std::vector<Option>& options) {
    std::ranges::sort(options, {}, [](const Option& option) { return alphabeticalKey(option.first); });
    for (const auto& [name, id] : options) list.addOption(name, id);
}

void addLabel(Display& section, const Text& label, double y) {
    put(section, printed(label, font(TextLibrary::NORMAL)), EDGE, y + 2);
}

} // namespace

void UserAccount::build(double width, double height) {
    name = "UserAccount";
    MarketPlaceModuleResize(width, height);
    on("wheel", {this, &UserAccount::wheelTurned});
    auto call = make<UserDataGrab>();
    call->whenLost = {this, &Display::removeFromParent};
    ModalRequest::run(call, {this, &UserAccount::recordArrived});
}

void UserAccount::MarketPlaceModuleResize(double width, double height) {
    tabSize = {width, height};
    panelWidth = std::round(0.8 * width);
    panelHeight = std::round(0.9 * height);
    sectionWidth = std::round(0.8 * panelWidth);
    if (panel) createInterface();
}

void UserAccount::recordArrived(Answer& answer) {
    if (!answer["userData"].empty()) createInterface();
}

// --- drawing ---

void UserAccount::createInterface() {
    guarded("UI.UserAccount", "createInterface", [&] {
        const double scrolled = scrollbar ? scrollbar->rect().y : 0;
        draw({.width = panelWidth,
              .height = panelHeight,
              .title = words(TextIDs::UserAccountManagement),
              .dim = 0.6,
              .over = tabSize});
        const double top = 50, viewHeight = panelHeight - top - FOOTER,
                     viewWidth = std::round(0.85 * panelWidth);
        content = put(*panel, make<Display>(), std::round((panelWidth - viewWidth) / 2), top);
        bottom = 0;
        addInputs(EMAIL);
        addInputs(PASSWORD);
        aliasCheckBox =
            checkBox(TextIDs::OnlyShowAlias, EDGE, EDGE + 3 * LINE, Global::currentUser->ShowAsAlias);
        addInputs(FIRST_NAME, 35)->addChild(aliasCheckBox);
        addPlace();
        const double total = bottom + EDGE + LIST_HEIGHT; // with room for the open list of provinces
        // Show the section for Facebook if the player can log in there, because accounts can't be linked
        // without that. Also show it if this account is linked already, so that the player can remove the
        // link.
        if (FacebookUser::canLogIn() || !Global::currentUser->FacebookID.empty()) {
            auto social = newSection(SOCIAL_HEIGHT);
            addLabel(*social, words(TextIDs::FacebookAccount) + ":", EDGE + 4);
            if (!facebookLink) facebookLink = make<FacebookLink>();
            facebookLink->draw(sectionWidth - 2 * EDGE);
            put(*social, facebookLink, EDGE, EDGE);
        }
        placeSection->moveToTop(); // its open lists must cover the section below

        // Draw an invisible area, so that the player can also scroll by dragging the space between the
        // sections.
        content->drawRect({0, 0, viewWidth, total}, Layout::UNSEEN);
        scrollbar = make<Scrollbar>(panel, content, content->x() + sectionWidth + EDGE, top, viewWidth,
                                    viewHeight, true);
        scrollbar->setTotal(total);
        scrollbar->scroll(-scrolled);
        createFooter();
        showOutcome(complaint, FAILURE_COLOUR);
    });
}

void UserAccount::createFooter() {
    const User& user = *Global::currentUser;
    const double top = panelHeight - FOOTER + 6;
    auto save = addButton(*panel, TextIDs::SaveChanges, {panelWidth - 130 - 12, top + 2, 130, 42},
                          {this, &UserAccount::saveChanges});
    save->name = "save";
    save->clicksOnce = true; // or a double click could save twice, and remove messages about the first save
    emailSubscriptionCheckBox = checkBox(TextIDs::ReceiveNewsletters, 16, top + 10, user.EmailSubscription);
    // Leave out the choice about the newsletter on the built-in server, because that server sends no e-mail.
    const bool hasNewsletter = !Settings::text("server").empty();
    const double x = hasNewsletter ? std::round(rightOf(emailSubscriptionCheckBox)) + 16 : 16;
    infoPublicCheckBox = checkBox(TextIDs::ShowPublicInfo, x, top + 10, user.InfoPublic, save->x() - x - 36);
    if (infoPublicCheckBox->height() > 40) infoPublicCheckBox->setY(top); // its label has two lines
    emailSubscriptionCheckBox->setY(infoPublicCheckBox->y());
    if (hasNewsletter) panel->addChild(emailSubscriptionCheckBox);
    panel->addChild(infoPublicCheckBox);
}

Ref<Display> UserAccount::newSection(double height) {
    auto section = put(*content, make<Display>(), 0, bottom);
    section->drawRoundRect({0, 0, sectionWidth, height}, CORNER, {.fill = 0, .opacity = 0.3});
    bottom += height + EDGE;
    return section;
}

// Adds a section with the inputs for `first` and the next two fields, and returns the section.
Ref<Display> UserAccount::addInputs(Field first, double extraHeight) {
    const User& user = *Global::currentUser;
    auto section = newSection(EDGE + 3 * LINE + extraHeight);
    const double x = std::round(sectionWidth / 2), width = sectionWidth - x - INPUT - 2 * EDGE;
    for (int field = first; field < first + 3; ++field) {
        const auto& [label, mode, placeholder] = fields[field];
        const double y = EDGE + (field - first) * LINE;
        const bool isAbsent = field == PASSWORD && !user.hasPassword;
        addLabel(*section, words(label) + ": " + (isAbsent ? words(TextIDs::Nopasswordset) : ""), y);
        auto input = inputIn({x, y, width, INPUT}, placeholder ? 50 : LONGEST_INPUT,
                             placeholder ? user.*placeholder : "", mode);
        input->name = label;
        input->setTabIndex(field);
        if (!placeholder)
            input->on(ControlEvent::INPUT_KEYDOWN, {this, &UserAccount::keyTyped, Field(field)});
        if (!isAbsent) section->addChild(input);
        const Row before =
            std::exchange(rows[field], {input, put(*section, make<Display>(), x + width + EDGE, y),
                                        put(*section, make<Display>(), x, y + INPUT + 1)});
        if (!before.input) continue;
        showSign(field, before.sign->name);
        showMark(Field(field), before.mark, before.isSuccess);
    }
    return section;
}

void UserAccount::addPlace() {
    placeSection = newSection(2 * LINE + 5);
    addLabel(*placeSection, words(TextIDs::Country) + ":", EDGE + 2);
    addLabel(*placeSection, words(TextIDs::ProvinceState) + ":", EDGE + 2 + LINE);
    // Keep what the player has chosen when the screen is redrawn.
    const Text country = countryComboBox ? countryComboBox->selected() : Global::currentUser->CountryID,
               province = stateProvinceComboBox ? stateProvinceComboBox->selected()
                                                : Global::currentUser->StateProvinceID;
    countryComboBox = make<ComboBox>(std::round(sectionWidth / 2), EDGE, sectionWidth / 2 - EDGE, 28, nullptr,
                                     LIST_HEIGHT, false, ComboBox::BLUE);
    if (!Countries::CountryDictionary.has(Global::currentUser->CountryID)) countryComboBox->addOption("", "");
    std::vector<Option> countries;
    for (const auto& each : Countries::CountryDictionary)
        countries.emplace_back(LanguageTranslatedText::getTextByID(each->NameID), each->CountryID);
    addByName(*countryComboBox, countries);
    countryComboBox->setSelectedByValue(country);
    countryComboBox->on(ControlEvent::OPTION_CHANGE, {this, &UserAccount::createProvincePicker});
    placeSection->addChild(countryComboBox);
    createProvincePicker();
    stateProvinceComboBox->setSelectedByValue(province);
}

void UserAccount::createProvincePicker() {
    if (stateProvinceComboBox) stateProvinceComboBox->removeFromParent();
    stateProvinceComboBox = make<ComboBox>(countryComboBox->x(), EDGE + LINE, countryComboBox->controlWidth,
                                           28, nullptr, LIST_HEIGHT, false, ComboBox::BLUE);
    std::vector<Option> provinces;
    for (const auto& each : Provinces::ProvinceDictionary)
        if (each->CountryID == countryComboBox->selected())
            provinces.emplace_back(LanguageTranslatedText::getTextByID(each->NameID), each->ProvinceID);
    addByName(*stateProvinceComboBox, provinces);
    placeSection->addChild(stateProvinceComboBox);
}

void UserAccount::wheelTurned(PointerEvent& event) {
    if (scrollbar && !countryComboBox->active() && !stateProvinceComboBox->active())
        scrollbar->scroll(20 * event.delta);
}

// --- while the player types ---

// Returns what the player has typed into a row. In the rows for e-mail addresses, removes the blanks at both
// ends, because phones add a blank after a word.
Text UserAccount::typed(int field) const {
    const Text text = rows[field].input->text();
    return field < PASSWORD ? Text(trimmed(text)) : text;
}

void UserAccount::keyTyped(Field field) {
    if (field == PASSWORD) return showSign(field, typed(field).empty() ? nullptr : CAUTION);
    if (field == EMAIL)
        return showSign(field, typed(field) == Global::currentUser->Email ? CHECK
                               : typed(field).empty()                     ? nullptr
                                                                          : CROSS);
    const int first = field < PASSWORD ? NEW_EMAIL : NEW_PASSWORD, again = first + 1;
    const bool isSound = first == NEW_PASSWORD || emailCheck(typed(first));
    showSign(first, isSound ? CHECK : typed(first).empty() ? nullptr : CROSS);
    showSign(again, !isSound ? nullptr : typed(again) == typed(first) ? CHECK : CROSS);
}

void UserAccount::showSign(int field, const Text& picture) {
    const auto& sign = rows[field].sign;
    sign->removeChildren();
    sign->name = picture;
    if (picture.isSet()) sign->addChild(packaged(picture, INPUT, INPUT));
}

// --- saving ---

Text UserAccount::badEmail() const {
    if (typed(EMAIL).empty() && typed(NEW_EMAIL).empty() && typed(EMAIL_AGAIN).empty()) return "";
    if (typed(EMAIL) != Global::currentUser->Email) return words(TextIDs::WrongEmail);
    if (!typed(NEW_EMAIL).empty() && !emailCheck(typed(NEW_EMAIL)))
        return words(TextIDs::IncorrectEmailFormat) + "!";
    return typed(NEW_EMAIL) != typed(EMAIL_AGAIN) ? words(TextIDs::NewEmailNotMatch) + "!" : "";
}

Text UserAccount::badPassword() const {
    return typed(NEW_PASSWORD) != typed(PASSWORD_AGAIN) ? words(TextIDs::NewPasswordNotMatch) + "!" : "";
}

void UserAccount::saveChanges() {
    AccountChanges changes;
    if (typed(EMAIL) == Global::currentUser->Email) {
        changes.emailCurrent = typed(EMAIL);
        if (badEmail().empty()) changes.emailNew = changes.emailNewVerify = typed(NEW_EMAIL);
    }
    if (!typed(NEW_PASSWORD).empty()) {
        changes.passwordCurrent = typed(PASSWORD);
        if (badPassword().empty()) changes.passwordNew = changes.passwordNewVerify = typed(NEW_PASSWORD);
    }
    changes.nameFirst = typed(FIRST_NAME);
    changes.nameLast = typed(LAST_NAME);
    changes.alias = typed(ALIAS);
    changes.showOnlyAlias = aliasCheckBox->returnState();
    changes.infoPublic = infoPublicCheckBox->returnState();
    changes.emailSubscription = emailSubscriptionCheckBox->returnState();
    changes.countryID = countryComboBox->selected();
    changes.stateProvinceID = stateProvinceComboBox->selected();
    ModalRequest::run(make<UserAccountUpdate>(changes),
                      {this, &UserAccount::saved, badEmail(), badPassword()});
}

void UserAccount::saved(const Text& emailComplaint, const Text& passwordComplaint, Answer& answer) {
    const std::string message = answer["message"].str();
    auto says = [&](const char* key) { return message.find(key) != message.npos; };
    // If a new name was saved, redraw the screen, because empty inputs show the saved names in pale letters.
    // Also redraw it after the first password, because it then needs an input for the current one.
    const bool isFirstPassword = Global::currentUser->hasPassword && !rows[PASSWORD].input->parent;
    if (isFirstPassword || std::ranges::any_of(answerKeys, [&](auto& each) {
            return each.field >= FIRST_NAME && says(each.key);
        })) {
        rows = {};
        createInterface();
    }
    showOutcome("", FAILURE_COLOUR);
    for (int field = 0; field < FIELDS; ++field) showMark(Field(field), "", false);

    // First show the mistakes that the screen itself has found. If the server's answer has a result for the
    // same row, the row shows that result instead.
    showMark(NEW_EMAIL, emailComplaint, false);
    showMark(NEW_PASSWORD, passwordComplaint, false);
    for (const auto& [key, field, isSuccess, end] : answerKeys) {
        if (!says(key)) continue;
        showMark(field, words(isSuccess ? TextIDs::Updated : TextIDs::Failed) + end, isSuccess);
        if (isSuccess && field < FIRST_NAME)
            for (int each : {field - 1, int(field), field + 1}) {
                rows[each].input->clear();
                showSign(each, nullptr);
            }
    }
    // Also show one result for the whole save, because the country and the check boxes have no line for a
    // result. But don't report a success if the typed e-mail addresses or passwords have a mistake.
    if (says("Fail") || (answer.result() != 1 && !message.empty()))
        showOutcome(FormMessage::reasonOf(answer), FAILURE_COLOUR);
    else if (answer.result() == 1 && emailComplaint.empty() && passwordComplaint.empty())
        showOutcome(words(TextIDs::Updated), SUCCESS_COLOUR);
}

void UserAccount::showMark(Field field, const Text& mark, bool isSuccess) {
    Row& row = rows[field];
    row.mark = mark;
    row.isSuccess = isSuccess;
    row.status->removeChildren();
    auto line = printed(mark, font(TextLibrary::SMALL, isSuccess ? SUCCESS_COLOUR : FAILURE_COLOUR));
    put(*row.status, line, std::min(0.0, sectionWidth - EDGE - row.status->x() - line->width()), 0);
}

// Shows the result of a save in a box above the footer. An error message stays there, and a success message
// disappears after three seconds. An empty message removes the box.
void UserAccount::showOutcome(const Text& message, int colour) {
    panel->removeChildNamed(OUTCOME_BOX);
    complaint = colour == FAILURE_COLOUR ? message : "";
    if (message.empty()) return;
    auto box = make<Display>();
    box->name = OUTCOME_BOX;
    box->mouseEnabled = box->mouseChildren = false;
    auto text = put(*box, printed(message, font(TextLibrary::SMALL, colour), 0.6 * panelWidth), EDGE, EDGE);
    const Rect size{0, 0, text->width() + 2 * EDGE, text->height() + 2 * EDGE};
    box->drawRoundRect(size, CORNER, {.fill = HeaderButton::barButtonColor, .line = colour, .lineWidth = 2});
    put(*panel, box, std::round((panelWidth - size.width) / 2), panelHeight - FOOTER - size.height);
    if (colour == SUCCESS_COLOUR) after(3000, {box, &Display::removeFromParent});
}
