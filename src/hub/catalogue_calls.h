// The calls that tell the hub what there is, and what belongs to whom.
#pragma once

#include "core/base_server.h"

// Downloads the catalogue and reads it section by section, with a pause after each in which the loading
// screen can say what comes next. It calls back once, without an answer, when all is read.
class SvrStoreDataGrab : public BaseServer {
public:
    SvrStoreDataGrab();

    // While a theme is in force, the time periods and the built-in theme stay as they are.
    bool loadAll;

private:
    static constexpr double LoadDelay = 2; // milliseconds between two sections

    Variables variables() const override;
    void readAnswer(const std::string& bytes, Answer& answer) override;
    void serverResponse(Answer& answer) override;
    void readSection(size_t number);

    Json StoreData;
};

// Reads the user's rights again, after a payment.
class SvrCasePermissionsInit : public BaseServer {
public:
    SvrCasePermissionsInit() : BaseServer("init/casePermissionsInit.php", "casePermissionsGrab") {}

private:
    Variables variables() const override;
    void serverResponse(Answer& answer) override;
};

// Which stories a user has written.
class SvrUsersWrittenCasesInit : public BaseServer {
public:
    SvrUsersWrittenCasesInit() : BaseServer("init/usersWrittenCasesInit.php", "casesGrab") {}
    void build(const Text& profileUserID);

    // The revisions of its answer. The catalogue may lack some.
    std::vector<Text> writtenCaseIDArray;

private:
    void serverResponse(Answer& answer) override;
};
