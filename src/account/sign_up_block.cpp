/*
 * Builds the form in which a guest signs up, and turns what was typed into a call. `build` must
 * run first, because it creates the controls that `checkedRegistration` and `disable` use.
 * `checkedRegistration` leaves the sending to its caller, who passes the server's answer to
 * `checkAnswer`.
 */
#include "account/sign_up_block.h"

#include "account/texts.h"
#include "core/email_check.h"
#include "core/global.h"
#include "core/local_storage.h"
#include "platform/codecs.h"
#include "text/language_translated_text.h"
#include "ui/controls/store_ui.h"
#include "ui/controls/url.h"
#include "ui/store/form_message.h"

namespace {

void viewTerms() {
    FormMessage::show(TextIDs::getText(TextIDs::TermsOfService), LanguageTranslatedText::getTextByID("9561"),
                      0.7 * Global::stage->stageWidth, 0.7 * Global::stage->stageHeight);
}

} // namespace

void SignUpBlock::build(double width, double height) {
    auto terms = make<URL>(TextIDs::getText(TextIDs::ViewTerms), Callback{&viewTerms},
                           HeaderButton::selectedBarButtonColor);
    terms->name = "terms";
    agreeCheckBox = StoreUI::checkBox(TextIDs::AgreeToTerms, 0, 0, CheckBox::EMPTY);
    agreeCheckBox->name = "agree";
    agreeCheckBox->tabEnabled = true;
    agreeCheckBox->tabIndex = 3;
    const Ref<Display> below[] = {terms, agreeCheckBox, keyboardNote(width)};

    // The three inputs, the link, the check box and the note have five gaps between them, which
    // share the height that is left. If 83 is left, a gap is floor(16.6) = 16. If 200 is left, 40
    // is cut to 24. If the lines need more than `height`, the gap stays at 2.
    double room = height - 3 * InputRows::ROW_HEIGHT;
    for (const auto& each : below) room -= each->height();
    const double gap = std::clamp(std::floor(room / 5), 2.0, 24.0);
    auto rows = make<InputRows>(std::vector<InputRows::Row>{{TextIDs::Username},
                                                            {TextIDs::Email},
                                                            {TextIDs::Password, Input::PASSWORD}},
                                width, gap);
    // These indexes follow the order of the rows above, so change both together.
    registerUsernameInput = rows->inputs[0];
    emailInput = rows->inputs[1];
    registerPasswordInput = rows->inputs[2];
    addChild(rows);
    double y = 3 * (InputRows::ROW_HEIGHT + gap);
    for (const auto& each : below) {
        each->setY(y);
        addChild(each);
        y += std::floor(each->height()) + gap;
    }
}

Ref<SvrNewUserAccount> SignUpBlock::checkedRegistration(const Text& autoLogin) const {
    // Remove blanks around the address, because phones add a blank after a word.
    const Text username = registerUsernameInput->text(), email = trimmed(emailInput->text()),
               password = registerPasswordInput->text();
    // The first entry that applies gives the only message, so the order matters. An address of
    // blanks is empty after trimming, and gets the message about empty fields, not the one about a
    // wrong address.
    const std::pair<bool, TextID> checks[] = {
        {username.empty() || email.empty() || password.empty(), TextIDs::PleaseFillOutAllFields},
        {!agreeCheckBox->checked(), TextIDs::PleaseReadAndAcceptTOS},
        {!emailCheck(email), TextIDs::EmailIsInvalid},
    };
    for (const auto& [isWrong, complaint] : checks) {
        if (!isWrong) continue;
        FormMessage::failed(TextIDs::getText(complaint));
        return {};
    }
    return make<SvrNewUserAccount>(LocalStorage::getTempID(), username, email, password, autoLogin);
}

bool SignUpBlock::isNameTaken(const Answer& answer) { return answer.result() == -5; }

// Only the result 1 counts as success. Codes other than -5 and -6 get their text from
// `FormMessage::reasonOf`.
bool SignUpBlock::checkAnswer(const Answer& answer) {
    constexpr int EMAIL_IN_USE = -6;
    const int result = answer.result();
    if (result == 1) return true;
    FormMessage::failed(isNameTaken(answer)      ? TextIDs::getText(TextIDs::UsernameAlreadyTaken)
                        : result == EMAIL_IN_USE ? TextIDs::getText(TextIDs::Emailalreadyinuse)
                                                 : FormMessage::reasonOf(answer));
    return false;
}

// Leaves the link to the terms as it is.
void SignUpBlock::disable() {
    for (const auto& input : {registerUsernameInput, emailInput, registerPasswordInput}) input->disable();
    agreeCheckBox->enabled = false;
}
