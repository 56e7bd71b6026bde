// Server calls for the hub: they load the catalogue, the user's carts and rights, and which stories a user
// has written.
#pragma once

#include "core/call_for_user.h"
#include "ui/loading/document_grab.h"

class SvrStoreDataGrab : public DocumentGrab {
public:
    SvrStoreDataGrab();

    // Whether to load the time periods and the default theme, too. False when the hub is loaded again in the
    // same session, for example after a play, because the game still has both.
    bool loadAll;

private:
    Variables variables() const override;
    std::span<const DocumentSection> sections() const override;
};

// Downloads the catalogue again, but reads only the user's carts and gifts from it, because no smaller call
// has them.
class SvrShopDataGrab : public SvrStoreDataGrab {
private:
    std::span<const DocumentSection> sections() const override;
};

// Loads the user's rights again, without the rest of the catalogue.
class SvrCasePermissionsInit : public Repeatable<CallForUser> {
public:
    SvrCasePermissionsInit() : Repeatable("init/casePermissionsInit.php", "casePermissionsGrab") {}

private:
    Variables variables() const override;
    void takeRows(Answer& answer) override;
};

class SvrUsersWrittenCasesInit : public Repeatable<> {
public:
    SvrUsersWrittenCasesInit() : Repeatable("init/usersWrittenCasesInit.php", "casesGrab") {}
    void build(const Text& profileUserID);

    // The ids of the stories that the user has written. A story with several revisions has only one id here:
    // that of the revision that new plays use. The catalogue may lack some of these stories.
    std::vector<Text> writtenCaseIDArray;

private:
    void serverResponse(Answer& answer) override;
};
