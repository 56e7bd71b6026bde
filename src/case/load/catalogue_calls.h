// The calls that tell the hub what there is, and what belongs to whom.
#pragma once

#include "core/call_for_user.h"
#include "ui/loading/document_grab.h"

// Downloads the catalogue.
class SvrStoreDataGrab : public DocumentGrab {
public:
    SvrStoreDataGrab();

    // While a theme is in force, the time periods and the built-in theme stay as they are.
    bool loadAll;

private:
    Variables variables() const override;
    std::span<const DocumentSection> sections() const override;
};

// The catalogue once more, of which only the user's carts and gift copies are read. No smaller call has them.
class SvrShopDataGrab : public SvrStoreDataGrab {
private:
    std::span<const DocumentSection> sections() const override;
};

// Reads the user's rights again.
class SvrCasePermissionsInit : public Repeatable<CallForUser> {
public:
    SvrCasePermissionsInit() : Repeatable("init/casePermissionsInit.php", "casePermissionsGrab") {}

private:
    Variables variables() const override;
    void takeRows(Answer& answer) override;
};

// Which stories a user has written.
class SvrUsersWrittenCasesInit : public Repeatable<> {
public:
    SvrUsersWrittenCasesInit() : Repeatable("init/usersWrittenCasesInit.php", "casesGrab") {}
    void build(const Text& profileUserID);

    // The revisions of its answer. The catalogue may lack some.
    std::vector<Text> writtenCaseIDArray;

private:
    void serverResponse(Answer& answer) override;
};
