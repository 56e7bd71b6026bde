// Loads the packaged files behind the loading screen, once, at the start.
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
