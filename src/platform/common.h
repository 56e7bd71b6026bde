// What nearly every file needs. The build includes it before each.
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
