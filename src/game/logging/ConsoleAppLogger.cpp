/*
 * Forwards each call to the engine's Log. Debug messages and breadcrumbs share the information
 * level, so the console does not tell them apart, while warnings, errors and exceptions keep their
 * own.
 */
#include "game/logging/ConsoleAppLogger.h"

#include "velmora/engine/Log.h"

namespace critters {

void ConsoleAppLogger::Debug(const std::string& message) { Log::Information(message); }
void ConsoleAppLogger::BreadCrumb(const std::string& message) { Log::Information(message); }
void ConsoleAppLogger::Warn(const std::string& message) { Log::Warning(message); }
void ConsoleAppLogger::Error(const std::string& message) { Log::Error(message); }
void ConsoleAppLogger::Exception(const std::exception_ptr& exception) { Log::Exception(exception); }

} // namespace critters
