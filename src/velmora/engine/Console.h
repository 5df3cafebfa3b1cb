#pragma once

#include "velmora/engine/Log.h"

namespace velmora {

// Prints the log to standard error. Listeners of the log get every line, whatever is printed.
class Console {
public:
	// Lines below this level are not printed. By default all are.
	static void SetMinimumLevel(LogKind level);
	static void Print(const LogLine& line);
};

} // namespace velmora
