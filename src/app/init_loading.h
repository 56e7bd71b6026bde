// InitLoading loads the packaged files when the game starts, and shows the loading screen meanwhile. Then it
// lets InitLogin connect to the server.
#pragma once

#include "ui/loading/loading.h"

class PackagedFile;

class InitLoading : public Object {
public:
    void initLoadingForm();

private:
    void listLoaded(PackagedFile& file);
    void listMissing(PackagedFile& file);
    void fileLoaded();
    void allFilesLoaded();

    Ref<Loading> loading;
};
