/*
 * Fills the directory with an entity list of locations, and gives that list the directory's own
 * size.
 */
#include "play/map/location_directory.h"

#include "case/model/text_entity.h"
#include "play/entities/entity_list.h"

void LocationDirectory::build() { addChild(list = make<EntityList>(TextEntity::LOCATION)); }

void LocationDirectory::bounds(double width, double height) {
    clearDrawing();
    drawRect({0, 0, width, height}, {});
    list->bounds(width, height);
}
