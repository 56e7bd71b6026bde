// Includes what nearly every file of the game needs. The build includes this header before each .cpp file of
// src/, except main.cpp and the files that the story server shares.
#pragma once

#include "platform/callback.h"
#include "platform/object.h"
#include "platform/text.h"

#include <algorithm>
#include <cmath>
#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <unordered_map>
#include <vector>
