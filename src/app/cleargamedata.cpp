#include "app/cleargamedata.h"

#include "case/model/currentcase.h"
#include "core/currentplay.h"
#include "sleuths/model/sleuthinstance.h"
#include "ui/controls/cursorcontrol.h"
#include "ui/controls/pagedtextcontrol.h"
#include "ui/services/audiocontroller.h"

void ClearGameData::clearStaticData() {
    // later: play (the case screen first; the score and the time; the open conversation, window and
    // inventory; the briefing's first chapter and the small talk that a script has set)
    Global::caseInPlay = nullptr;
    Global::sleuthToPlayAs = nullptr;
    Global::endCaseWithResult = false;
    Global::openScreens = {};
    AudioController::ResetAudioController();
    PagedTextControl::clearPagedTextControls();
    CursorControl::setIsMarket(true);
}
