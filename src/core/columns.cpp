#include "core/columns.h"

void readField(const Json& value, Text& field) { field = value.text(); }
void readField(const Json& value, int& field) { field = value.integer(); }
void readField(const Json& value, unsigned& field) { field = unsigned(value.integer()); }
void readField(const Json& value, double& field) { field = value.number(); }
void readField(const Json& value, bool& field) { field = value.integer() != 0; }

void keepsOnNull(const Json& value, Text& field) {
    if (!value.isMissing() && !value.isNull()) field = value.text();
}
