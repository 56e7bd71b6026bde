// Logs the player out: ends the play and the session, and starts the game again, with a new guest.
#include "app/clear_game_data.h"
#include "app/init_login.h"
#include "app/texts.h"
#include "core/lifetime.h"
#include "core/local_storage.h"
#include "hub/upper_layers.h"
#include "ui/store/form_message.h"

void Global::logoutUser() {
    if (!LocalStorage::clearAll()) return FormMessage::failed(TextIDs::getText(TextIDs::StillLoggedIn));
    ClearGameData::clearStaticData();
    endLife(Life::session);
    InitLogin::initFromLoaderUtility();
}
