#include "play/map/location_directory.h"

#include "case/model/text_entity.h"
#include "play/entities/entity_list.h"

void LocationDirectory::bounds(double width, double height) {
    removeChildren();
    clearDrawing();
    drawRect({0, 0, width, height}, {});
    auto list = make<EntityList>(TextEntity::LOCATION);
    addChild(list);
    list->bounds(width, height);
}
