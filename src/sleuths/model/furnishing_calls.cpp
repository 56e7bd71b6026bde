/*
 * Sends the placement of one furnishing to the server and takes over the placements in the answer.
 * `build` fills in the request, `echoed` stores the returned rows, and `serverResponse` turns a
 * refusal into an error.
 */
#include "sleuths/model/furnishing_calls.h"

#include "core/columns.h"
#include "sleuths/model/office.h"
#include "text/language_translated_text.h"

#include <cmath>

namespace {

constexpr Column<FurnishingPlacement> placementColumns[] = {
    {"furnishingplacementid", &FurnishingPlacement::FurnishingPlacementID},
    {"slotid", &FurnishingPlacement::SlotID},
    {"x", &FurnishingPlacement::X},
    {"y", &FurnishingPlacement::Y},
    {"scale", &FurnishingPlacement::Scale},
};

// Drops the decimals, so 12.7 becomes 12. An id whose number is infinite or not a number is sent
// as 0.
double wholeOf(const Text& id) {
    const double number = numberOf(id);
    return std::isfinite(number) ? std::trunc(number) : 0;
}

} // namespace

void UserSleuthFurnishingUpdate::build(const FurnishingPlacement& placement) {
    saves = "placements of furnishings";
    sent = {{"slotID", wholeOf(placement.SlotID)},
            {"furnishingPlacementID", wholeOf(placement.FurnishingPlacementID)},
            {"x", placement.X},
            {"y", placement.Y},
            {"scale", placement.Scale},
            {"userFurnishings", ""}};
}

void UserSleuthFurnishingUpdate::echoed(Answer& answer) {
    // A refused save leaves the stored placements as they are.
    if (answer.result() != 1) return;
    for (const Json& row : answer.json("userFurnishings"))
        FurnishingPlacement::addToFurnishingPlacementCollection(recordOf(row, placementColumns));
}

void UserSleuthFurnishingUpdate::serverResponse(Answer& answer) {
    // The throw keeps the base class from handling a refusal as a success.
    if (answer.result() != 1)
        throw Error("Server call failed. Error: " +
                    LanguageTranslatedText::getTextByID(answer["message"]).str());
    BaseServer::serverResponse(answer);
}
