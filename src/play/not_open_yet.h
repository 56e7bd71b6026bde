// Stands in for the screens of play that are still to come.
#pragma once

#include "platform/text.h"

void screenNotOpenYet(const Text& title);
