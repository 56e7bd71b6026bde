/*
 * Splits a time into local calendar parts.
 */
#include "platform/moment.h"

Moment momentAt(std::time_t time) {
    std::tm parts = {};
    localtime_r(&time, &parts);
    // `tm` counts years from 1900 and months from 0.
    return {parts.tm_year + 1900, parts.tm_mon + 1, parts.tm_mday, parts.tm_hour, parts.tm_min, parts.tm_sec};
}
