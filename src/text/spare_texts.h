// Interface texts that no screen uses yet. To use one, move its line to the `texts.h` of the layer (folder of
// src/) that needs it.
#pragma once

#include "text/text_ids.h"

namespace TextIDs {

// Logging in, and creating an account
inline constexpr TextID Version{26145, 300612};
// A TextID is made here from two numbers, or from one. In this group, the second number is the
// first plus 274467: for this line, 26151 + 274467 = 300618. Other groups have other distances, so
// a line must be moved with both its numbers, and neither can be calculated from the other.
inline constexpr TextID AccountEmail{26151, 300618};
inline constexpr TextID DontHaveAccount{26152, 300619};
// When a constant moves to a `texts.h`, its line here must go. A source file that includes both
// headers would otherwise define the same name twice in the namespace, which is an error even if
// the numbers are equal.
inline constexpr TextID Send{26153, 300620};
inline constexpr TextID Signup{26154, 300621};
inline constexpr TextID SupportedBrowsers{26155, 300622};
// The numbers have gaps, so counting lines doesn't lead to an ID. This is the seventh constant of
// its group, but its first number is 12 above that of `Version`: 26157 - 26145 = 12.
inline constexpr TextID ReEmail{26157, 300624};
inline constexpr TextID RePassword{26158, 300625};
inline constexpr TextID Register{26162, 300629};
// This ID differs from `Resend` (26178), which stands further down in the same group. Either name
// compiles in place of the other, so compare the numbers before using one.
inline constexpr TextID ResendValidation{26163, 300630};
inline constexpr TextID RememberMe{26164, 300631};
inline constexpr TextID DidYouForgetYourPassword{26171, 300638};
inline constexpr TextID LoginComplete{26172, 300639};
inline constexpr TextID ValidateAccount{26174, 300641};
inline constexpr TextID LostMail{26176, 300643};
inline constexpr TextID Checkjunkfolder{26177, 300644};
inline constexpr TextID Resend{26178, 300645};
// A name as common as this one depends on the namespace. After `using namespace TextIDs`, names
// such as `Error`, `Add`, `Date` and `You` can clash with other names in the same source file.
// Writing `TextIDs::Error` avoids that.
inline constexpr TextID Error{26183, 300650};
inline constexpr TextID ValidationError{26184, 300651};
inline constexpr TextID EmailSent{26185, 300652};
inline constexpr TextID Checkyouremail{26186, 300653};
inline constexpr TextID UsernameInputBlank{26188, 300655};
inline constexpr TextID Recheckusername{26191, 300658};
inline constexpr TextID EmailsAreNotEqual{26192, 300659};
inline constexpr TextID EnteredProperEmail{26195, 300662};
inline constexpr TextID PasswordIsIvalidD{26196, 300663};
inline constexpr TextID AgreeTheTermD{26197, 300664};
inline constexpr TextID AllisValid{26198, 300665};
inline constexpr TextID ClicktoSwitchLanguage{26199, 300666};
inline constexpr TextID VersionQuestion{26200, 300667};
inline constexpr TextID VersionAnswer{26201, 300668};
// From here to `VersionAnswer5`, the digit in the name is also the distance from `VersionAnswer`:
// 26201 + 1 = 26202, and 26201 + 5 = 26206. The numbered names further down, such as
// `NopeMessage6`, don't follow this rule.
inline constexpr TextID VersionAnswer1{26202, 300669};
inline constexpr TextID VersionAnswer2{26203, 300670};
inline constexpr TextID VersionAnswer3{26204, 300671};
inline constexpr TextID VersionAnswer4{26205, 300672};
inline constexpr TextID VersionAnswer5{26206, 300673};
// This ID has a single number, as have all IDs in this list from 420001 upwards. They stand
// between the pairs without interrupting them: `VersionAnswer5` has 26206 and `OrSpace` goes on
// with 26207. There is no second number to add by calculation, since 420001 + 274467 = 694468
// occurs nowhere in the list.
inline constexpr TextID PasswordsEmpty{420001};
inline constexpr TextID OrSpace{26207, 300674};
inline constexpr TextID EmailOrUsername{26208, 300675};
inline constexpr TextID SelectAll{26209, 300676};

// Sections of the hub
inline constexpr TextID Store{26210, 300677};
inline constexpr TextID CaseLibrary{26211, 300678};
inline constexpr TextID SleuthManagement{26212, 300679};
inline constexpr TextID Invites{26214, 300681};
// C++ distinguishes capitals, so this is not `OFFICE`, which stands further down with the numbers
// 32256 and 372190. The compiler can't notice if the two are mixed up.
inline constexpr TextID Office{26215, 300682};
inline constexpr TextID Featured{26216, 300683};
inline constexpr TextID Popular{26219, 300686};
inline constexpr TextID Specials{26220, 300687};
inline constexpr TextID NOSUBSCRIPTIONERROR{26224, 300691};

// Levels of membership
inline constexpr TextID FreePlayer{26227, 300694};
inline constexpr TextID AdvancedPlayer{26228, 300695};
inline constexpr TextID ElitePlayer{26229, 300696};
inline constexpr TextID TrailWriter{26230, 300697};
inline constexpr TextID BasicWriter{26231, 300698};
inline constexpr TextID AdvancedWriter{26232, 300699};
inline constexpr TextID EliteWriter{26233, 300700};
// `NOSUBSCRIPTIONERROR` in the group of the hub has a similar name but another ID, 26224. Changing
// one of the two constants has no effect on the other.
inline constexpr TextID NoSubscriptionFound{26234, 300701};

// The account
inline constexpr TextID LastLogon{26235, 300702};
inline constexpr TextID Keys{26237, 300704};
inline constexpr TextID Sleuths{26239, 300706};
inline constexpr TextID CasesPurchased{26240, 300707};
inline constexpr TextID GamesCompleted{26241, 300708};
inline constexpr TextID EditAccount{26242, 300709};
inline constexpr TextID UpgradeAccount{26243, 300710};
inline constexpr TextID PurchaseKeys{26244, 300711};
inline constexpr TextID LoggedInAs{26247, 300714};
// Both numbers jump by 28 here, from 26247 to 26275 and from 300714 to 300742. The distance of
// 274467 between them stays the same, so a gap alone doesn't show that the distance changes.
inline constexpr TextID StateorProvince{26275, 300742};
inline constexpr TextID City{26276, 300743};

// Subscriptions, and keys, which are the store's own currency
inline constexpr TextID Subscriptions{26278, 300745};
inline constexpr TextID FreeKeys{26279, 300746};
inline constexpr TextID StoryAccess{26280, 300747};
inline constexpr TextID VoteOnUpcomingStories{26281, 300748};
inline constexpr TextID MaximumOfSleuths{26282, 300749};
inline constexpr TextID NoAds{26283, 300750};
inline constexpr TextID ContestAccess{26284, 300751};
inline constexpr TextID WriterFanEventAccess{26285, 300752};
inline constexpr TextID SubscriptionDays{26286, 300753};
inline constexpr TextID Cost{26287, 300754};
inline constexpr TextID Note_No_Keys{26289, 300756};
inline constexpr TextID PurchaseKey{26290, 300757};
inline constexpr TextID Buy{26291, 300758};

// A story's page
inline constexpr TextID Timeperiod{26293, 300760};
inline constexpr TextID BackToCaseInfo{26298, 300765};
inline constexpr TextID Era{26301, 300768};
inline constexpr TextID ContinueSavedGame{26303, 300770};
inline constexpr TextID ViewSleuthCareer{26304, 300771};
inline constexpr TextID Rated{26310, 300777};
inline constexpr TextID NoRating{26311, 300778};

// The wishlist, and tips (money for the author of a story)
inline constexpr TextID AddToWishlist{420006};
// The IDs with a single number rise through the whole list, though they are spread over several
// groups: 420001 in the first group, 420006 to 420023 here, and 420126 at the end. Keeping that
// order makes it possible to find one by its number.
inline constexpr TextID LoggedInToPurchase{420008};
inline constexpr TextID Wishlist{420018};
inline constexpr TextID AddTip{420023};

// Getting a story
inline constexpr TextID PlayForFree{26313, 300780};
inline constexpr TextID PurchaseTheCase{26314, 300781};
inline constexpr TextID AddFreeCaseToAccount{26315, 300782};
inline constexpr TextID DonotHaveEnoughKeyD{26316, 300783};
inline constexpr TextID YourKeys{26317, 300784};
inline constexpr TextID KeysRequired{26318, 300785};
inline constexpr TextID GetMoreKeys{26319, 300786};
inline constexpr TextID Add{26320, 300787};
inline constexpr TextID CaseToAccount{26321, 300788};
// The capital letter is necessary, because `for` is a keyword of C++. The same is true of `Or`
// further down, since `or` is another way to write `||`.
inline constexpr TextID For{26322, 300789};
inline constexpr TextID SureYouWantPurchase{26323, 300790};
inline constexpr TextID BeenAddedAccount{26327, 300794};
inline constexpr TextID BeenPurchased{26328, 300795};
inline constexpr TextID MayNowPlayCase{26329, 300796};

// Friends and requests
inline constexpr TextID Pendings{26340, 300807};
inline constexpr TextID Invitations{26341, 300808};
inline constexpr TextID PermissionRequests{26343, 300810};
// The six names from here to `DoYouWantToUnblock` have consecutive numbers, 26344 to 26349.
// Blocking is the first and unblocking the last, with four other actions between them, so the
// opposite of an action can't be found by adding 1.
inline constexpr TextID DoYouWantToBlock{26344, 300811};
inline constexpr TextID DoYouWantToRemove{26345, 300812};
inline constexpr TextID DoYouWantToCancel{26346, 300813};
inline constexpr TextID DoYouWantToAccept{26347, 300814};
inline constexpr TextID DoYouWantToIgnore{26348, 300815};
inline constexpr TextID DoYouWantToUnblock{26349, 300816};
inline constexpr TextID AreYouSureToAcceptPermission{26350, 300817};
inline constexpr TextID InvitationsSent{26355, 300822};
inline constexpr TextID BlockC{26356, 300823};
inline constexpr TextID AddFriend{26359, 300826};
inline constexpr TextID CannotAddSelf{26362, 300829};
inline constexpr TextID Ignore{26363, 300830};
// Two other constants have similar names: `INVITEYOURFRIENDSTOPLAY` (32303) and
// `InviteYourFriends` (37012). All three are separate IDs, so replacing one by another can change
// what the player reads.
inline constexpr TextID InviteFriends{26366, 300833};

// The player's office, which has rooms and furniture
inline constexpr TextID RoomAdded{26367, 300834};
inline constexpr TextID FurnishingAdded{26368, 300835};
// The distance between the two numbers is one smaller from here on: 26377 + 274466 = 300843. With
// the distance used above, the result would be 300844, which belongs to `RenovateSetting`. Such a
// mistake compiles, and the pair would then mix the numbers of two different texts.
inline constexpr TextID ExitSetting{26377, 300843};
inline constexpr TextID RenovateSetting{26378, 300844};

// Settings
inline constexpr TextID PulseButtonWhenPending{26382, 300878};
// The distance has changed again, to 274496: 26383 + 274496 = 300879. Between `RenovateSetting`
// and `PulseButtonWhenPending`, the first number rises by 4 but the second by 34.
inline constexpr TextID ShowAlerts{26383, 300879};
inline constexpr TextID MaximizeDisplay{26385, 300881};
inline constexpr TextID MaximizeDisplayOnFirstVisitOnly{26400, 300896};
inline constexpr TextID Music{420034};
inline constexpr TextID SFX{420035};
inline constexpr TextID Voice{420036};
inline constexpr TextID Mute{420037};

// Locations, and conversations
inline constexpr TextID LocationType_Bad{420041};
// From here to `Menu`, the distance is 274495, one less than in the settings: 26431 + 274495 =
// 300926.
inline constexpr TextID UnknownPersonDialog1{26431, 300926};
inline constexpr TextID UnknownPersonDialog2{26432, 300927};
inline constexpr TextID ConversationFailed{26433, 300928};
inline constexpr TextID BasicConversation{26436, 300931};
inline constexpr TextID Chat{26437, 300932};
inline constexpr TextID Menu{26442, 300937};
// The first number rises by 2 from `Menu` to this line, but the second by 3. That brings the
// distance back to 274496, and the pairs keep it as far as `UnlockGame`.
inline constexpr TextID Locations{26444, 300940};
inline constexpr TextID Relations{26447, 300943};
inline constexpr TextID Date{26450, 300946};
inline constexpr TextID IsDoneTalking{26456, 300952};
inline constexpr TextID HasNothingToSay{26458, 300954};
inline constexpr TextID You{26475, 300971};

// Briefing and chapters
inline constexpr TextID Briefing{26478, 300974};
inline constexpr TextID BeginCase{26479, 300975};
inline constexpr TextID ReadTheIntroForChapter{26485, 300981};
inline constexpr TextID ReadTheOutroForChapter{26486, 300982};
inline constexpr TextID ReadTheCaseIntro{26487, 300983};
inline constexpr TextID CaseIntro{26488, 300984};

// The menus of a case
inline constexpr TextID ActionMenu{26498, 300994};
inline constexpr TextID YourOffice{26500, 300996};
inline constexpr TextID Center{26506, 301002};
inline constexpr TextID UnderDevelopment{26513, 301009};

// Inventory and people
inline constexpr TextID Follow{26518, 301014};
// Three constants with similar names stand in this group: `Follow` (26518), this one (26519) and
// `FollowPerson` (26543). The first two are neighbours, but the third is 24 further on, so take
// care which one a screen needs.
inline constexpr TextID FollowaPerson{26519, 301015};
inline constexpr TextID NoItemsDialog{26520, 301016};
inline constexpr TextID CombineItemsDialog{26523, 301019};
inline constexpr TextID TookItem{26525, 301021};
inline constexpr TextID Combined{26526, 301022};
inline constexpr TextID Use{26527, 301023};
inline constexpr TextID Combine{26529, 301025};
inline constexpr TextID SelectedNoItem{26531, 301027};
inline constexpr TextID NoPersonSelected{26535, 301031};
inline constexpr TextID Info{26536, 301032};
// This is not another spelling of `Use`, which has 26527 and 301023. The two can be changed or
// moved independently.
inline constexpr TextID UseC{26540, 301036};
inline constexpr TextID FollowPerson{26543, 301039};
// This single number stands between two consecutive pairs, 26543 and 26544. The order of the pairs
// is the same with or without this line.
inline constexpr TextID FollowPersonNotYetImplemented{420068};
inline constexpr TextID NoPeopleToFollow{26544, 301040};
inline constexpr TextID UnavailableToFollowDialog{26545, 301041};

// Solving the case, and telling the player that this isn't possible yet
inline constexpr TextID NopeMessage{26546, 301042};
// The digit says nothing about the number of the ID. `NopeMessage` has 26546 and this one 26547,
// but `NopeMessage6` has 26746 and stands in a group further down.
inline constexpr TextID NopeMessage2{26547, 301043};
inline constexpr TextID SolveThe{26554, 301050};
inline constexpr TextID NoStorySolutionConditionalScript{420079};

// Search results, and choosing a sleuth
inline constexpr TextID SearchResults{26564, 301060};
inline constexpr TextID NoResultsFoundFor{26565, 301061};
inline constexpr TextID SleuthInstruction1{26567, 301063};
inline constexpr TextID SleuthInstruction2{26568, 301064};
inline constexpr TextID SleuthInstruction3{26569, 301065};
inline constexpr TextID ChooseSelectedTemplate{26571, 301067};
inline constexpr TextID UserSearch{26574, 301070};
inline constexpr TextID ResultsFoundFor{26575, 301071};
inline constexpr TextID FriendC{26576, 301072};
inline constexpr TextID BlockedC{26577, 301073};

// Playing together, and sorting the library
inline constexpr TextID ManageSleuth{26583, 301079};
inline constexpr TextID CheckForInvites{26584, 301080};
inline constexpr TextID HostGame{26585, 301081};
inline constexpr TextID JoinGame{26586, 301082};
inline constexpr TextID UnlockGame{26587, 301083};
// The first number jumps by 126 here, from 26587 to 26713, but the second only by 3, from 301083
// to 301086. The distance is therefore 123 smaller than before, 274373, and stays so as far as
// `NextPage`.
inline constexpr TextID DonotOwnCases{26713, 301086};
inline constexpr TextID SortByName{26714, 301087};
inline constexpr TextID SortByAuthor{26715, 301088};
inline constexpr TextID SortByDatePublished{26716, 301089};
inline constexpr TextID SortByAveragePlayerReview{26717, 301090};
inline constexpr TextID SortBySuggestedCount{26718, 301091};
inline constexpr TextID SortByMystery{26719, 301092};
inline constexpr TextID SortByAgeRating{26720, 301093};
inline constexpr TextID SortByLastPlayedDate{26721, 301094};
inline constexpr TextID Languages{26722, 301095};
inline constexpr TextID SuggestedNumberPlayers{26723, 301096};
inline constexpr TextID KeysHaveBeenAdded{26724, 301097};

// Lists of clues, items and actions
inline constexpr TextID OutOf5{26725, 301098};
inline constexpr TextID SortByDateFound{26728, 301101};
inline constexpr TextID Subjects{26729, 301102};
inline constexpr TextID NoCluesFound{26730, 301103};
inline constexpr TextID NoCluesDiscovered{26731, 301104};
inline constexpr TextID GetOutThereD{26732, 301105};
inline constexpr TextID TakeTheItem{26734, 301107};
inline constexpr TextID NoFilter{26736, 301109};
inline constexpr TextID Actions{26738, 301111};
inline constexpr TextID Action{26740, 301113};
inline constexpr TextID DateActionDone{26741, 301114};
inline constexpr TextID NopeMessage6{26746, 301119};
inline constexpr TextID GoodLuck{26747, 301120};
inline constexpr TextID Inprogress{26756, 301129};
inline constexpr TextID Noiteminthislocation{26757, 301130};
inline constexpr TextID Nopersoninthislocation{26758, 301131};

// Navigation
inline constexpr TextID InGameHelp{26759, 301132};
inline constexpr TextID Mail{26762, 301135};
inline constexpr TextID NextPage{26765, 301138};

// Payments
inline constexpr TextID TransactionInProgress{36989, 372018};
inline constexpr TextID CancelTransaction{36990, 372019};

// Shown while the store loads
inline constexpr TextID SettingTranslatedTextsLoading{36991, 372020};
// The first number falls here, from 36991 to 30023, while the second goes on rising, from 372020
// to 372036. The pairs are sorted by their second number through the whole list, but not by their
// first. To keep that order, put a new pair where its second number fits.
inline constexpr TextID OfficesLoading{30023, 372036};
inline constexpr TextID OfficeRoomsLoading{30024, 372037};
inline constexpr TextID OfficeContainersLoading{30025, 372038};
inline constexpr TextID OfficeSlotsLoading{30026, 372039};
inline constexpr TextID FurnishingsLoading{30027, 372040};
inline constexpr TextID UserCurrentSubscriptionsLoading{30031, 372044};

// Refreshing a screen, and creating a sleuth
inline constexpr TextID Refresh{30043, 372057};
// The distance is 342014 in this group, but 342013 in the lines from `OfficesLoading` to
// `UserCurrentSubscriptionsLoading`. For this line, 30065 + 342014 = 372079.
inline constexpr TextID SubtractPoint{30065, 372079};
inline constexpr TextID AddPoint{30066, 372080};

inline constexpr TextID Attributes{30071, 372085};

// Shown while a case loads
inline constexpr TextID GameLanguageTranslatedText{32196, 372130};
// One distance, 339934, holds from the start of this group to
// `SelectWhichFriendsYoudLikeToInvite`: here, 32215 + 339934 = 372149.
inline constexpr TextID ChapterInfoLoading{32215, 372149};
inline constexpr TextID ActionPeopleLoading{32224, 372158};
inline constexpr TextID CoursesLoading{32225, 372159};
inline constexpr TextID ChasesLoading{32226, 372160};
inline constexpr TextID SpacesLoading{32227, 372161};
inline constexpr TextID SpaceChoicesLoading{32228, 372162};
inline constexpr TextID SpaceConnectionsLoading{32229, 372163};
inline constexpr TextID SpaceObstaclesLoading{32230, 372164};
inline constexpr TextID ClueInstancesLoading{32231, 372165};
inline constexpr TextID ScriptFlagInstancesLoading{32238, 372172};
inline constexpr TextID LoadCompletedC{32249, 372183};

// The top line of the hub, and the store
inline constexpr TextID OFFICE{32256, 372190};
// `Signup` in the first group has a similar name but the numbers 26154 and 300621.
inline constexpr TextID SignIn{32259, 372193};
inline constexpr TextID FeaturedAuthor{32261, 372195};
inline constexpr TextID CreditsButton{32262, 372196};
inline constexpr TextID CreditsMarquee{32263, 372197};
inline constexpr TextID CreditsText{32264, 372198};
inline constexpr TextID Tags{32265, 372199};

// Errors while creating an account, and asking the player to log in
inline constexpr TextID EmailVerifyDoNotMatch{32270, 372204};
// This is a different ID from `PasswordsEmpty`, which has the single number 420001.
inline constexpr TextID PasswordVerifyDoNotMatch{32271, 372205};
inline constexpr TextID LogInToGetKeys{32272, 372206};
inline constexpr TextID YouAreNotSignedIn{32275, 372209};
inline constexpr TextID AlreadyAUser{32276, 372210};
inline constexpr TextID Or{32277, 372211};
inline constexpr TextID Here{32278, 372212};

// Extras for sale, and inviting friends
inline constexpr TextID Additions{32281, 372215};
inline constexpr TextID PortraitPacks{32284, 372218};
inline constexpr TextID SleuthSlots{32285, 372219};
inline constexpr TextID Owned{32286, 372220};
inline constexpr TextID SlotsUsed{32287, 372221};
inline constexpr TextID BuySlots{32288, 372222};
inline constexpr TextID INVITEYOURFRIENDSTOPLAY{32303, 372237};
inline constexpr TextID SelectWhichFriendsYoudLikeToInvite{32304, 372238};

// On systems with a global function `close`, a source file that writes `using namespace TextIDs`
// can no longer call it by its bare name, because the name becomes ambiguous. `TextIDs::close` and
// `::close` remain clear.
inline constexpr TextID close{36977, 372260};
// The first number rises by 21 from `close`, but the second only by 1. From here to the last pair,
// the distance is 335263: 37012 + 335263 = 372275 for `InviteYourFriends`.
inline constexpr TextID DotAnd{36998, 372261};
inline constexpr TextID OtherNewNotifications{36999, 372262};
inline constexpr TextID LoadingMaps{37000, 372263};
inline constexpr TextID WelcomeToTalvenor{37004, 372267};
inline constexpr TextID RecommendTutorial{37005, 372268};
inline constexpr TextID StoryComplete{37006, 372269};
inline constexpr TextID RegisterNow{37007, 372270};
inline constexpr TextID Reminder{37011, 372274};
inline constexpr TextID InviteYourFriends{37012, 372275};

// The cart, and hints
inline constexpr TextID ItemsInYourCart{420114};
inline constexpr TextID FeatureComingSoon{420117};
inline constexpr TextID LoginBeforeBuying{420121};
inline constexpr TextID QuillmarkSubscription{420122};
// `inline` lets many source files include this header and share one constant. It also demands that
// a name has the same definition everywhere. If two headers gave one name different numbers and no
// source file included both, the build might not report it.
inline constexpr TextID RemainingHints{420126};

} // namespace TextIDs
