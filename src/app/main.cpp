#include "platform/loop.h"

int main() { return Loop::exitCode(); }
