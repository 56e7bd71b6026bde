/*
 * Changes the sleuth and the place in memory first, then sends each to the server, and shows the
 * sleuth last.
 */
#include "case/state/arrival.h"

#include "case/state/location_instance.h"
#include "sleuths/model/sleuth_instance.h"
#include "sleuths/model/sleuth_instance_calls.h"
#include "sleuths/model/upper_layers.h"

void countAsVisited(const Text& locationID, const SleuthInstance& sleuth) {
    auto place = LocationInstance::getLocationInstanceById(locationID);
    // A record holds only its latest visitor, so a return after another sleuth's visit is saved
    // again, while a repeat by the same sleuth sends nothing.
    if (!place || (place->sleuthVisited && place->lastSleuthVisitedID == sleuth.sleuthId)) return;
    place->sleuthVisited = true;
    place->lastSleuthVisitedID = sleuth.sleuthId;
    make<UserLocationInstanceUpdate>(*place)->runServerCall();
}

void arriveAt(SleuthInstance& sleuth, const Text& locationID) {
    sleuth.locationId = locationID;
    countAsVisited(locationID, sleuth);
    make<SvrSleuthInstanceUpdate>(sleuth)->runServerCall();
    UpperLayers::showSleuth();
}
