#include "case/state/media_library_file.h"

#include "case/model/current_case.h"
#include "core/columns.h"
#include "core/global.h"

namespace {

constexpr auto NO_FILE = "/assets/system/none.png";

constexpr Column<MediaLibraryFile> mediaColumns[] = {
    {"soundFileID", &MediaLibraryFile::soundFileID},
    {"soundFilePath", &MediaLibraryFile::soundFilePath},
    {"scriptName", &MediaLibraryFile::scriptName},
    {"mediaID", &MediaLibraryFile::graphicFileID},
};

} // namespace

bool MediaLibraryFile::checkMultiType(int kind) const {
    return std::find(soundMultiType.begin(), soundMultiType.end(), kind) != soundMultiType.end();
}

Variables SvrMediaInit::variables() const {
    return {{"caseID", Global::caseInPlay->CaseClass->ID}, {"languageID", Global::currentLanguageID}};
}

void SvrMediaInit::serverResponse(Answer& answer) {
    auto& library = MediaLibraryFile::mediaDictionary;
    library.clear();
    for (const Json& row : answer.json("soundArray")) {
        // If a file is of several kinds, such as music and speech, there is a row for each kind. Collect the
        // kinds from all these rows, and take the other fields from the first one.
        auto media = library.find(row["soundFileID"].text());
        if (!media) {
            media = recordOf(row, mediaColumns);
            library.add(media->soundFileID, media);
            // Remove the script name if there is no file, so that scripts can't use such media.
            if (media->soundFilePath == NO_FILE) media->scriptName = "";
            if (!media->scriptName.empty()) library.addName(media->scriptName, media);
        }
        media->soundMultiType.push_back(row["soundMultiType"].integer());
    }
    BaseServer::serverResponse(answer);
}
