// The page of a story: an open book that covers the hub.
//
// The first view shows what the catalogue says about the story. From there, the Play button leads to the
// saved plays (SavedPlays), or to the choice of a sleuth for a new play (SleuthChoice).
#pragma once

#include "case/model/current_case.h"
#include "hub/case_page/page_ui.h"
#include "ui/store/redraw.h"

class Answer;
class AddToCart;
class SavedPlays;
class SleuthChoice;
class UserProfile;

class CaseInfo : public Display, public MarketPlaceModulesInterface {
public:
    CaseInfo();
    ~CaseInfo() override;

    // Opens the page with its first view. If `skipsToSleuthSelect` is true, opens the page as if the player
    // had already clicked Play instead, but only if both of these are true:
    // - The story has a starting location.
    // - The story is free, or `CurrentCase::hasPaidForCurrentCase` returns true.
    void build(const Ref<CurrentCase>& story, bool skipsToSleuthSelect = false);
    void MarketPlaceModuleResize(double, double) override;
    // Redraws the view with which the page opened, and closes the page's own windows and the message box.
    // Despite its name, this function isn't for a new size of the window: `MarketPlaceModuleResize` is.
    void resize();
    // Redraws the open story page with `resize`. Does nothing if no page is open. Call this when the user's
    // rights may have changed, because the page's buttons depend on them.
    static void reset();
    // Closes the page and redraws the hub.
    void overlayClicked();

    void showAuthorTipScreen(bool storyComplete = false);
    // Only tests call these four functions. No button leads to them.
    void addToWishlist();
    void removeFromWishlist();
    void purchaseWithKeys();
    // Opens a list of the stories that the sleuth of the shown saved play has finished. Call this only while
    // the page shows a saved play.
    void showCareer();

    void playCaseClicked();
    void initContent();

    Ref<CurrentCase> currentCaseToDisplay;

    // SavedPlays and SleuthChoice show their views on this page. For this, they use the functions and
    // variables from here to `private`.
    void initPlaceholderSprites();
    void backToCaseInfoClicked();
    void chooseSleuthClicked();
    // Blocks all clicks on the page while `waits` is true, because the server is creating or deleting a play.
    // The page stays blocked even if it is redrawn.
    void setWaiting(bool waits);
    // Shows a text beside the pointer, until the next click on the page.
    void popUpTapped(const Text& text);
    void hideTooltip();

    // Draws the open view again when the size of the window has changed. Empty while the page shows its first
    // view.
    Callback view;

    Ref<CurrentCase> storyInUse; // the revision that the player is going to play
    Ref<PageUI::PageHalf> leftHalf, rightHalf;

private:
    bool isFree() const;
    bool mayPlay() const;
    bool canBegin() const;
    bool mayChooseRevision() const;
    void grabRevisionSleuth(const Case& revision);
    void caseVersionOverlayClicked();
    void sleuthCareerOverlayClicked() { removeChildNamed("career"); }
    void showPopUp(const Text& popUpName, const Text& text);

    // These functions are in case_details.cpp.
    void createButtons();
    Ref<Display> createLanguageList() const;
    void setupText();
    double addTitle(const Ref<Display>& block);
    double addAuthors(const Ref<Display>& block, double top);
    double addSetting(const Ref<Display>& block, double top) const;
    void addDescription(double top);
    void createCaseImage(double height);
    void coverArrived();
    void addLinksOut(double height);
    void loadRatingsImage(const Text& words, const Ref<Display>& box, const Ref<LoadedPicture>& icon);
    void showCaseDescription();
    void shareStory();
    void TermsUrlClicked();
    void getAuthorProfile(const Text& authorID);
    void goToAuthorProfile(const Text& authorID, const Ref<UserProfile>& profile);

    // These functions are in case_purchase.cpp.
    bool isInCart() const;
    void purchaseClicked();
    void purchase();
    void addToCart();
    void addLine();
    void buyUnlessOwned(const Callback& buy);
    void buyUnlessPlayable(const Callback& buy);
    void removeFromCart();
    bool beginCartChange();
    void endCartChange(bool wasAnswered);
    void lineAnswered(AddToCart& result);
    void launchCheckoutScreen(AddToCart& result);
    void keysAnswered(Answer& answer);

    bool skipToSleuthSelect = false, isWaiting = false, isChangingCart = false;
    bool isDebugUser = false; // the player can choose which revision of the story to play
    Ref<PageUI::ClippedPicture> cover;
    Ref<SavedPlays> savedPlays;
    Ref<SleuthChoice> sleuthChoice;
};
