#pragma once

#include "game/logging/AppLogger.h"

namespace critters {

// Writes the log to the engine's console.
class ConsoleAppLogger : public BaseAppLogger {
public:
	void Debug(const std::string& message) override;
	void BreadCrumb(const std::string& message) override;
	void Warn(const std::string& message) override;
	void Error(const std::string& message) override;
	void Exception(const std::exception_ptr& exception) override;
};

} // namespace critters
