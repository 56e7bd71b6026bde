// The interface texts for logging in, the account and the settings. text/text_ids.h explains how to add one.
#pragma once

#include "text/text_ids.h"

namespace TextIDs {

// The account screen shows this below an input that was saved, and also as the result of the whole
// save. The code adds "!" for some inputs, so the text itself needs none.
inline constexpr TextID Updated{26223, 300690};
inline constexpr TextID Flags{37013, 372276};
inline constexpr TextID DebugControl{37014, 372277};

// Logging in, and creating an account
inline constexpr TextID Login{26144, 300611};
// Labels the first input of the sign-up block.
inline constexpr TextID Username{26147, 300614};
inline constexpr TextID Password{26148, 300615};
inline constexpr TextID ForgotPassword{26149, 300616};
inline constexpr TextID NewAccountSignUp{26156, 300623};
// Labels the link in the sign-up block that opens the terms. The window's title is
// `TermsOfService`.
inline constexpr TextID ViewTerms{26159, 300626};
inline constexpr TextID AgreeToTerms{26160, 300627};
inline constexpr TextID Back{26161, 300628};
inline constexpr TextID FacebookLogin{26165, 300632};
// The sign-up block shows this for the result -6, and `UsernameAlreadyTaken` for -5.
inline constexpr TextID Emailalreadyinuse{26166, 300633};
inline constexpr TextID Credentialsareincorrect{26167, 300634};
inline constexpr TextID LoginFailed{26170, 300637};
inline constexpr TextID PasswordResent{26173, 300640};
inline constexpr TextID ValidationEmailSent{26175, 300642};
inline constexpr TextID UsernameorPasswordblank{26179, 300646};
inline constexpr TextID Tryagain{26180, 300647};
inline constexpr TextID UnableconnectFacebook{26181, 300648};
inline constexpr TextID Enteryouremail{26182, 300649};
// Only the title of the window. The terms themselves are fetched by their own id in
// sign_up_block.cpp.
inline constexpr TextID TermsOfService{26187, 300654};
inline constexpr TextID UsernameAlreadyTaken{26189, 300656};
inline constexpr TextID Usernameisnotvalid{26190, 300657};
inline constexpr TextID PasswordsAreNotEqual{26193, 300660};
// Used when a guest signs up. The account screen has `IncorrectEmailFormat` for the same check of
// a new address.
inline constexpr TextID EmailIsInvalid{26194, 300661};

// The account
inline constexpr TextID Email{26236, 300703};
inline constexpr TextID Language{26238, 300705};
inline constexpr TextID UserAccountManagement{26246, 300713};
// This label and the next five follow the order of the inputs on the account screen. The screen
// adds ": " to each, and also uses the label as the name of the input.
inline constexpr TextID CurrentEmail{26248, 300715};
inline constexpr TextID NewEmail{26249, 300716};
inline constexpr TextID ReNewEmail{26250, 300717};
inline constexpr TextID CurrentPassword{26251, 300718};
inline constexpr TextID NewPassword{26252, 300719};
inline constexpr TextID ReNewPassword{26253, 300720};
inline constexpr TextID Alias{26256, 300723};
inline constexpr TextID OnlyShowAlias{26257, 300724};
// The account screen leaves this check box out if the setting "server" is empty.
inline constexpr TextID ReceiveNewsletters{26259, 300726};
// The check box with this label moves up in the footer if it is higher than 40, which happens when
// a translation needs two lines.
inline constexpr TextID ShowPublicInfo{26260, 300727};
inline constexpr TextID SaveChanges{26261, 300728};
// Stands after the label `CurrentPassword`, in place of the input, if the account has no password
// yet.
inline constexpr TextID Nopasswordset{26262, 300729};
inline constexpr TextID ConnecttoFacebook{26263, 300730};
inline constexpr TextID DisconnectfromFacebook{26264, 300731};
// The account screen adds "!" to this text, to `NewEmailNotMatch` and to `IncorrectEmailFormat`,
// but not to `WrongEmail`.
inline constexpr TextID NewPasswordNotMatch{26266, 300733};
inline constexpr TextID NewEmailNotMatch{26267, 300734};
inline constexpr TextID WrongEmail{26268, 300735};
inline constexpr TextID IncorrectEmailFormat{26269, 300736};
inline constexpr TextID FacebookConnectError{26270, 300737};
inline constexpr TextID FacebookDisconnectError{26271, 300738};
inline constexpr TextID FacebookDisconnectSuccess{26272, 300739};
inline constexpr TextID FacebookAccount{26273, 300740};
inline constexpr TextID Country{26274, 300741};
inline constexpr TextID ProvinceState{26277, 300744};

// Settings
inline constexpr TextID GameSettings{26380, 300846};
// The second number can't be worked out from the first. Here they are 300877 - 26381 = 274496
// apart, but for `Updated` 300690 - 26223 = 274467. Copy both when you move or add an entry.
inline constexpr TextID NotificationSettings{26381, 300877};
inline constexpr TextID ShowToolTips{26384, 300880};
inline constexpr TextID MapSettings{26386, 300882};
inline constexpr TextID DisplayNeighbourhood{26387, 300883};
inline constexpr TextID IncreaseSize{26388, 300884};
inline constexpr TextID DecreaseSize{26389, 300885};
inline constexpr TextID PushPinSize{26390, 300886};
inline constexpr TextID Auto{26391, 300887};
inline constexpr TextID XS{26392, 300888};
inline constexpr TextID S{26393, 300889};
inline constexpr TextID M{26394, 300890};
inline constexpr TextID L{26395, 300891};
inline constexpr TextID XL{26396, 300892};
inline constexpr TextID DebuggingSettings{26397, 300893};
// A `TextID` can also be made from one number, as here and in a few entries below.
inline constexpr TextID SaveScript{420029};
inline constexpr TextID SaveScriptInClipboard{420030};
inline constexpr TextID SubmitScript{420031};
inline constexpr TextID DisplayScripts{26398, 300894};
inline constexpr TextID LanguageSettings{26399, 300895};
inline constexpr TextID MuteMusic{26401, 300897};
inline constexpr TextID MuteSoundEffects{26402, 300898};
inline constexpr TextID MuteVoiceOver{26403, 300899};
inline constexpr TextID MuteConvoVoiceOver{420032};
inline constexpr TextID MuteAll{26404, 300900};
inline constexpr TextID Sound{26405, 300901};
inline constexpr TextID CurrentStatus{26406, 300902};
inline constexpr TextID LargeText{420033};
inline constexpr TextID RaiseVolume{420038};
inline constexpr TextID LowerVolume{420039};

// The title of the login form, and messages about a registration
inline constexpr TextID LogInToTalvenor{32267, 372201};
// The sign-up block tests for empty inputs before it tests whether the terms are accepted, so an
// empty form shows this message and not the next one.
inline constexpr TextID PleaseFillOutAllFields{32268, 372202};
inline constexpr TextID PleaseReadAndAcceptTOS{32269, 372203};
inline constexpr TextID UserCreated{32273, 372207};

// Texts that this game adds to those of the server. Add new texts here.
inline constexpr TextID LoggingIn = newText("LoggingIn");
// The string repeats the name of the constant. The compiler doesn't compare the two, so a typing
// error in the string goes unnoticed when the code is built.
inline constexpr TextID NewPasswordSaved = newText("NewPasswordSaved");
inline constexpr TextID FacebookInBrowser = newText("FacebookInBrowser");
inline constexpr TextID LanguageChanged = newText("LanguageChanged");
inline constexpr TextID StoryLanguage = newText("StoryLanguage");
inline constexpr TextID SureToChangeLanguage = newText("SureToChangeLanguage");
inline constexpr TextID RevertLanguage = newText("RevertLanguage");
inline constexpr TextID ChangeLanguage = newText("ChangeLanguage");
inline constexpr TextID NoTextOnClipboard = newText("NoTextOnClipboard");
inline constexpr TextID SubmitPasted = newText("SubmitPasted");

inline constexpr TextID Yes{26324, 300791};
inline constexpr TextID No{26325, 300792};

} // namespace TextIDs
