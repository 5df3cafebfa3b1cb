#pragma once

#include "engine/Log.h"

// Prints the log on the standard error stream. Listeners of the log get every line, whatever is printed.
class Console {
public:
	// Less important lines are not printed. At first all are.
	static void SetMinimumLevel(LogKind level);
	static void Print(const LogLine& line);
};
